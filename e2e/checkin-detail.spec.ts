import { readFileSync } from 'node:fs';
import type { Page } from '@playwright/test';
import { expect, openTab, test } from './app';
import { photoFile } from './phone-plugins';

const detail = (page: Page) => page.locator('page-checkin-detail');
const box = (page: Page) => detail(page).getByRole('textbox');
const question = (page: Page) => page.getByRole('alertdialog');
const card = (page: Page, words: string) => page.locator('checkin-content', { hasText: words });

/** Somebody checks in; the feed shows it first. Names are passwords here. */
async function checkIn(page: Page, name: string, words: string, form: Record<string, string | number> = {}): Promise<number> {
  const signedIn = await page.request.post('/v4/xauth', { form: { user_name: name, user_password: name } });
  const params = { access_token: (await signedIn.json()).response.access_token };
  const added = await page.request.post('/v4/checkin/add', { params, form: { bid: 5012, shout: words, ...form } });
  const { checkin_id } = (await added.json()).response;
  const file = { name: 'photo.jpg', mimeType: 'image/jpeg', buffer: readFileSync(photoFile) };
  await page.request.post(`/v4/photo/add/${checkin_id}`, { params, multipart: { file } });
  return checkin_id;
}

async function openFromFeed(page: Page, words: string): Promise<void> {
  await openTab(page, 'Activity');
  await card(page, words).getByRole('button', { name: 'view details' }).click();
  await expect(detail(page)).toContainText(words);
}

const refuse = (page: Page, path: string, times?: number) =>
  page.route(path, route => route.fulfill({ status: 500, json: { meta: { error_detail: 'Not now.' }, response: {} } }), { times });

test('what is said on the page is said on the card, and nothing that was written gets lost', async ({ app }) => {
  await checkIn(app, 'joelindner', 'First one here.');
  await openFromFeed(app, 'First one here.');
  const toast = detail(app).getByRole('button', { name: 'toast', exact: true });
  for (const isOn of [true, false, true]) {
    await toast.click();
    await expect(toast).toHaveAttribute('aria-pressed', String(isOn));
  }

  await refuse(app, '**/checkin/addcomment/*', 1);
  await detail(app).getByRole('button', { name: 'Add new mention' }).click();
  await app.keyboard.type('jo');
  await app.getByRole('button', { name: 'Joe Lindner joelindner' }).click();
  await app.keyboard.type('as always.');
  await app.keyboard.press('Enter');
  await expect(question(app)).toContainText('Not now.');
  await question(app).getByRole('button', { name: 'OK' }).click();
  await expect(box(app)).toHaveValue('Joe L. as always.');
  await detail(app).getByRole('button', { name: 'Send comment' }).click();
  const comment = detail(app).locator('checkin-comment');
  await expect(comment.locator('strong')).toHaveText('Joe L.');
  await expect(box(app)).toHaveValue('');

  await comment.getByRole('button', { name: 'comment actions' }).click();
  await comment.getByRole('button', { name: 'edit comment' }).click();
  await app.locator('page-comment-edit-modal').getByRole('textbox').fill('As always.');
  await app.getByRole('button', { name: 'Ok', exact: true }).click();
  await expect(comment).toContainText('As always.');

  await app.getByRole('button', { name: 'Back' }).click();
  const below = card(app, 'First one here.');
  await expect(below).toContainText('Robin Vale toasted this.');
  await expect(below).toContainText('As always.');

  await below.getByRole('button', { name: 'view details' }).click();
  await comment.getByRole('button', { name: 'comment actions' }).click();
  await comment.getByRole('button', { name: 'delete comment' }).click();
  await question(app).getByRole('button', { name: 'Remove' }).click();
  await expect(comment).toHaveCount(0);
  await app.getByRole('button', { name: 'Back' }).click();
  await expect(below).not.toContainText('As always.');
});

test('an own check-in outlives a reload that fails, and leaves the feed when it is deleted', async ({ app }) => {
  await checkIn(app, 'demo', 'Not my best idea.');
  await openFromFeed(app, 'Not my best idea.');
  await detail(app).getByRole('button', { name: 'check-in actions' }).click();
  await app.getByRole('button', { name: 'Edit' }).click();
  const form = app.locator('page-checkin');
  await expect(form.getByRole('textbox')).toHaveValue('Not my best idea.');
  await refuse(app, '**/checkin/view/*');
  await form.getByRole('button', { name: 'Save' }).click();
  await expect(form).toHaveCount(0);
  await expect(detail(app)).toContainText('Not my best idea.');

  await detail(app).getByRole('button', { name: 'delete check-in' }).click();
  await question(app).getByRole('button', { name: 'Delete' }).click();
  await expect(detail(app)).toHaveCount(0);
  await expect(card(app, 'Not my best idea.')).toHaveCount(0);
});

test('a tagged friend leaves, and nobody else is offered to', async ({ app }) => {
  await checkIn(app, 'joelindner', 'With company.', { checkin_tags: '1,9' });
  await openFromFeed(app, 'With company.');
  const tagged = detail(app).getByAltText(/^friend /);
  await expect(tagged).toHaveCount(2);
  await detail(app).getByRole('button', { name: 'check-in actions' }).click();
  await app.getByRole('button', { name: 'Remove Friend Tag' }).click();
  await question(app).getByRole('button', { name: 'Delete' }).click();
  await expect(tagged).toHaveCount(1);
  await detail(app).getByRole('button', { name: 'check-in actions' }).click();
  await expect(app.locator('ion-action-sheet').getByRole('button')).toHaveText(['Flag Check-in', 'Cancel']);
});

test('the links of a photo open below it', async ({ app }) => {
  await checkIn(app, 'joelindner', 'Look at that.');
  await openFromFeed(app, 'Look at that.');
  await detail(app).getByRole('button', { name: 'Open photo' }).click();
  const viewer = app.locator('page-photo-detail');
  await viewer.locator('beer-item').click();
  await expect(viewer).toHaveCount(0);
  await expect(detail(app)).toHaveCount(2);
  await expect(app.getByRole('tablist').last()).toBeHidden();
  await detail(app).last().getByRole('button', { name: 'Back' }).click();
  await expect(detail(app)).toHaveCount(1);
});

test.describe('on a phone', () => {
  test.use({ device: 'ios' });

  test('a message leads into the comment box', async ({ app, phone }) => {
    const id = await checkIn(app, 'joelindner', 'Any plans tonight?');
    await phone.openLink(`quorvel://detail-comment/${id}`);
    await expect(detail(app)).toContainText('Any plans tonight?');
    await expect(box(app)).toBeFocused();
    await phone.showKeyboard();
    await expect(box(app)).toBeInViewport();
  });
});
