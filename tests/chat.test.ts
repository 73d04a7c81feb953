/*
 * Plays the store chat through one or more browser pages against a test portal, from unread counts
 * to moderation and dictation. Messages enter in two ways: typed into a page with the steps of
 * chat-steps, or said by the portal itself through app.portal.chat.say, which needs no second
 * browser. Connection trouble is staged by going offline, by hanging up, by a socket that swallows
 * packets, or by ending sessions. Since changes travel between pages, the tests wait for a visible
 * result before the step that depends on it.
 */
import type { Page } from 'playwright-core';
import { describe, expect, it } from 'vitest';
import type {} from '@app/device/simulated/simulated-phone';
import { expectAccessible } from './accessibility';
import { useApp } from './app';
import {
  act,
  attach,
  channel,
  composer,
  hold,
  message,
  breakableSocket,
  openChannelList,
  openRoom,
  say,
} from './chat-steps';
import { screen, see, tap } from './screen-steps';
import { readAlert, seeHome } from './steps';

/**
 * The portal addresses a channel by number, while the pages find it by name: STORE is listed as
 * "Maple Street", the other two as "Bakery" and "Front end".
 */
const STORE = 118;
const BAKERY = 11805;
const FRONT_END = 11806;
const PHOTO = 'portal/data/documents/cooler.jpg';

const texts = (page: Page) => page.locator('app-message-row .text').allTextContents();
const scroller = (page: Page) => page.getByRole('log');

/** Half a second of video, recorded in the page. */
async function recordVideo(page: Page): Promise<Buffer> {
  // The bytes come back as a plain array of numbers, because a Blob cannot cross from the page to
  // the test.
  const bytes = await page.evaluate(async () => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 960, height: 540 });
    const pen = canvas.getContext('2d');
    const recorder = new MediaRecorder(canvas.captureStream());
    // A captured canvas yields frames only while it is painted, so random widths keep changing the
    // picture until the recording is over.
    const painting = setInterval(() => pen?.fillRect(0, 0, Math.random() * 960, 540), 30);
    // Without a time slice the recorder delivers its data once, after stop, so a single event
    // holds the whole video.
    const recorded = new Promise<BlobEvent>((resolve) => (recorder.ondataavailable = resolve));
    // The half second counts from the real start of the recording and not from the call to start.
    recorder.onstart = () => setTimeout(() => recorder.stop(), 500);
    recorder.start();
    const { data } = await recorded;
    clearInterval(painting);
    return [...new Uint8Array(await data.arrayBuffer())];
  });
  return Buffer.from(bytes);
}

describe('the store chat', () => {
  const app = useApp();
  const inRoom = async (user: string, name: string) => {
    const page = await app.openAs(user);
    await openRoom(page, name);
    return page;
  };

  it('counts what is unread, live, and forgets it once it is read', async () => {
    const page = await app.openAs('maya.ortiz');
    await page.locator('app-widget-sollant-store-talk').getByRole('heading').click();
    const store = channel(page, 'Maple Street');
    // Two messages are unread at the outset, and the one said below makes three.
    await store.getByText('2', { exact: true }).waitFor();
    await expectAccessible(page);
    app.portal.chat.say('ana.ruiz', STORE, 'Lane 5, please');
    await store.getByText('Ruiz, Ana: Lane 5, please').waitFor();
    await store.getByText('3', { exact: true }).waitFor();

    await page.getByRole('switch', { name: /Maple Street/, checked: true }).click();
    // The state is part of the locator, so this wait ends only when the switch has really turned
    // off.
    await page.getByRole('switch', { name: /Maple Street/, checked: false }).waitFor();
    await store.click();
    await message(page, 'Lane 5').waitFor();
    await tap(page, 'Back');
    await see(page, 'unread messages');
    // A channel without unread messages has no badge at all, not one with a zero.
    await expect.poll(() => store.locator('.count').count()).toBe(0);
  });

  it('carries text, photo, reply, reaction, edit and delete between two devices', async () => {
    const [maya, grace] = await Promise.all([
      inRoom('maya.ortiz', 'Dairy & Frozen'),
      inRoom('grace.lindt', 'Dairy & Frozen'),
    ]);
    await attach(maya, 'Gallery', PHOTO);
    // Tags have to show up as typed, while the address, with its ampersand, has to become a link.
    await say(maya, '<b>Plan</b>: https://example.com/?a=1&b=2');
    await message(grace, '<b>Plan</b>').getByRole('link').waitFor();
    await grace.locator('app-message-row img[src*="/uploads/"]').waitFor();
    // The sender's own row must also end up with the uploaded picture, and without a progress bar.
    await maya.locator('app-message-row img[src*="/uploads/"]').waitFor();
    await expect.poll(() => maya.getByRole('progressbar').count()).toBe(0);

    await act(message(grace, 'Plan'), 'Reply');
    await say(grace, 'Looks good');
    await act(message(maya, 'Looks good'), 'Love');
    await message(grace, 'Looks good').getByRole('img', { name: 'Love' }).waitFor();
    await expectAccessible(grace);

    await act(message(maya, 'Plan'), 'Edit');
    // The old text has to be in the composer before new text is typed, or it could arrive late and
    // overwrite it.
    await expect
      .poll(() => composer(maya).inputValue())
      .toBe('<b>Plan</b>: https://example.com/?a=1&b=2');
    await say(maya, 'New plan');
    // Grace's reply quotes Maya's message, and the quote has to follow that message through the
    // edit and the deletion.
    const quote = message(grace, 'Looks good').locator('app-message-quote');
    await quote.getByText('New plan').waitFor();

    await act(message(maya, 'New plan'), 'Delete');
    await quote.getByText('This message was deleted.').waitFor();
    // "Undo" brings back the edited text, not the first one.
    await tap(maya, 'Undo');
    await message(grace, 'New plan').waitFor();

    await message(maya, 'Looks good')
      .getByRole('button', { name: /^Reactions/ })
      .click();
    // Maya takes her own reaction away from the list of reactions, and it has to vanish on the
    // other device too.
    await maya.getByRole('button', { name: /Tap to remove/ }).click();
    await grace.getByRole('img', { name: 'Love' }).waitFor({ state: 'detached' });
  });

  it('keeps the draft while the socket is down, and misses and doubles nothing', async () => {
    const page = await inRoom('maya.ortiz', 'Maple Street');
    await page.context().setOffline(true);
    app.portal.hangUp();
    // Said while the page is cut off, so the page can learn of these lines only after it is back.
    for (const line of ['Gap 1', 'Gap 2']) app.portal.chat.say('ana.ruiz', STORE, line);
    await say(page, 'Gap 3');
    await page.getByText('Cannot connect to Vudad Adir server!').waitFor();
    await page.context().setOffline(false);
    await message(page, 'Gap 2').waitFor();
    // Enter adds a line break here and sends nothing; the value also shows that the draft has
    // outlived the lost connection.
    await composer(page).press('Enter');
    await expect.poll(() => composer(page).inputValue()).toBe('Gap 3\n');
    await tap(page, 'Send');
    await message(page, 'Gap 3').waitFor();
    // The exact list catches a line that is missing, doubled or out of order, and shows that the
    // line break was not sent along.
    expect((await texts(page)).filter((text) => text.startsWith('Gap'))).toEqual([
      'Gap 1',
      'Gap 2',
      'Gap 3',
    ]);
  });

  it('shows as not sent what went out into a dead connection, and sends it on request', async () => {
    // The login is remembered because the reload below has to lead home without a new one.
    const page = await app.openAs('priya.nair', { remember: true });
    const socket = await breakableSocket(page);
    // The socket of the first load is not routed, so the page has to be loaded again.
    await page.reload();
    await seeHome(page);
    await openRoom(page, 'Bakery');
    // Cutting the routed socket stops only what travels through it, so the page must have moved to
    // it first.
    await expect.poll(() => socket.isUpgraded).toBe(true);
    // Nothing can be sent until the room is entered, which a received message shows.
    app.portal.chat.say('grace.lindt', BAKERY, 'Rolls are up');
    await message(page, 'Rolls are up').waitFor();
    await say(page, 'Oven 1 is free');
    await message(page, 'Oven 1').getByRole('img', { name: 'Sent' }).waitFor();
    // From here on two things get lost, a new message and an edit of an old one; the text filled
    // in after them is only a draft.
    socket.isDead = true;
    await say(page, 'Oven 2 is free');
    await act(message(page, 'Oven 1'), 'Edit');
    await say(page, 'Oven 1 is hot');
    await composer(page).fill('And the rolls');
    await tap(page, 'Back');
    // Both flags are cleared before the hang-up, so that isUpgraded can tell of the next
    // connection and not of the last.
    Object.assign(socket, { isDead: false, isUpgraded: false });
    app.portal.hangUp();
    await channel(page, 'Bakery').click();

    const text = message(page, 'Oven 2 is free');
    const edit = message(page, 'Oven 1 is hot');
    // Both rows have to own up to the loss; the longer limit leaves time for the page to connect
    // again.
    for (const row of [text, edit]) await row.getByText('Not sent').waitFor({ timeout: 15_000 });
    await expectAccessible(page);
    // The draft was not sent, so it must wait in the composer after leaving the room and coming
    // back.
    expect(await composer(page).inputValue()).toBe('And the rolls');
    // The history can show what is missing before the socket is back.
    await expect.poll(() => socket.isUpgraded, { timeout: 15_000 }).toBe(true);
    await text.getByRole('button', { name: 'Try Again' }).click();
    await text.getByRole('img', { name: 'Sent' }).waitFor();
    // Deleting the failed edit drops only the change: the message itself stays and reads "Oven 1
    // is free" again.
    await edit.getByRole('button', { name: 'Delete' }).click();
    // The first entry was in the room before the test; the filter picks it up because it starts
    // with the same word.
    await expect
      .poll(async () => (await texts(page)).filter((text) => text.startsWith('Oven')))
      .toEqual([expect.stringMatching(/^Oven 2 runs/), 'Oven 1 is free', 'Oven 2 is free']);
  });

  it('goes on after a new login, and shows as not sent what came after the old session', async () => {
    const page = await inRoom('maya.ortiz', 'Dairy & Frozen');
    // The page does not know yet that its session is over, so the message below goes out under the
    // old one.
    app.portal.sessions.endAll();
    await say(page, 'The seal is torn');
    await tap(page, 'Back');
    // Leaving the room brings up the login, which has to be answered before the chat can go on.
    const question = page.locator('ion-alert');
    await question.getByRole('textbox').fill('store');
    // The wait is set up before the login, because the new socket may open at once.
    const reconnected = page.waitForEvent('websocket');
    await question.getByRole('button', { name: 'Login' }).click();
    await reconnected;
    await question.waitFor({ state: 'detached' });
    await channel(page, 'Dairy & Frozen').click();
    const lost = message(page, 'The seal is torn');
    await lost.getByText('Not sent').waitFor();
    await lost.getByRole('button', { name: 'Try Again' }).click();
    await lost.getByRole('img', { name: 'Sent' }).waitFor();
  });

  it('goes on after a login that asks for nothing', async () => {
    const page = await app.openAs('maya.ortiz', { remember: true });
    await openRoom(page, 'Dairy & Frozen');
    // With a remembered login the page can renew an expired session by itself, so no question is
    // answered here.
    app.portal.sessions.expireAll();
    const reconnected = page.waitForEvent('websocket');
    await tap(page, 'Back');
    await reconnected;
    await channel(page, 'Dairy & Frozen').click();
    await say(page, 'The door is open');
    await message(page, 'The door is open').getByRole('img', { name: 'Sent' }).waitFor();
  });

  it('takes back an edit that the portal refuses, and sends no blocked word', async () => {
    const page = await app.openAs('sam.okafor');
    // Waited for from before the room opens, because the page can hold back a blocked word only
    // once it has the list.
    const blockedWords = page.waitForResponse('**/getChatContentBlacklist');
    await openRoom(page, 'Meat');
    await blockedWords;
    await say(page, 'No slackers here');
    await page.getByText('it contains a word that is not allowed').waitFor();
    // The refused text returns to the composer, so that it can be changed and not typed again.
    await expect.poll(() => composer(page).inputValue()).toBe('No slackers here');
    await act(message(page, 'Ground chuck'), 'Edit');
    // Five characters 900 times make 4500, which is over the limit of 4000.
    await say(page, 'long '.repeat(900));
    await readAlert(page, 'at most 4000 characters');
    // A single row with its old text proves both points: the blocked message was not added and the
    // refused edit was taken back.
    await expect.poll(() => texts(page)).toEqual([expect.stringContaining('Ground chuck')]);
    await expect.poll(() => composer(page).inputValue()).toContain('long long');
  });

  it('uploads videos side by side, and drops the row of one that fails', async () => {
    const page = await inRoom('priya.nair', 'Bakery');
    const buffer = await recordVideo(page);
    // Both files hold the same bytes, so it is the name and type that decide which one is refused.
    await attach(page, 'Video', [
      { name: 'oven.avi', mimeType: 'video/avi', buffer },
      { name: 'oven.webm', mimeType: 'video/webm', buffer },
    ]);
    // The second button appears when both videos are ready to be sent.
    await page.getByRole('button', { name: 'Remove video' }).nth(1).waitFor();
    await tap(page, 'Send');
    await page.getByText('Only MP4, MOV and WebM videos can be sent.').waitFor();
    // The accepted video has to get a JPEG still as its poster.
    await page.locator('video[src$="video.webm"][poster^="data:image/jpeg"]').waitFor();
    // The row of the refused file has to go, which leaves one.
    await expect.poll(() => page.locator('app-message-media').count()).toBe(1);
  });

  it('keeps the place of a reader who scrolls back while messages come', async () => {
    // Seventy lines push the older messages out of what the room loads at first.
    for (let n = 1; n <= 70; n++) app.portal.chat.say('ana.ruiz', FRONT_END, `Line ${n}.`);
    const page = await inRoom('ana.ruiz', 'Front end');
    await expect
      .poll(
        async () => {
          // Each poll scrolls up by another 1500 pixels until the old message has been loaded, and
          // it must be there once, not twice.
          await scroller(page).evaluate((area) => (area.scrollTop -= 1500));
          return message(page, 'learn to count').count();
        },
        { timeout: 15_000 },
      )
      .toBe(1);
    const row = message(page, 'Line 5.');
    await row.scrollIntoViewIfNeeded();
    const before = await row.boundingBox();
    app.portal.chat.say('grace.lindt', FRONT_END, 'Meanwhile');
    // The count shows that the message has arrived, so the position is not compared too early.
    await page.getByRole('button', { name: 'To the newest message, 1' }).waitFor();
    // A precision of -0.5 allows a shift of about 1.6 pixels, half of ten to the power of 0.5,
    // which leaves room for rounding.
    expect((await row.boundingBox())?.y).toBeCloseTo(before?.y ?? 0, -0.5);
    await tap(page, /^To the newest message/);
    await message(page, 'Meanwhile').waitFor();
  });

  it('lets a manager find flagged messages and remove one with a reason', async () => {
    // The fillers bury the message flagged from the start, so that the jump to it has to reach
    // beyond the newest ones.
    for (let n = 1; n <= 70; n++) app.portal.chat.say('ana.ruiz', FRONT_END, `Filler ${n}.`);
    app.portal.chat.say('priya.nair', STORE, 'Call her at 555 0100');
    const maya = await inRoom('maya.ortiz', 'Maple Street');
    await act(message(maya, '555 0100'), 'Flag');
    await maya.getByRole('img', { name: 'Flagged' }).waitFor();

    const grace = await app.openAs('grace.lindt');
    await openChannelList(grace);
    await screen(grace)
      .getByRole('button', { name: /Channel Filter/ })
      .click();
    await grace.locator('ion-modal').getByText('Flagged Only').click();
    await grace.getByRole('button', { name: 'OK' }).click();
    // Two channels remain: "Front end" with its older flag, and "Maple Street" with the one that
    // Maya has just set.
    await expect.poll(() => grace.locator('app-channel-list button.row').count()).toBe(2);
    await channel(grace, 'Front end').click();
    await tap(grace, 'Previous flagged message');
    // The jump loads the surroundings of the old message and leaves a gap, whose size is shown.
    await see(grace, /\d+ more messages/);
    await act(message(grace, 'learn to count'), 'Unflag');
    // That was the only flag in the room, so the bar goes with it.
    await grace.locator('app-flagged-bar').waitFor({ state: 'detached' });

    await tap(grace, 'Back');
    await channel(grace, 'Maple Street').click();
    // Uses hold and not act, because the open sheet is checked for accessibility before a button
    // is pressed.
    const actions = await hold(message(grace, '555 0100'));
    await expectAccessible(grace);
    await actions.getByRole('button', { name: 'Delete' }).click();
    // The chosen reasons and the free text are joined in this order in the notice to the author.
    await grace.getByLabel('Personal or customer data').check();
    await grace.getByLabel('Other').check();
    await grace.getByLabel('Enter reason').fill('A phone number');
    await expectAccessible(grace);
    await grace.getByRole('button', { name: 'OK' }).click();
    await see(maya, 'This message was deleted.');

    // Priya wrote the message, so the notice has to be in her own channel.
    const priya = await inRoom('priya.nair', 'Notices');
    await see(priya, /was removed. Reason: Personal or customer data; Other; A phone number/);
  });

  it('asks before an edit replaces what a manager has removed from the message meanwhile', async () => {
    const [maya, grace] = await Promise.all([
      inRoom('maya.ortiz', 'Dairy & Frozen'),
      inRoom('grace.lindt', 'Dairy & Frozen'),
    ]);
    await say(maya, 'Ask Bob, 555 0100');
    // The message must have reached the portal before either of them can edit it.
    await message(maya, 'Ask Bob').getByRole('img', { name: 'Sent' }).waitFor();
    await act(message(maya, 'Ask Bob'), 'Edit');
    // Maya's edit starts from the text with the number, and Grace changes the message while it is
    // open.
    await composer(maya).fill('Please ask Bob, 555 0100');
    await act(message(grace, 'Ask Bob'), 'Edit');
    await say(grace, 'Ask Bob');
    // A manager who edits a message of someone else is asked for a reason, as with a deletion.
    await grace.getByLabel('Personal or customer data').check();
    await grace.getByRole('button', { name: 'OK' }).click();
    // The anchors are needed because the old text, "Ask Bob, 555 0100", also contains "Ask Bob".
    await message(maya, /^Ask Bob$/).waitFor();

    // Tries to send the open edit and answers the question about the other version, which must
    // come up at each attempt.
    const answer = async (button: string) => {
      await tap(maya, 'Send');
      const question = maya.locator('ion-alert', { hasText: 'Theirs: Ask Bob' });
      await question.getByRole('button', { name: button }).click();
      await question.waitFor({ state: 'detached' });
    };
    // "Cancel" keeps both the text and the edit, so the next attempt asks again; "Keep theirs"
    // gives the edit up and empties the composer.
    await answer('Cancel');
    expect(await composer(maya).inputValue()).toBe('Please ask Bob, 555 0100');
    await answer('Keep theirs');
    await expect.poll(() => composer(maya).inputValue()).toBe('');
    // A new edit starts from Grace's text, so it goes through without a question.
    await act(message(maya, /^Ask Bob$/), 'Edit');
    await say(maya, 'Ask Bob today');
    await message(grace, 'Ask Bob today').waitFor();
  });

  it('offers emojis from its own files, without the blocked ones', async () => {
    const page = await inRoom('maya.ortiz', 'Dairy & Frozen');
    const hosts = new Set<string>();
    // Collected only from here on, so the hosts are those asked while the picker is opened and
    // used.
    page.on('request', (request) => hosts.add(new URL(request.url()).host));
    // The test machine may have no emoji font, and the picker then offers nothing.
    await page.evaluate(() => {
      // Gives the same opaque pixel for each read, so an emoji looks drawn with or without a font;
      // it must be in place before the picker opens.
      CanvasRenderingContext2D.prototype.getImageData = () =>
        new ImageData(new Uint8ClampedArray([9, 9, 9, 255]), 1);
    });
    await tap(page, 'Emojis');
    await page.getByRole('combobox', { name: 'Search' }).fill('beer');
    await page.getByRole('option', { name: /clinking beer mugs/ }).click();
    await expect.poll(() => composer(page).inputValue()).toBe('🍻');
    // The same search would also find the single mug, which is blocked.
    await expect.poll(() => page.getByRole('option', { name: /^🍺/ }).count()).toBe(0);
    expect([...hosts]).toEqual([new URL(app.portal.url).host]);
  });
});

describe('the store chat on a phone', () => {
  const app = useApp({ device: 'ios' });

  it('adds what is dictated to the text, and sends nothing by itself', async () => {
    const page = await app.openAs('sam.okafor');
    await openRoom(page, 'Meat');
    await composer(page).fill('Grinder');
    await tap(page, 'Dictate');
    await see(page, 'Listening... Please speak');
    // The simulated phone hears these words as if they were spoken, and a space is put between
    // them and the typed text.
    await page.evaluate(() => window.kerovaDevice?.speech.say('is clean'));
    await expect
      .poll(() => composer(page).inputValue(), { timeout: 10_000 })
      .toBe('Grinder is clean');

    await tap(page, 'Dictate');
    // Typing during dictation must survive "Cancel", which drops only what was heard.
    await composer(page).fill('Typed meanwhile');
    await tap(page, 'Cancel');
    await expect.poll(() => composer(page).inputValue()).toBe('Typed meanwhile');
    // The room starts with one message, so a second row would mean that something was sent.
    await expect.poll(() => texts(page)).toHaveLength(1);
  });

  it('listens again right after "Done"', async () => {
    const page = await app.openAs('sam.okafor');
    await openRoom(page, 'Meat');
    // While the phone is missing this gives undefined, and the poll goes on until it is true.
    const isListening = () => page.evaluate(() => window.kerovaDevice?.speech.isListening);
    // The second round starts directly after "Done", with no pause for the first to wind down.
    for (const words of ['Grinder', 'is clean']) {
      await tap(page, 'Dictate');
      await expect.poll(isListening).toBe(true);
      // The words go in as an argument, because the function runs in the page and cannot see the
      // variables of the test.
      await page.evaluate((text) => window.kerovaDevice?.speech.say(text), words);
      await tap(page, 'Done');
    }
    await expect.poll(() => composer(page).inputValue()).toBe('Grinder is clean');
  });
});
