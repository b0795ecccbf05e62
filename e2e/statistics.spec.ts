/*
 * Drives the statistics page through its periods, then from each of its lists to the pages behind
 * the rows. The first test starts from an unusable stored range and checks title, slider and
 * labels after each change, including a load that fails. The second notes the dates of the first
 * response and then refuses further loads, so every return to the page must manage with the
 * figures it already has.
 */
import type { Page } from '@playwright/test';
import { dismiss, expect, openPage, refresh, refuse, test } from './app';
import { button } from './lists';

/**
 * Pages lower in the stack may still be in the document with their own Back button; the last one
 * belongs to the page on top.
 */
const back = (app: Page) => button(app, 'Back').last().click();
const STATS = '**/user/stats?*';

/**
 * The slider counts days from 0, so 7 days give a `max` of 6. Longer periods label only some days:
 * 90 days with 10 labels is one label for every 9 days.
 */
async function expectRange(app: Page, days: number, labels: number): Promise<void> {
  await expect(app.getByText(`Last ${days} Days`)).toBeVisible();
  await expect(app.locator('line-chart input')).toHaveAttribute('max', String(days - 1));
  await expect(app.locator('line-chart .label')).toHaveCount(labels);
}

async function chooseRange(app: Page, days: number): Promise<void> {
  await button(app, 'Range').click();
  await button(app, `${days} Days`).click();
}

test.describe('with a stored range that makes no sense', () => {
  // Not a number of days, so the page is expected to fall back to 30.
  test.use({ settings: { defaultAnayticsRange: 'soon' } });

  test('the period is stepped through, chosen and remembered, also when a load fails', async ({ app }) => {
    await refuse(app, STATS, 1);
    await openPage(app, 'UserStatisticsPage');
    await dismiss(app);
    await expect(app.getByText('Last 30 Days')).toBeVisible();
    await expect(button(app, 'Top Beers')).toHaveCount(0);

    await chooseRange(app, 90);
    await expectRange(app, 90, 10);
    await expect(button(app, 'longer period')).toBeDisabled();
    // Steps down from 90 days to the shortest period, where the button must be disabled as its
    // counterpart was at 90.
    for (const [days, labels] of [
      [60, 10],
      [45, 9],
      [30, 15],
      [7, 7],
    ]) {
      await button(app, 'shorter period').click();
      await expectRange(app, days, labels);
    }
    await expect(button(app, 'shorter period')).toBeDisabled();

    // Two pixels from the left edge lies the first day, so the tooltip must begin with the text of
    // the first label.
    await app.locator('chart-picker').click({ position: { x: 2, y: 50 } });
    const firstDay = await app.locator('line-chart .label').first().textContent();
    await expect(app.locator('chart-picker .tooltip')).toHaveText(
      new RegExp(`^${firstDay!.trim()}Total Check-ins: \\d+Total Venues: \\d+$`),
    );

    // Only a press outside the chart is sent, without a click, and it has to be enough to close
    // the tooltip.
    await app.getByText('Last 7 Days').dispatchEvent('pointerdown');
    await expect(app.locator('chart-picker .tooltip')).toHaveCount(0);

    // The old figures stay under their own period.
    await refuse(app, STATS, 1);
    await button(app, 'longer period').click();
    await dismiss(app);
    await expectRange(app, 7, 7);
    // The failed step still counts as the wish: refreshing loads 30 days, not the 7 that stayed on
    // the screen.
    await refresh(app.locator('page-user-statistics'));
    await expectRange(app, 30, 15);

    await chooseRange(app, 45);
    await expectRange(app, 45, 9);
    await back(app);
    await openPage(app, 'UserStatisticsPage');
    await expectRange(app, 45, 9);
  });
});

test('each list shows its columns and leads where it should', async ({ app }) => {
  // Kept as source text, because each is joined with other parts before the whole becomes one
  // expression.
  const DATE = /\w{3} \d+, \d{4}/.source;
  const AVERAGE = /\d\.\d\d\s*Avg\s*\d+ ratings?/.source;
  const lists = [
    { link: 'Top Beers', page: 'top-beers', row: `Check-in Count: \\d+\\s*${DATE}` },
    { link: 'Top Breweries', page: 'top-breweries', row: 'United Kingdom\\s*\\d+' },
    { link: 'Top Venues', page: 'top-venues', row: `Category: \\D+\\d+\\s*${DATE}` },
    { link: 'Top Styles', page: 'top-styles', row: '\\D+\\d+', filter: 'type_id' },
    { link: 'Top Serving Styles', page: 'top-serving-types', row: '\\D+\\d+', filter: 'container_id' },
    { link: 'Ratings By Style', page: 'ratings-by-style', row: AVERAGE },
    { link: 'Ratings By Brewery', page: 'ratings-by-brewery', row: AVERAGE, opens: 'page-brewery' },
    { link: 'Ratings By Serving Style', page: 'ratings-by-serving-types', row: AVERAGE, filter: 'container_id' },
  ];
  const response = app.waitForResponse(STATS);
  await openPage(app, 'UserStatisticsPage');
  const { start_date, end_date } = (await (await response).json()).response.stats.top_styles;
  await refuse(app, STATS); // coming back must not load again

  for (const { link, page, row, filter, opens } of lists) {
    await test.step(link, async () => {
      await button(app, link).click();
      const first = app.locator(`page-${page} .row`).first();
      await expect(first).toHaveText(new RegExp(`${row}\\s*$`));
      const name = (await first.locator('.name').innerText()).trim();
      // The wait begins before the click that causes the request, and only for lists whose rows
      // open a filtered beer list.
      const request = filter ? app.waitForRequest('**/user/beers?*') : undefined;
      await first.locator('.name').click();
      if (request) {
        const query = Object.fromEntries(new URL((await request).url()).searchParams);
        expect(query).toMatchObject({ start_date, end_date, [filter!]: expect.any(String) });
        await expect(app.locator('filter-toolbar')).toContainText(`"${name.toUpperCase()}"BY DATE RANGE`);
      }
      if (opens) await expect(app.locator(opens)).toBeVisible();
      // Leaves the page that the row opened. For lists with neither `filter` nor `opens` the tap
      // must not have led away, which the visible row below confirms.
      if (filter || opens) await back(app);
      await expect(first).toBeVisible();
      await back(app);
    });
  }
});
