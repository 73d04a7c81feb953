/*
 * Plays associates and managers who read, vote on, edit and approve news, and who use the hub that
 * news shares with chat and mail. `openNews` enters from the card on the home page and `openHub`
 * through the menu, and each returns a page of its own, so two people, or one manager twice, can
 * work on the same portal side by side. Refusals are set up with `app.portal.fail` and last until
 * the returned function is called, after which the same step is tried again.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { newsPosts } from '../portal/areas/news/posts';
import { expectAccessible } from './accessibility';
import { useApp } from './app';
import { choose, idle, screen, see, stayOnBack, tap } from './screen-steps';
import { readAlert } from './steps';

const app = useApp();

/**
 * Gives the subjects in the order shown. It reads at once without waiting, so the tests poll it.
 */
const rows = (page: Page) => screen(page).locator('.rows app-news-entry b').allInnerTexts();
const openRow = (page: Page, subject: string) =>
  screen(page).locator('.rows').getByRole('button', { name: subject }).click();
const seeTitle = (page: Page, name: string) =>
  screen(page).getByRole('heading', { name }).waitFor();

async function openNews(user: string): Promise<Page> {
  const page = await app.openAs(user);
  // Waits for a post inside the card, so that the list is opened only after the card has loaded.
  await page.locator('app-widget-news').getByText('Citrus week').waitFor();
  await page.locator('app-widget-news').getByRole('heading').click();
  await page.locator('app-news-list').waitFor();
  return page;
}

/**
 * The time zone is passed only by the test that compares times of day.
 */
async function openHub(user: string, timezoneId?: string): Promise<Page> {
  const page = await app.openAs(user, { timezoneId });
  await tap(page, 'More');
  await tap(page, /^Comm/);
  await seeTitle(page, 'Communication');
  return page;
}

it('news are filtered and read, and what was read stays read', async () => {
  const page = await openNews('maya.ortiz');
  await expect.poll(() => rows(page)).toHaveLength(5);
  await expectAccessible(page);

  await tap(page, 'Filter');
  await tap(page, /^Category/);
  await choose(page, 'Food safety');
  await tap(page, 'Apply');
  await expect.poll(() => rows(page)).toEqual(['New recall steps', 'The new cleaning plan']);

  // This is the last post of the filtered list, so Next has to be disabled and Previous has to
  // lead to the other post in the category, not to a neighbour in the full list.
  await openRow(page, 'The new cleaning plan');
  await see(page, 'every four hours');
  await expect
    .poll(() => screen(page).getByRole('button', { name: 'Next' }).isDisabled())
    .toBe(true);
  await tap(page, 'Previous');
  await seeTitle(page, 'New recall steps');
  await expectAccessible(page);
  await tap(page, 'Back');
  await tap(page, 'Status, All');
  // The category still applies. Both of its posts have been opened by now, so none is left unread
  // here, while the page below goes on to count 2 elsewhere.
  await choose(page, 'Unread');
  await see(page, 'No news');
  await tap(page, 'Back');
  await see(page, '2 unread');
});

it('a vote shows only when the portal has counted it, and a colleague sees it', async () => {
  const page = await openNews('maya.ortiz');
  await openRow(page, 'Team lunch');
  await screen(page).getByLabel('Tacos').check();
  const mend = app.portal.fail('/mobileMessageServer/answerPollQuestion', {
    reply: { message: 'Please try later.' },
  });
  await tap(page, 'Vote');
  await page.getByText('Please try later.').waitFor();
  mend();
  // Votes again without choosing again, so the refused attempt must have left Tacos checked.
  await tap(page, 'Vote');
  // Two of three votes make 2/3, or 67%.
  await see(page, '67% (2)');
  await see(page, '3 Responses');
  await tap(page, 'React');
  // The delay keeps the answer back long enough to see the button pressed before the portal has
  // replied. The refusal then has to take the press away again.
  const accept = app.portal.fail('/mobileMessageServer/changeReactionType', {
    delay: 1000,
    reply: { message: 'Not now.' },
  });
  await tap(page, 'Love');
  await screen(page).locator('button[aria-pressed=true]').waitFor();
  await readAlert(page, 'Not now.');
  await screen(page).locator('button[aria-pressed=true]').waitFor({ state: 'detached' });
  accept();
  await tap(page, 'Love');
  await screen(page).getByRole('img', { name: 'Love: 2' }).waitFor();

  const colleague = await openNews('ana.ruiz');
  await openRow(colleague, 'Team lunch');
  await tap(colleague, /^Tacos/);
  await colleague.locator('ion-modal').getByText('Maya Ortiz').waitFor();
});

it('a manager corrects and approves a post, and the store reads it', async () => {
  const timeZone = 'Asia/Tokyo';
  // Formats the time of the last post for the zone the page will run in, not for the machine
  // running the test. A post sent at 01:30 UTC has to read 10:30 AM, as Tokyo is nine hours ahead.
  const time = app.portal.store
    .records(newsPosts)
    .at(-1)
    ?.sent.toLocaleTimeString('en-US', { timeZone, hour: '2-digit', minute: '2-digit' });
  const page = await openHub('grace.lindt', timeZone);
  await tap(page, 'Manage News');
  await tap(page, 'Status, All');
  await choose(page, 'Pending');
  await expect.poll(() => rows(page)).toEqual(['Coat drive', 'Walk-in door left open']);
  await see(page, `${time}`);
  await openRow(page, 'Coat drive');
  await see(page, `${time}`);
  await tap(page, 'Recipients');
  await see(page, 'Lakeside District');
  await tap(page, 'Back');

  await tap(page, 'Edit');
  // A single space has to count as empty, so the form refuses it.
  await screen(page).getByLabel('Subject').fill(' ');
  await tap(page, 'Submit');
  await see(page, 'Subject is required.');
  await screen(page).getByLabel('Subject').fill('Winter coat drive');
  const mend = app.portal.fail('/mobileMessageServer/saveMessageForEdit', {
    reply: { message: 'The post is locked.' },
  });
  await tap(page, 'Submit');
  await readAlert(page, 'The post is locked.');
  mend();
  // Submits the same form once more without typing, which works only if the refusal has kept the
  // changes.
  await tap(page, 'Submit');
  await seeTitle(page, 'Winter coat drive');
  // Editing must leave the time of sending as it was.
  await see(page, `${time}`);
  await expectAccessible(page);
  // Collects approvals as the browser sends them. The listener has to be in place before the first
  // tap, or an early request would go uncounted.
  const approvals: string[] = [];
  page.on(
    'request',
    (sent) => sent.url().endsWith('/approveMessage') && approvals.push(sent.url()),
  );
  // Keeps tapping until the page is gone.
  await screen(page)
    .getByRole('button', { name: 'Approve' })
    .evaluate(async (button: HTMLElement) => {
      // Runs inside the page, where taps can follow each other within milliseconds. The pause lets
      // the page do its own work between them, as the loop would otherwise never let the button be
      // removed.
      while (button.isConnected) {
        button.click();
        await new Promise((resolve) => setTimeout(resolve, 5));
      }
    });
  await expect.poll(() => rows(page)).toEqual(['Walk-in door left open']);
  // Checked after the list has changed, when the tapping is over. However many taps there were,
  // only one may have become a request.
  expect(approvals).toHaveLength(1);

  const reader = await openNews('ana.ruiz');
  await openRow(reader, 'Winter coat drive');
  await see(reader, 'The box stands in the break room.');
});

it('the hub shows each card by itself, and counts down what is opened', async () => {
  // Set before the page opens, since the cards load as the hub appears. Only the chat card may
  // fail, and it recovers through its own button.
  const mend = app.portal.fail('/mobileChatServer/getMychannelList', {
    reply: { message: 'The chat is down.' },
  });
  const page = await app.openAs('grace.lindt');
  await tap(page, 'More');
  await tap(page, /^Comm/);
  await readAlert(page, 'The chat is down.');
  mend();
  const chat = page.locator('app-channels-summary');
  await chat.getByRole('button', { name: /Try again/i }).click();
  await chat.getByRole('button', { name: 'More' }).waitFor();
  await expectAccessible(page);

  for (const card of ['app-news-summary', 'app-mail-summary']) {
    // Turns the list of matching texts into a number: `['3']` becomes 3, and an empty list becomes
    // 0, so a card without a figure counts as nothing unread.
    const count = () => page.locator(`${card} .count`).allTextContents().then(Number);
    const before = await count();
    await page.locator(`${card} .row`).first().click();
    // The hub has to be covered before Back is tapped, so that the tap leaves the opened entry and
    // not the hub.
    await page.locator('app-communication').waitFor({ state: 'hidden' });
    await tap(page, 'Back');
    await expect.poll(count).toBe(before - 1);
  }
});

it('two managers on one post change only what each has changed, and approve what they have read', async () => {
  // Both pages stop in the edit form, so each holds the post as it was before the other one saves.
  const openPost = async () => {
    const page = await openHub('grace.lindt');
    await tap(page, 'Manage News');
    await openRow(page, 'Walk-in door left open');
    await tap(page, 'Edit');
    return page;
  };
  const subject = (page: Page) => screen(page).getByLabel('Subject');
  const one = await openPost();
  const other = await openPost();
  await subject(one).fill('Close the walk-in door');
  await tap(one, 'Submit');
  await seeTitle(one, 'Close the walk-in door');

  // This form still holds the old subject. The saved post has to keep the new one, which shows
  // that only the changed field is written.
  await screen(other).getByLabel('Supporting Information').fill('It was open all night.');
  await tap(other, 'Submit');
  await seeTitle(other, 'Close the walk-in door');
  await see(other, 'It was open all night.');

  // The first page has not seen the added information, so its approval has to be held back. The
  // count of 0 below shows that the request is not even sent.
  await tap(one, 'Approve');
  await readAlert(one, 'This post was changed since you opened it.');
  await see(one, 'It was open all night.');
  expect(app.requestsTo('/approveMessage')).toHaveLength(0);

  // Both forms open on the same state again, but now both change the subject. That cannot be
  // merged, so the second to save is asked which one to keep.
  await tap(one, 'Edit');
  await tap(other, 'Edit');
  await subject(one).fill('Walk-in door');
  await tap(one, 'Submit');
  await seeTitle(one, 'Walk-in door');
  await subject(other).fill('Doors');
  await tap(other, 'Submit');
  const question = other.locator('ion-alert');
  await question.getByText('Yours: Doors').waitFor();
  await question.getByText('Theirs: Walk-in door').waitFor();
  await question.getByRole('button', { name: 'Keep theirs' }).click();
  await seeTitle(other, 'Walk-in door');
  // This page now shows the post as it is stored, so the approval goes through.
  await tap(other, 'Approve');
  await other.getByText('Successfully Approved').waitFor();
});

it('a manager blocks a word, changes it and deletes it', async () => {
  const page = await openHub('grace.lindt');
  await tap(page, /^Vudad Adir/);
  await tap(page, 'Profanity Filter');
  await tap(page, 'Add');
  await seeTitle(page, 'Blacklist Add');
  await screen(page).getByLabel('Words').check();
  await screen(page).getByRole('textbox', { name: 'Message' }).fill('slacker');
  // Switches to the other kind of entry and back, after which the word is filled in again.
  await screen(page).getByLabel('Emojis').check();
  await see(page, 'Choose an emoji');
  await screen(page).getByLabel('Words').check();
  await screen(page).getByRole('textbox', { name: 'Message' }).fill('slacker');
  await tap(page, 'Submit');
  // A word that is already listed is refused, and the form stays open so that another can be
  // typed.
  await readAlert(page, 'This is on the list already.');
  await screen(page).getByRole('textbox', { name: 'Message' }).fill('dimwit');
  // The form and its text have to survive this step, because Submit follows without filling
  // anything in.
  await stayOnBack(page);
  await tap(page, 'Submit');

  // Tapping an entry opens a sheet with its actions, and the wanted one is chosen there.
  const actOn = async (entry: RegExp, action: string) => {
    await tap(page, entry);
    await page.locator('ion-modal').getByRole('button', { name: action }).click();
  };
  await actOn(/dimwit/, 'Edit');
  await screen(page).getByRole('textbox', { name: 'Message' }).fill('nitwit');
  await tap(page, 'Submit');
  await actOn(/nitwit/, 'Delete');
  // The removal has to show in the list before the page is checked for accessibility, so that the
  // check sees the final state.
  await screen(page).getByText('nitwit').waitFor({ state: 'detached' });
  await idle(page);
  await expectAccessible(page);
  await tap(page, 'Cancel');
  await page.locator('app-chat-content-blacklist').waitFor({ state: 'detached' });
});
