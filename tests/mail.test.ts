/*
 * Follows mails through the app and the portal behind it: writing, sending, answering, searching,
 * filtering, deleting and archiving. A mail starts either on the compose page or with postMail,
 * which puts it straight into the portal's store. Results are read from the screen, from the
 * requests that the portal recorded, or from the copies in its store. Where a test makes the
 * portal fail, the failure lasts until the returned function is called, so the place of that call
 * among the taps matters.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { copiesIn, mailCopies, postMail } from '../portal/areas/messages/mails';
import type { Person } from '../portal/store';
import type { ComposeMessageData } from '../src/domain/messages/compose';
import { expectAccessible } from './accessibility';
import { useApp } from './app';
import { reopen } from './perform-steps';
import { chooseInSheet, idle, screen, see, stayOnBack, tap } from './screen-steps';
import { readAlert } from './steps';

const app = useApp();
const PHOTO = 'portal/data/documents/cooler.jpg';
/**
 * A reply that carries a message instead of a result. The tests expect the app to show this text
 * in an alert.
 */
const REFUSAL = { reply: { message: 'Not today.' } };

const person = (login: string) => app.portal.store.person(login) as Person;
const field = (page: Page, name: RegExp) => screen(page).getByRole('textbox', { name });
/**
 * The text matches anywhere in a row and in any case, so a subject has to be distinct: "Pallet 3"
 * would also find "Pallet 31".
 */
const row = (page: Page, subject: string) => page.locator('app-mail-row', { hasText: subject });
/**
 * Ionic keeps earlier pages in the document and marks them as hidden, so the mere presence of an
 * element does not show that its page is in front.
 */
const shown = (page: Page, name: string) => page.locator(`${name}:not(.ion-page-hidden)`).waitFor();

/**
 * Opens the inbox from its card on the home and waits until the list is in front. It returns the
 * page it was given, so that it can be wrapped around the login.
 */
async function openInbox(page: Page): Promise<Page> {
  const card = page.locator('app-widget-sollant-messages .head');
  await card.waitFor();
  // Until then, a card can move away from under the tap.
  await expect.poll(() => page.locator('[aria-busy=true]').count()).toBe(0);
  await card.click();
  await shown(page, 'app-message-list');
  return page;
}

it('carries a mail with photos to a colleague, whose bell counts it, and her answer back', async () => {
  // Maya's page stays open on the home during the whole of Grace's work, so the bell has to count
  // the new mail without a reload.
  const maya = await app.openAs('maya.ortiz');
  const bell = maya.locator('app-widget-main app-common-header .count');
  const before = Number(await bell.textContent());

  const grace = await openInbox(await app.openAs('grace.lindt'));
  await tap(grace, 'Compose');
  await tap(grace, 'Send');
  await see(grace, 'Choose at least one recipient.');
  // Input that is typed while the search is running stays.
  await field(grace, /^To/).fill('ort');
  await field(grace, /^Subject/).fill('Seal of door 2');
  await tap(grace, /Ortiz, Maya/);
  await field(grace, /^To/).fill('herr');
  await tap(grace, /Herrera, Luis/);
  await chooseInSheet(grace, /^Distribution Lists$/, 'All department leads');
  await tap(grace, 'Remove All department leads');
  // With the subject cleared, the chosen recipients are the input that is left when going back is
  // tried.
  await field(grace, /^Subject/).clear();
  await stayOnBack(grace);
  await field(grace, /^Subject/).fill('Seal of door 2');
  await tap(grace, 'Contact List');
  await tap(grace, 'Contacts');
  // Ortiz and Herrera were chosen by search. Here Okafor joins and Herrera leaves, so the mail
  // goes to Ortiz and Okafor, which is what Maya's page shows later.
  await screen(grace)
    .getByRole('checkbox', { name: /Okafor/ })
    .check();
  await screen(grace)
    .getByRole('checkbox', { name: /Herrera/ })
    .uncheck();
  await expectAccessible(grace);
  await tap(grace, 'Confirm');
  await shown(grace, 'app-message-compose');
  await field(grace, /^Message/).fill('Please look at it.');
  // The wait has to begin before the tap, or the event could pass unnoticed. The same applies to
  // the other file chooser below.
  const chooser = grace.waitForEvent('filechooser');
  await tap(grace, 'Choose photos');
  await (await chooser).setFiles([PHOTO, PHOTO]);
  await see(grace, 'Attachment 2');
  await expectAccessible(grace);

  // The first attempt is refused, and the second is made without filling in anything again. It can
  // succeed only if the page has kept the whole mail.
  const mend = app.portal.fail('/mobileMessageServer/sendmessageUI15', REFUSAL);
  await tap(grace, 'Send');
  await readAlert(grace, 'Not today.');
  mend();
  await tap(grace, 'Send');
  await shown(grace, 'app-message-list');

  await expect.poll(() => bell.textContent()).toBe(String(before + 1));
  await maya.locator('app-widget-sollant-messages').getByText('Seal of door 2').click();
  await see(maya, 'To: Ortiz, Maya, Okafor, Sam');
  const photos = screen(maya).locator('app-attachment-list img');
  // An image element exists even when its file fails to load, so the natural width is checked. Two
  // photos were sent, hence two times true.
  const widths = () =>
    photos.evaluateAll((all: HTMLImageElement[]) => all.map((one) => one.naturalWidth > 0));
  await expect.poll(widths).toEqual([true, true]);
  await expectAccessible(maya);
  await tap(maya, 'Reply');
  await field(maya, /^Message/).pressSequentially('Done.');
  await stayOnBack(maya);
  await tap(maya, 'Send');
  await shown(maya, 'app-message-detail');

  // Grace's inbox is left for the home, whose card must show the answer. The answer also has to
  // quote her own text.
  await tap(grace, 'Back');
  await grace.locator('app-widget-sollant-messages').getByText('Re: Seal of door 2').click();
  await see(grace, 'Done.');
  await see(grace, 'Please look at it.');
});

it('is there again after the app was ended while it was sent, and says that it may have arrived', async () => {
  const path = '/mobileMessageServer/sendmessageUI15';
  const sent = () => app.requestsTo<ComposeMessageData>(path);
  const page = await openInbox(await app.openAs('henry.doyle', { remember: true }));
  await tap(page, 'Compose');
  await field(page, /^To/).fill('ort');
  await tap(page, /Ortiz, Maya/);
  await chooseInSheet(page, /Receiver Selector/, 'E-Mail');
  await field(page, /^To/).fill('a@one.example');
  await field(page, /^Subject/).fill('Door 3');
  await field(page, /^Message/).fill('Please look at it.');
  const chooser = page.waitForEvent('filechooser');
  await tap(page, 'Choose photos');
  await (await chooser).setFiles(PHOTO);
  await see(page, 'Attachment 1');
  // The failure holds the answer back, and the test goes on as soon as the portal has recorded the
  // request. The app is thus ended after sending but before it knows the outcome.
  const mend = app.portal.fail(path, { delay: 500, drop: true });
  await tap(page, 'Send');
  await expect.poll(() => sent().length).toBe(1);
  mend();

  const next = await openInbox(await reopen(app, page));
  await tap(next, 'Compose');
  await readAlert(next, 'it may have arrived');
  // The cursor is moved to the end first, so that the typed words follow the restored text.
  await field(next, /^Message/).press('End');
  await field(next, /^Message/).pressSequentially(' Thanks.');
  await tap(next, 'Send');
  await shown(next, 'app-message-list');
  // Recipients, address, subject and photo of the first request must come back unchanged in the
  // last one. The body is compared separately, because it has been extended in between.
  const [{ associateSelection, toExternalAddress, subject, base64ImageList }] = sent();
  const kept = { associateSelection, toExternalAddress, subject, base64ImageList };
  expect(sent().at(-1)).toMatchObject({ ...kept, body: 'Please look at it. Thanks.' });

  await tap(next, 'Compose');
  // Waits until the page is at rest, since a draft that is restored late would otherwise be
  // missed. After a successful send, nothing may be left of it.
  await idle(next);
  expect(await field(next, /^Subject/).inputValue()).toBe('');
});

it('answers the sender alone with Reply, and the other recipients too with Reply All', async () => {
  const [sender, ...to] = ['grace.lindt', 'sam.okafor', 'priya.nair'].map(person);
  postMail(app.portal.store, { sender, to, subject: 'Keys', body: 'Who has them?' });
  // Counts the answers in each inbox, in the order Grace, Sam, Priya.
  const answers = () =>
    [sender, ...to].map(
      (reader) =>
        copiesIn(app.portal.store, reader, 'inbox').filter(
          ({ mail }) => mail.subject === 'Re: Keys',
        ).length,
    );
  const page = await openInbox(await app.openAs('sam.okafor'));
  await row(page, 'Keys').getByText('Keys').click();
  const answerWith = async (button: string) => {
    await tap(page, button);
    await tap(page, 'Send');
    await shown(page, 'app-message-detail');
  };

  await answerWith('Reply All');
  // Reply All reaches Grace and Priya but not Sam, who writes it. Reply then adds one for Grace
  // alone, which gives 2, 0, 1.
  await expect.poll(answers).toEqual([1, 0, 1]);
  await answerWith('Reply');
  await expect.poll(answers).toEqual([2, 0, 1]);
});

it('takes mails off the list when a tap or a deletion shows that their sender has retracted them', async () => {
  const [sender, reader] = ['grace.lindt', 'sam.okafor'].map(person);
  for (const subject of ['Wrong list', 'Wrong plan'])
    postMail(app.portal.store, { sender, to: [reader], subject, body: 'Sorry.' });
  // Takes the reader's copy out of the inbox in the store, while the list on the screen still
  // shows it.
  const retract = (subject: string) => {
    for (const copy of copiesIn(app.portal.store, reader, 'inbox'))
      if (copy.mail.subject === subject) copy.box = null;
  };
  const page = await openInbox(await app.openAs('sam.okafor'));
  // The row has to be on the screen before the mail is retracted, or the list might be loaded
  // without it and there would be nothing to tap.
  await row(page, 'Wrong list').waitFor();
  retract('Wrong list');
  await row(page, 'Wrong list').getByText('Wrong list').click();
  await readAlert(page, 'This mail is no longer there.');
  await row(page, 'Wrong list').waitFor({ state: 'detached' });

  // The second mail goes the other way: it is not opened but selected and deleted, and must end in
  // the same alert.
  retract('Wrong plan');
  await tap(page, 'Select');
  await row(page, 'Wrong plan').getByText('Wrong plan').click();
  await tap(page, 'Delete (1)');
  await readAlert(page, 'This mail is no longer there.');
  await row(page, 'Wrong plan').waitFor({ state: 'detached' });
});

it('says why the card cannot open the inbox, and opens it once the portal is back', async () => {
  // Set before the login, so the very first tap on the card fails. The alert has to be closed
  // before the same card can be tapped again.
  const mend = app.portal.fail('/mobileMessageServer/enterMessageListUI15', { status: 500 });
  const page = await app.openAs('maya.ortiz');
  await page.locator('app-widget-sollant-messages .head').click();
  await page.locator('ion-alert').getByRole('button').click();
  mend();
  await openInbox(page);
});

it('sends contacts and addresses together, the typed ones trimmed', async () => {
  const page = await openInbox(await app.openAs('henry.doyle'));
  await row(page, 'Cooler 2 this week').getByText('Cooler 2').click();
  await tap(page, 'Forward');
  await field(page, /^To/).fill('leads');
  await tap(page, /All department leads/);
  await field(page, /^To/).fill('ortiz');
  await screen(page)
    .getByRole('button', { name: /Ortiz, Maya/ })
    .waitFor();
  await tap(page, 'Contact List');
  await screen(page).getByRole('searchbox').fill('ortiz');
  await tap(page, 'Add');
  await shown(page, 'app-message-compose');
  // Leaves a name in the contact field that was not picked from the list, then switches to
  // addresses. Sending has to stop at this leftover text, although there are enough other
  // recipients.
  await field(page, /^To/).fill('Herrera');
  await chooseInSheet(page, /Receiver Selector/, 'E-Mail');
  await tap(page, 'Email List');
  await screen(page)
    .getByRole('checkbox', { name: /24h-service/ })
    .check();
  await tap(page, 'Confirm');
  await shown(page, 'app-message-compose');
  await field(page, /^To/).fill('a@one.example, b@two.example,');
  await tap(page, 'Send');
  await see(page, 'Choose somebody from the list, or clear the field.');
  // This clears the leftover name and not the addresses, which still appear in the request below.
  await field(page, /^To/).clear();
  await tap(page, 'Send');
  await shown(page, 'app-message-detail');

  // The address picked from the list comes first, then the typed ones without the space between
  // them. The empty object stands for a second attachment with whatever content; a third would
  // fail the comparison.
  expect(app.requestsTo<ComposeMessageData>('/sendmessageUI15').at(-1)).toMatchObject({
    toExternalAddress: '24h-service@coldline.example,a@one.example,b@two.example,',
    associateSelection: [{ displayName: 'Ortiz, Maya' }, { distributionId: 1, selected: true }],
    originAttachmentsForForward: [{ attachmentName: 'cleaning-plan.pdf' }, {}],
  });
});

it('lets a script, a frame and a script link in a mail do nothing, also when it is quoted', async () => {
  // The script would set the variable when it runs, the image when "x" fails to load, and the link
  // when it is tapped. The frame sets nothing, so it is looked for in the document instead.
  const body = `<p>Hello</p><script>window.hacked = 1</script><img src="x" onerror="window.hacked = 1">
    <iframe src="https://elsewhere.example/"></iframe><a href="javascript:window.hacked = 1">Prize</a>`;
  const mail = { sender: person('noor.haddad'), to: [person('ana.ruiz')], subject: 'Look', body };
  postMail(app.portal.store, mail);
  const page = await openInbox(await app.openAs('ana.ruiz'));
  await row(page, 'Look').getByText('Look').click();
  await screen(page).locator('article').getByText('Prize').click();
  await tap(page, 'Reply');
  await field(page, /^Message/)
    .getByText('Prize')
    .waitFor();
  // Searches the whole document, which covers the quoted text on the reply page as well as the
  // mail.
  await expect.poll(() => page.locator('iframe, [onerror], [href^="javascript"]').count()).toBe(0);
  await tap(page, 'Send');
  await shown(page, 'app-message-detail');

  expect(await page.evaluate('window.hacked')).toBeUndefined();
  const [{ body: sent }] = app.requestsTo<ComposeMessageData>('/sendReplyMessage').slice(-1);
  // The greeting proves that the mail was quoted at all. Without it, an empty body would pass the
  // next check.
  expect(sent).toContain('Hello');
  expect(sent).not.toMatch(/script|iframe|onerror/);
});

it('searches a long inbox, deletes only what the search shows, and finds its way back to a mail', async () => {
  for (let number = 1; number <= 60; number++) {
    // Odd numbers become Pallet and even ones Order, 30 of each. The dot ends the number, so that
    // "Pallet 3." does not match "Pallet 31.".
    const subject = `${number % 2 ? 'Pallet' : 'Order'} ${number}.`;
    postMail(app.portal.store, {
      sender: person('grace.lindt'),
      to: [person('sam.okafor')],
      subject,
      body: '',
    });
  }
  const page = await openInbox(await app.openAs('sam.okafor'));
  const rows = page.locator('app-mail-row');
  await tap(page, 'Search mail');
  await screen(page).getByRole('searchbox').fill('pallet');
  await expect
    .poll(
      async () => {
        // Scrolling to the end makes the list load more. It is repeated with each poll, because
        // one scroll need not bring all 30 matches, and for the same reason the time limit is
        // longer.
        await screen(page)
          .locator('ion-content')
          .evaluate((content: HTMLIonContentElement) => content.scrollToBottom());
        return rows.count();
      },
      { timeout: 10_000 },
    )
    .toBe(30);
  await see(page, 'No more data for loading');

  await row(page, 'Pallet 3.').getByText('Pallet').click();
  await shown(page, 'app-message-detail');
  await tap(page, 'Back');
  await shown(page, 'app-message-list');
  // A row that is not in the document counts as infinitely far down, so the poll goes on until it
  // is back and near enough to the top. This mail was among the first posted, and it took
  // scrolling to reach it.
  const top = async () => (await row(page, 'Pallet 3.').boundingBox())?.y ?? Infinity;
  await expect.poll(top).toBeLessThan(680);

  await tap(page, 'Select');
  await tap(page, 'Select All');
  // The number on the button shows that Select All took the 30 matches and not the 60 posted
  // mails.
  await tap(page, 'Delete (30)');
  await see(page, 'Nothing found.');
  // A second tap on the same button ends the search, so the Order mails must show up again. The
  // folder of deleted mails then has to hold Pallet mails and no Order.
  await tap(page, 'Search mail');
  await row(page, 'Order 60.').waitFor();
  await screen(page).getByRole('radio', { name: 'More' }).check();
  await tap(page, 'Deleted');
  await row(page, 'Pallet 59.').waitFor();
  await expect.poll(() => row(page, 'Order').count()).toBe(0);
});

it('stars, filters and archives in the inbox, and keeps what the portal refuses as it was', async () => {
  const page = await openInbox(await app.openAs('priya.nair'));
  await expectAccessible(page);
  const star = row(page, 'Knife safety').getByRole('button', { name: 'Star' });
  const mend = app.portal.fail('*', REFUSAL);
  // Without waiting for the refusal, the check below could read the state from before the tap and
  // pass too early.
  const refused = page.waitForResponse('**/updateStarStatus');
  await star.click();
  await refused;
  await expect.poll(() => star.getAttribute('aria-pressed')).toBe('false');
  // This is a click because check() also demands that the radio button ends up checked, and here
  // the choice has to fall back to Inbox.
  await screen(page).getByRole('radio', { name: 'Sent' }).click();
  await readAlert(page, 'Not today.');
  await expect
    .poll(() => screen(page).getByRole('radio', { name: /Inbox/ }).isChecked())
    .toBe(true);
  mend();

  await chooseInSheet(page, /^Type/, 'Announcements');
  await row(page, 'Knife safety').waitFor({ state: 'detached' });
  await tap(page, 'Filter');
  await chooseInSheet(page, /^Type/, 'Store Mail');
  await tap(page, 'Apply');
  // The filter begins with the last seven days.
  await row(page, 'Knife safety').waitFor();
  // The row returns below once the filters are cleared, so it is the filter that hides it here.
  await expect.poll(() => row(page, 'Holiday schedule').count()).toBe(0);
  // The button has another name while a filter is in force, and this tap relies on it.
  await tap(page, 'Filter, active');
  await tap(page, 'Clear Filters');
  await tap(page, 'Apply');
  await row(page, 'Holiday schedule').waitFor();

  const line = row(page, 'Knife safety').locator('.line');
  // Swipes the row 140 pixels to the left, from 220 to 80, to bring out its Archive button.
  await line.hover({ position: { x: 220, y: 30 } });
  await page.mouse.down();
  await line.hover({ position: { x: 80, y: 30 } });
  await page.mouse.up();
  await tap(page, 'Archive');
  await idle(page);
  await row(page, 'Knife safety').waitFor({ state: 'detached' });
  await screen(page).getByRole('radio', { name: 'More' }).check();
  await tap(page, 'Archived');
  await row(page, 'Knife safety').waitFor();
});

it('brings the feedback on a news post to its author', async () => {
  const page = await app.openAs('maya.ortiz');
  await page.locator('app-widget-news').getByText('Citrus week').first().click();
  await tap(page, 'Feedback');
  await tap(page, 'Submit');
  await see(page, 'Content is required.');
  await field(page, /^Message/).fill('Where do the limes go?');
  await tap(page, 'Submit');
  await shown(page, 'app-news-detail');

  // Feedback travels as a mail, so the last copy in the store is the one just sent. The subject
  // must begin with the title of the post, by which the author can tell what it is about.
  const { mail } = app.portal.store.records(mailCopies).slice(-1)[0];
  expect(mail.subject).toMatch(/^Feedback: Citrus week/);
  expect(mail.body).toContain('Where do the limes go?');
});
