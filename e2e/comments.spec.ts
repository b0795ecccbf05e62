/*
 * Tests how comments are written and edited: friends suggested after an "@", their mentions kept
 * in step with the text, and answers that come late or not at all. Most tests type into the
 * writing showcase and read the suggestion list and the reported positions; the last one edits a
 * comment on a check-in card. Requests are intercepted where their order or outcome matters.
 */
import type { Request } from '@playwright/test';
import { expect, test } from './showcase-app';

// Friends of "demo" are looked up by the id of the signed-in user.
test.beforeEach(({ page }) =>
  page.addInitScript(() => localStorage.setItem('_qv_local/user', JSON.stringify({ uid: 1, user_name: 'demo' }))),
);

test('friends are mentioned while writing, and follow the text', async ({ page }) => {
  await page.goto('/?only=writing');
  const field = page.getByRole('textbox').last();
  const friends = page.locator('mention-list').getByRole('option');
  const mentioned = page.getByText(/ left, mentions /);

  await field.press('Control+End');
  await field.pressSequentially(' @joe');
  await friends.filter({ hasText: 'Joe Lindner' }).click();
  await page.keyboard.type('was there');
  await expect(field).toHaveValue('Tomas W. finally agrees. And so does Joe L. Joe L. was there');
  // Both positions are inclusive: "Joe L." fills characters 37 to 42, and after a space the new
  // mention fills 44 to 49. Choosing a friend also adds the space before "was there".
  await expect(mentioned).toContainText('1|0,7 and 2|37,42 and 4|44,49');

  await field.press('Control+Home');
  await page.keyboard.type('Hi ');
  // "Hi " puts the caret at 3, and eight steps take it to 11, just behind "Tomas W.". One
  // Backspace there removes the whole mention. The others move by 3 - 8 = -5, so 37,42 becomes
  // 32,37.
  for (let step = 0; step < 8; step++) await field.press('ArrowRight');
  await field.press('Backspace');
  await expect(field).toHaveValue('Hi  finally agrees. And so does Joe L. Joe L. was there');
  await expect(mentioned).toContainText('mentions 2|32,37 and 4|39,44');

  await field.pressSequentially('@');
  await field.pressSequentially('i');
  await expect(friends.first()).toBeVisible();
  // Moving to another field must close the open list.
  await page.getByRole('textbox').first().click();
  await expect(friends).toHaveCount(0);
});

test('a friend is chosen with the keys, and heard', async ({ page }) => {
  await page.goto('/?only=writing');
  // Located by element, because the role of the field changes from textbox to combobox while
  // suggestions are open.
  const field = page.locator('comment-input').first().locator('textarea');
  const friends = page.locator('mention-list').getByRole('option');
  const selected = page.getByRole('option', { selected: true });
  await field.pressSequentially('@m');
  await expect(friends).not.toHaveCount(0);
  const names = await friends.allTextContents();
  const expectSelected = async (index: number) => {
    await expect(selected).toHaveText(names.at(index)!);
    // Focus stays in the text field, so this attribute is what tells a screen reader which option
    // is selected.
    await expect(field).toHaveAttribute('aria-activedescendant', (await selected.getAttribute('id'))!);
  };
  await expect(field).toHaveRole('combobox');
  await expectSelected(0);
  // Up from the first option wraps to the last, which must be scrolled into view. Two steps down
  // then wrap to the first and reach the second.
  await field.press('ArrowUp');
  await expectSelected(-1);
  await expect(selected).toBeInViewport();
  await field.press('ArrowDown');
  await field.press('ArrowDown');
  await expectSelected(1);

  await field.press('Escape');
  await expect(friends).toHaveCount(0);
  await expect(field).toHaveRole('textbox');
  await field.pressSequentially('ir');
  await expect(friends).toHaveCount(1);
  await field.press('Tab');
  await expect(field).toBeFocused();
  await expect(field).toHaveValue('Mira H. ');
  // The first Tab took the friend; with the list closed, Tab moves the focus on as usual.
  await field.press('Tab');
  await expect(field).not.toBeFocused();
});

test('a late answer does not replace a newer one', async ({ page }) => {
  let answer!: () => void;
  const held = new Promise<void>(done => (answer = done));
  // The closing quote belongs to the match, so that "m" does not also catch the query "mi".
  const asksFor = (query: string, request: Request) => !!request.postData()?.includes(`"query":"${query}"`);
  await page.route('**/queries', async route => {
    if (asksFor('m', route.request())) await held;
    await route.continue();
  });
  await page.goto('/?only=writing');
  await page.getByRole('textbox').first().pressSequentially('@mi');
  const friends = page.locator('mention-list').getByRole('option');
  await expect(friends.first()).toContainText('Mira Holt');
  const found = await friends.allTextContents();

  // The wait has to be registered before the held request is released, or the response could pass
  // unnoticed.
  const late = page.waitForResponse(response => asksFor('m', response.request()));
  answer();
  await (await late).finished();
  // The comparison below does not retry, so a wrong replacement needs a moment to be drawn.
  await page.waitForTimeout(100);
  expect(await friends.allTextContents()).toEqual(found);
});

test('a comment is mended in place, and a refusal loses nothing', async ({ page }) => {
  const sent: (string | null)[] = [];
  await page.route('**/checkin/editcomment/2*', route => {
    sent.push(new URLSearchParams(route.request().postData()!).get('comment'));
    // The saved text differs from the typed one on purpose, to show that the server's version is
    // displayed. "Saved for " has 10 characters, so the name runs from 10 to 18 inclusive.
    const comment = { comment: 'Saved for Mira Holt', entities: [{ id: 2, username: 'mira', indices: [10, 18] }] };
    return sent.length === 1
      ? route.fulfill({ status: 500, json: { meta: { error_detail: 'Not now.' }, response: {} } })
      : route.fulfill({ json: { meta: {}, response: { comment } } });
  });
  await page.goto('/?only=checkins');
  const comment = page.locator('checkin-comment').filter({ hasText: 'Save me a seat', has: page.getByRole('button', { name: 'actions' }) });
  await comment.getByRole('button', { name: 'actions' }).click();
  await comment.getByRole('button', { name: 'edit comment' }).click();

  const field = page.getByRole('textbox');
  await expect(field).toBeFocused();
  await page.keyboard.type(' Please.');
  await field.press('Enter');
  await expect(page.getByText('Not now.')).toBeVisible();
  await page.locator('ion-alert').getByRole('button').last().click();
  await page.getByRole('button', { name: 'Ok', exact: true }).click();

  await expect(field).toHaveCount(0);
  const text = 'Save me a seat at the window next time, Mira Holt! Please.';
  // The second sending repeats the first word for word, so the refusal cost none of the typed
  // text.
  expect(sent).toEqual([text, text]);
  await expect(page.getByText('Saved for Mira Holt').locator('strong').last()).toHaveText('Mira Holt');
});
