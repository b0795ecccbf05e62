/*
 * Runs the check-in page in a browser and looks at both that page and the card in the feed below
 * it. A test first puts a check-in on the server by plain HTTP, then opens its page from the feed
 * or directly and acts on it as a user would. Faults are arranged just before the step they are to
 * hit: a request that is refused, one that never arrives, or a response that is lost or late. What
 * counts afterwards is that typed words, comments and deletions are neither lost nor done twice.
 * The group at the end adds swipes, links and the keyboard of a phone.
 */
import type { Locator, Page } from '@playwright/test';
import { readFileSync } from 'node:fs';
import { dismiss, expect, hold, loseResponse, openPage, openTab, refuse, test, tokenOf, watchErrors } from './app';
import { photoFile } from './phone-plugins';

/**
 * Pages stay in the DOM while others lie on top, so this can match more than one element; a test
 * that stacks two of them has to pick one with last().
 */
const detail = (page: Page) => page.locator('page-checkin-detail');
const box = (page: Page) => detail(page).getByRole('textbox');
const question = (page: Page) => page.getByRole('alertdialog');
/**
 * The text is matched as a substring and without regard to case, so the words must single out one
 * card, or a click on it fails for being ambiguous.
 */
const card = (page: Page, words: string) => page.locator('checkin-content', { hasText: words });

/** Checks in as the given user, so that it is first in the feed. */
async function checkIn(page: Page, name: string, words: string, form: Record<string, string | number> = {}): Promise<number> {
  // Everything here goes through the HTTP interface with the named user's token, so the check-in
  // can belong to somebody other than the user of the app. The given form is spread last and can
  // therefore also override the beer or the words.
  const params = await tokenOf(page, name);
  const added = await page.request.post('/v4/checkin/add', { params, form: { bid: 5012, shout: words, ...form } });
  const { checkin_id } = (await added.json()).response;
  const file = { name: 'photo.jpg', mimeType: 'image/jpeg', buffer: readFileSync(photoFile) };
  await page.request.post(`/v4/photo/add/${checkin_id}`, { params, multipart: { file } });
  return checkin_id;
}

/**
 * The check-in must exist before this is called. The last expectation holds callers back until the
 * page shows the words, so they can act on it at once.
 */
async function openFromFeed(page: Page, words: string): Promise<void> {
  await openTab(page, 'Activity');
  await card(page, words).getByRole('button', { name: 'view details' }).click();
  await expect(detail(page)).toContainText(words);
}

test('what is said on the page is said on the card, and nothing that was written gets lost', async ({ app }) => {
  const checkinId = await checkIn(app, 'joelindner', 'First one here.');
  await openFromFeed(app, 'First one here.');
  const toast = detail(app).getByRole('button', { name: 'toast', exact: true });
  // An odd number of clicks ends with the toast given, which the feed card and the list of
  // toasters rely on further down. Waiting for each state keeps a click from overtaking the one
  // before.
  for (const isOn of [true, false, true]) {
    await toast.click();
    await expect(toast).toHaveAttribute('aria-pressed', String(isOn));
  }

  // Only the first attempt is refused. Enter sends it in vain, the text has to stay in the box,
  // and the button then sends the same text again.
  await refuse(app, '**/checkin/addcomment/*', 1);
  await detail(app).getByRole('button', { name: 'Add new mention' }).click();
  // The keys go to whatever has the focus, so the box must have it after the button and again
  // after the option is chosen. Choosing turns "jo" into "Joe L. ", and the typing continues
  // behind it to give "Joe L. as always."
  await app.keyboard.type('jo');
  await app.getByRole('option', { name: 'Joe Lindner joelindner' }).click();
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
  // The capital letter matters: toContainText respects case, so "As always." cannot be satisfied
  // by the "as always." that was sent first.
  await app.locator('page-comment-edit-modal').getByRole('textbox').fill('As always.');
  await app.getByRole('button', { name: 'Ok', exact: true }).click();
  await expect(comment).toContainText('As always.');

  await app.getByRole('button', { name: 'Back' }).click();
  // A locator is looked up anew at each use, so this one still serves after the second visit to
  // the page, when the comment must have gone from the card too.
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

  await refuse(app, '**/checkin/viewtoasts/*', 1);
  await openPage(app, 'ToastedListPage', { checkinId });
  await dismiss(app);
  const toasters = app.locator('page-toasted-list');
  await toasters.getByRole('button', { name: 'Try again?' }).click();
  await expect(toasters).toContainText('Robin Vale');
});

test('a comment has no menu for somebody who may do nothing with it', async ({ newcomer: app }) => {
  const id = await checkIn(app, 'joelindner', 'Among friends.');
  const form = { comment: 'Save me a seat.' };
  await app.request.post(`/v4/checkin/addcomment/${id}`, { params: await tokenOf(app, 'demo'), form });
  await openPage(app, 'CheckinDetailPage', { checkin_id: id });
  // The comment has to be there before the missing button means anything, as a count of zero would
  // also hold on a page that is still loading.
  await expect(detail(app).locator('checkin-comment')).toContainText('Save me a seat.');
  await expect(detail(app).getByRole('button', { name: 'comment actions' })).toHaveCount(0);
});

test('a comment that was accepted is shown, or the user hears why not', async ({ app }) => {
  const id = await checkIn(app, 'joelindner', 'Quiet night.');
  const params = await tokenOf(app, 'joelindner');
  // Each request is awaited before the next, so the comments are stored in order from "12 to go."
  // to "1 to go.", and the loop stops when left reaches 0.
  for (let left = 12; left; left--) await app.request.post(`/v4/checkin/addcomment/${id}`, { params, form: { comment: `${left} to go.` } });
  await openFromFeed(app, 'Quiet night.');
  await expect(detail(app).locator('centered-spinner')).toHaveCount(0);
  // The server does receive and store the comment, but its answer is replaced by an empty one. The
  // app can't take the new comment from there and has to load the list to show it.
  await app.route('**/checkin/addcomment/*', async route => route.fulfill({ response: await route.fetch(), json: { response: {} } }));
  const send = async (words: string) => {
    await box(app).fill(words);
    await box(app).press('Enter');
  };
  await send('One.');
  const comment = detail(app).locator('checkin-comment', { hasText: 'One.' });
  await expect(comment, 'below a long discussion').toBeInViewport({ ratio: 1 });
  // Without a count the refusal lasts for the rest of the test. "Two." is stored but can't be
  // fetched, so the user is told that it was sent, the box is emptied against a second sending,
  // and the comments already shown stay.
  await refuse(app, '**/checkin/viewcomments/*');
  await send('Two.');
  await dismiss(app, 'Your comment was sent');
  await expect(box(app)).toHaveValue('');
  await expect(comment).toBeVisible();
});

test('what the server did without the app hearing of it is not done twice, nor refused the second time', async ({ app }) => {
  const lost = 'issues connecting';
  await checkIn(app, 'demo', 'Poor reception.');
  await openFromFeed(app, 'Poor reception.');
  const comments = detail(app).locator('checkin-comment');
  const send = async (words: string) => {
    await box(app).fill(words);
    await box(app).press('Enter');
  };
  // The server keeps "Hallo?" although the app hears nothing. Sending the corrected "Hello?" must
  // change that comment instead of adding one, and the list in toHaveText demands exactly one
  // entry. Once that is confirmed, the same words sent again are a new comment, which makes two.
  await loseResponse(app, '**/checkin/addcomment/*');
  await send('Hallo?');
  await dismiss(app, lost);
  await expect(box(app)).toHaveValue('Hallo?');
  await send('Hello?');
  await expect(comments).toHaveText([/Hello\?/]);
  await send('Hello?');
  await expect(comments).toHaveCount(2);

  const removeFirst = async () => {
    const bin = comments.first().getByRole('button', { name: 'delete comment' });
    // After a failed removal the button may still be showing, and a further click on the actions
    // could hide it, so they are opened only when needed. isVisible answers at once without
    // waiting.
    if (!(await bin.isVisible())) await comments.first().getByRole('button', { name: 'comment actions' }).click();
    await bin.click();
    await question(app).getByRole('button', { name: 'Remove' }).click();
  };
  // The first removal works on the server only. The second must aim at the same comment and accept
  // that it is gone already, so that one of the two remains.
  await loseResponse(app, '**/checkin/deletecomment/*');
  await removeFirst();
  await dismiss(app, lost);
  await removeFirst();
  await expect(comments).toHaveCount(1);

  const remove = async () => {
    await detail(app).getByRole('button', { name: 'delete check-in' }).click();
    await question(app).getByRole('button', { name: 'Delete' }).click();
  };
  // This request never reaches the server, unlike the one further down whose response alone is
  // lost. Only after the latter may a repeated deletion count as done when the server no longer
  // knows the check-in.
  await app.route('**/checkin/delete/*', route => route.abort(), { times: 1 });
  await remove();
  await dismiss(app, lost);
  // The request itself was lost before, so this refusal is a real one.
  await refuse(app, '**/checkin/delete/*', 1);
  await remove();
  await dismiss(app);
  await loseResponse(app, '**/checkin/delete/*');
  await remove();
  await dismiss(app, lost);
  await remove();
  await expect(detail(app)).toHaveCount(0);
  await expect(card(app, 'Poor reception.')).toHaveCount(0);
});

test.describe(() => {
  // Without a position, Discover logs an error of its own at some time after the start.
  test.use({ permissions: ['geolocation'], geolocation: { latitude: 55.42, longitude: -1.6 } });

  test('a page that was left ignores its late response, and its late failure', async ({ app }) => {
    const id = await checkIn(app, 'joelindner', 'In a hurry.');
    const errors = watchErrors(app);
    for (const fails of [false, true]) {
      if (fails) await refuse(app, '**/checkin/view/*');
      const release = await hold(app, '**/checkin/view/*');
      await openPage(app, 'CheckinDetailPage', { checkin_id: id });
      await detail(app).getByRole('button', { name: 'Back' }).click();
      await expect(detail(app)).toHaveCount(0);
      // The wait is set up before the release, or the response could slip by unseen. finished()
      // then waits for the body as well, so the page that was left has had its chance to react.
      const response = app.waitForResponse('**/checkin/view/*');
      release();
      await (await response).finished();
    }
    await openTab(app, 'Activity');
    await expect(card(app, 'In a hurry.')).toBeVisible();
    await expect(question(app)).toHaveCount(0);
    // Both passes write into the same list, so a single entry means that the successful late
    // response logged nothing and the refused one nothing beyond this.
    expect(errors).toEqual([expect.stringContaining('status of 500')]); // the browser's own line
  });
});

test('an own check-in outlives a reload that fails, and leaves the feed when it is deleted', async ({ app }) => {
  await checkIn(app, 'demo', 'Not my best idea.');
  await openFromFeed(app, 'Not my best idea.');
  await detail(app).getByRole('button', { name: 'check-in actions' }).click();
  await app.getByRole('button', { name: 'Edit' }).click();
  const form = app.locator('page-checkin');
  await expect(form.getByRole('textbox')).toHaveValue('Not my best idea.');
  // The refusal starts only once the form is filled. Saving still works, the reload after it
  // fails, and the page must go on showing the check-in it already had.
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
  // Two tags give two pictures. One belongs to the user of the app, so after its removal the other
  // remains and the menu must no longer offer to remove a tag; the list in toHaveText rules out
  // any further button.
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
  // The beer in the photo viewer opens a second page of the same kind above the first, and Back on
  // the last one must uncover the first again.
  await expect(detail(app)).toHaveCount(2);
  await expect(app.getByRole('tablist').last()).toBeHidden();
  await detail(app).last().getByRole('button', { name: 'Back' }).click();
  await expect(detail(app)).toHaveCount(1);
});

test('a check-in that begins at a photo closes it first', async ({ app }) => {
  await checkIn(app, 'joelindner', 'Look at that.');
  await openFromFeed(app, 'Look at that.');
  await detail(app).getByRole('button', { name: 'Open photo' }).click();
  await app.locator('page-photo-detail').getByRole('button', { name: 'more' }).click();
  await app.locator('ion-action-sheet').getByRole('button', { name: 'Check-in', exact: true }).click();
  await expect(app.locator('page-checkin').getByRole('textbox')).toBeVisible();
  await expect(app.locator('page-photo-detail')).toHaveCount(0);
});

test.describe('on a phone', () => {
  test.use({ device: 'ios' });

  test('an abandoned swipe back leaves the tab bar as the page on top wants it', async ({ app }) => {
    await checkIn(app, 'joelindner', 'Staying for one more.');
    await openFromFeed(app, 'Staying for one more.');
    const tabBar = app.locator('.tab-bar');
    // Begins a swipe at the left edge, at x = 5, pulls it to 120, goes back to 20 and lets go
    // there, so that the page on top slides back into place.
    const abandonSwipe = async (top: Locator, below: Locator) => {
      await top.getByRole('button', { name: 'Back' }).hover(); // waits for the end of the slide
      // The promise is wrapped in an object because evaluateHandle would await a bare one, and the
      // event comes only with the swipe that follows.
      const entered = await below.evaluateHandle(page => ({
        event: new Promise(done => page.addEventListener('ionViewWillEnter', () => done(true))),
      }));
      await app.mouse.move(5, 400);
      await app.mouse.down();
      await app.mouse.move(120, 400, { steps: 6 });
      await entered.evaluate(({ event }) => event); // the swipe has begun
      await app.mouse.move(20, 400, { steps: 6 });
      await app.mouse.up();
      await expect(below).toBeHidden();
      await expect(top).toBeVisible();
    };
    // The check-in page hides the tab bar and the beer page shows it, so the two swipes test both
    // directions; the page below must not leave its own choice behind.
    await abandonSwipe(detail(app), app.locator('page-activity'));
    await expect(tabBar).toBeHidden();

    await detail(app).locator('beer-item').click();
    const beer = app.locator('page-beer');
    await abandonSwipe(beer, detail(app));
    await expect(tabBar).toBeVisible();
    await beer.getByRole('button', { name: 'Back' }).click();
    await expect(tabBar).toBeHidden();
    await detail(app).getByRole('button', { name: 'Back' }).click();
    await expect(tabBar).toBeVisible();
  });

  test('a message leads into the comment box', async ({ app, phone }) => {
    const id = await checkIn(app, 'joelindner', 'Any plans tonight?');
    await phone.openLink(`quorvel://detail-comment/${id}`);
    await expect(detail(app)).toContainText('Any plans tonight?');
    await expect(box(app)).toBeFocused();
    // The focus comes first, then the keyboard takes its room, and the box must still be within
    // what is left of the screen.
    await phone.showKeyboard();
    await expect(box(app)).toBeInViewport();
  });
});
