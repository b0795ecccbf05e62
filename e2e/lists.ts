import type { Locator, Page } from '@playwright/test';

export const button = (scope: Locator | Page, name: string) => scope.getByRole('button', { name, exact: true });

/** Collects the query of each request for a path. */
export function queriesOf(app: Page, path: string): Record<string, string>[] {
  const queries: Record<string, string>[] = [];
  app.on('request', request => {
    const { pathname, searchParams } = new URL(request.url());
    if (pathname === `/v4${path}`) queries.push(Object.fromEntries(searchParams));
  });
  return queries;
}

export async function search(list: Locator, text: string): Promise<void> {
  await list.getByRole('searchbox').fill(text);
  await list.getByRole('searchbox').press('Enter');
}

/** Opens the filter panel, takes one entry of a filter and applies it. */
export async function applyFilter(list: Locator, filter: string, entry: string | RegExp): Promise<void> {
  await button(list, 'filters').click();
  await list.getByRole('button', { name: filter }).click();
  await list.page().getByRole('radio', { name: entry }).click();
  await button(list, 'Apply').click();
}

export const scrollToEnd = (list: Locator) => list.locator('qv-load-more').evaluate(end => end.scrollIntoView());

/** How far a page is scrolled, after scrolling it to `to` if that is given. */
export const scrollTop = (page: Locator, to?: number): Promise<number> =>
  page.locator('ion-content').evaluate(async (content, to) => {
    const scroller = await (content as HTMLIonContentElement).getScrollElement();
    if (to !== undefined) scroller.scrollTop = to;
    return scroller.scrollTop;
  }, to);
