/*
 * Runs the chat room together with its pending messages and its draft against a small simulated
 * portal. The history array is what the portal holds: tests change it, load again and compare the
 * list with it. Pages are cut from that array, and the requested positions are recorded. Before
 * each test the newest page, ids 31 to 40, is already loaded. The signed-in user and the socket
 * live in the global appState, so they are reset after use.
 */
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute } from '@angular/router';
import { provideTranslateService } from '@ngx-translate/core';
import { appState } from '@app/common/app-state';
import { type ChatMessage, idOf } from '@app/domain/chat/chat-message';
import type { UserInfo } from '@app/domain/session/user-info';
import { ChatService } from '@app/providers/chat/chat.service';
import { ChatDraft } from '@app/providers/chat/chat-drafts';
import { Pages } from '@app/providers/navigation/pages';
import { UiTool } from '@app/providers/ui/ui-tool';
import { ChatRoom } from './chat-room';
import { PendingMessages } from './pending-messages';
import { VideoPosters } from './video-posters';

const PAGE = 10;
/**
 * The default author, 8, is a colleague, since the signed-in user is 7. Tests pass associateId 7
 * for the user's own messages.
 */
const message = (chatHistoryId: number, fields: object = {}) =>
  ({ chatHistoryId, messageType: '1', associateId: 8, content: 'x', ...fields }) as ChatMessage;
/**
 * Includes both ends: range(5, 7) gives 5, 6 and 7.
 */
const range = (from: number, to: number) =>
  Array.from({ length: to - from + 1 }, (_, i) => from + i);

let room: ChatRoom;
let draft: ChatDraft;
let pending: PendingMessages;
let history: ChatMessage[];
let asked: number[];
const ids = () => room.msgList().map(idOf);

beforeEach(async () => {
  appState.userInfo = { credential: { associateId: 7, focusId: 1 } } as UserInfo;
  const parameters = { channelData: { channelId: 12 } };
  TestBed.configureTestingModule({
    providers: [
      ...[ChatRoom, ChatDraft, PendingMessages, VideoPosters, provideTranslateService()],
      { provide: ActivatedRoute, useValue: { snapshot: { paramMap: new Map() } } },
      { provide: Pages, useValue: { pageOf: () => ({ parameters }) } },
      { provide: UiTool, useValue: { showLoading: vi.fn(), showError: vi.fn() } },
    ],
  });
  history = range(1, 40).map((id) => message(id));
  asked = [];
  const chat = TestBed.inject(ChatService);
  vi.spyOn(chat, 'send').mockReturnValue(true);
  // A negative paramLong2 asks for the newest page, any other value for the page just before that
  // id. With 40 messages, 31 gives 21 to 30, and 1 gives an empty page.
  vi.spyOn(chat, 'pullChatHistory').mockImplementation(async ({ paramLong2 }) => {
    const before = Number(paramLong2);
    asked.push(before);
    return { historyList: history.filter((one) => before < 0 || idOf(one) < before).slice(-PAGE) };
  });
  // Returns only the flagged message and the number of messages strictly between it and the next
  // held one: for 5 and 31 that is 25.
  vi.spyOn(chat, 'pullOldFlagHistorys').mockImplementation(async ({ paramLong2, paramLong3 }) => ({
    oldFlagHistoryList: [message(Number(paramLong2))],
    midNumber: Number(paramLong3) - Number(paramLong2) - 1,
  }));
  room = TestBed.inject(ChatRoom);
  draft = TestBed.inject(ChatDraft);
  pending = TestBed.inject(PendingMessages);
  await room.loadHistory();
  // Runs the effects that wait for the loaded history before a test begins.
  TestBed.tick();
});
afterEach(() => (appState.userInfo = null));

it('pages back one request at a time to the first message, past a pending photo', async () => {
  pending.sendPhoto('data:image/jpeg;base64,AAA');
  // The second call of each pair finds the load running and returns, so each position is asked for
  // once.
  while (room.hasOlder()) await Promise.all([room.loadOlder(), room.loadOlder()]);
  TestBed.tick();
  // The -1 comes from the setup. The empty answer before id 1 is what marks the first message and
  // ends the loop.
  expect(asked).toEqual([-1, 31, 21, 11, 1]);
  expect([ids(), pending.shown().length]).toEqual([range(1, 40), 1]);
});

it("takes a photo's echo from the history after a gap, and never a colleague's photo", async () => {
  // Supplies decode only where the test's DOM lacks it.
  HTMLImageElement.prototype.decode ??= () => Promise.resolve();
  pending.sendPhoto('data:image/jpeg;base64,AAA');
  // Pairs of an author and the number of photos still pending afterwards: the colleague's photo
  // leaves the pending one, the user's own replaces it.
  for (const [associateId, count] of [
    [8, 1],
    [7, 0],
  ]) {
    history.push(message(history.length + 1, { associateId, contentType: 1 }));
    await room.loadHistory();
    TestBed.tick();
    expect(pending.shown()).toHaveLength(count);
  }
});

it('leaves a gap where a jump to a flagged message skips others, and fills it page by page', async () => {
  await room.loadFlagged(5);
  await room.loadFlagged(18);
  await room.loadFlagged(35);
  // The jump to 5 leaves 25 missing before 31. The jump to 18 splits them into 6 to 17 and 19 to
  // 30, 12 each. Message 35 is already held and changes nothing.
  expect(Object.fromEntries(room.gaps())).toEqual({ 18: 12, 31: 12 });
  // Goes from the newest gap down. The page before 31 leaves 2 missing before 21, the next one
  // crosses 18 and leaves 5 before 11, and the last closes the rest.
  while (room.gaps().size) await room.loadGap(Math.max(...room.gaps().keys()));
  // The last page also brings messages 1 to 4, which the slice leaves out.
  expect(ids().slice(-36)).toEqual(range(5, 40));
});

it('forgets the gaps before messages that a long absence has dropped', async () => {
  await room.loadFlagged(5);
  // Twenty new messages are more than a page, so the newest page, 51 to 60, does not touch the
  // held part that ends at 40.
  history.push(...range(41, 60).map((id) => message(id)));
  await room.loadHistory();
  while (room.hasOlder()) await room.loadOlder();
  expect([ids(), room.gaps().size]).toEqual([range(1, 60), 0]);
});

it('hears after a gap what became of older messages', async () => {
  await room.loadOlder();
  // Index 24 holds id 25. This has to come before the splice, which removes id 23 and shifts the
  // later indexes.
  history[24] = message(25, { content: '', deleted: true });
  history.splice(22, 1);
  const kept = room.msgList()[0];
  await room.loadHistory();
  // Older messages are refreshed in the background after loadHistory has returned, hence the wait.
  // Message 25 is at index 3 only once 23 is gone: 21, 22, 24, 25.
  await vi.waitFor(() => expect(room.msgList()[3]).toMatchObject({ deleted: true }));
  expect(ids()).toEqual([21, 22, ...range(24, 40)]);
  // An unchanged message must remain the same object, not just an equal one.
  expect(room.msgList()[0]).toBe(kept);
});

describe('what the user sends', () => {
  // A fake socket with nothing but an id. A different id stands for a new connection.
  const connect = (id: string) => (appState.socket = { id } as typeof appState.socket);
  const photos = ['data:image/jpeg;base64,AAA', 'data:image/jpeg;base64,BBB'];
  const shown = () => pending.shown().map(({ content, status }) => [content, status]);
  /** Simulates a reconnect, which reloads the history. */
  const reconnect = async () => {
    connect('second');
    await room.loadHistory();
    TestBed.tick();
  };

  beforeEach(() => connect('first'));
  afterEach(() => (appState.socket = null));

  it('comes back when the portal refuses it; a text only into an empty composer', () => {
    for (const photo of photos) pending.sendPhoto(photo);
    room.answers.next({ content: 'Too large' });
    // The refusal applies to the first of the two photos, which returns to the draft while the
    // second keeps waiting.
    expect([draft.photos(), shown()]).toEqual([[photos[0]], [[photos[1], 'pending']]]);
    pending.discard(idOf(pending.shown()[0]));

    pending.sendText('a &lt; b');
    room.answers.next({ content: 'Too long' });
    // The text was sent in escaped form and must come back as the user typed it.
    expect([draft.text(), shown()]).toEqual(['a < b', []]);
    pending.sendText('Next');
    room.answers.next({ content: 'Too long' });
    // The composer still holds the first refused text, so the second stays in the list as failed
    // instead of overwriting it.
    expect([draft.text(), shown()]).toEqual(['a < b', [['Next', 'failed']]]);
  });

  it('is not sent where the history lacks it after a new connection, however long the gap', async () => {
    for (const text of ['Arrived', 'Lost', 'Lost']) pending.sendText(text);
    history.push(message(41, { associateId: 7, content: 'Arrived' }));
    history.push(...range(42, 70).map((id) => message(id)));
    await room.loadHistory();
    // On the same connection nothing is judged yet, although the newest page, 61 to 70, contains
    // none of the three.
    expect(shown()).toEqual([
      ['Arrived', 'pending'],
      ['Lost', 'pending'],
      ['Lost', 'pending'],
    ]);
    await reconnect();
    const lost = [
      ['Lost', 'failed'],
      ['Lost', 'failed'],
    ];
    // After the new connection the search has to go back past that page to find message 41. Only
    // then does "Arrived" disappear and both equal texts count as lost.
    await vi.waitFor(() => expect(shown()).toEqual(lost));
    // A double tap.
    for (let tap = 0; tap < 2; tap++) pending.retry(idOf(pending.shown()[0]));
    expect(shown()).toEqual([['Lost', 'pending'], lost[1]]);
    // Three first sends and one retry: the second tap sends nothing.
    expect(TestBed.inject(ChatService).send).toHaveBeenCalledTimes(4);
  });

  it('goes out from another page once the conversation is there, and is not sent until then', async () => {
    const shared = { contentType: 1, content: 'https://files/door.jpg' };
    Object.assign(room, { shared });
    // A further instance is built because the one from the setup was created before the room had
    // anything shared.
    TestBed.runInInjectionContext(() => new PendingMessages());
    expect(shown()).toEqual([[shared.content, 'failed']]);
    await room.loadHistory();
    // The second load checks that the shared message does not go out again.
    await room.loadHistory();
    expect(shown()).toEqual([[shared.content, 'pending']]);
    expect(TestBed.inject(ChatService).send).toHaveBeenCalledExactlyOnceWith(12, shared);
  });

  it('shows a correction in its message, and as not sent once the portal has kept the old text', async () => {
    history[2] = message(3, { associateId: 7, content: 'Old' });
    // Message 40 is in the loaded page, while 3 is far older than the list.
    for (const id of [3, 40]) {
      const held = message(id, { associateId: 7, content: 'Old' });
      pending.sendCorrection(held, { ...held, content: `New ${id}` });
      expect(pending.withCorrection(held)).toMatchObject({ content: `New ${id}` });
    }
    // A correction appears within its own message and adds no row to the pending ones.
    expect(shown()).toEqual([]);
    // The portal now has the new text of 40 but still the old one of 3, so only the correction of
    // 3 is reported as failed.
    history[39] = message(40, { associateId: 7, content: 'New 40' });
    await reconnect();
    await vi.waitFor(() => expect(shown()).toEqual([['New 3', 'failed']]));
  });
});

it('keeps what was begun in the composer under an edit or a reply', () => {
  draft.type('Half');
  draft.edit(message(5, { content: 'Five' }));
  draft.type('Five!');
  draft.replyTo(message(6));
  // The reply sets the edit aside and brings back the text from before it.
  expect([draft.text(), idOf(draft.quote())]).toEqual(['Half', 6]);
  draft.finish();
  // Finishing the reply uses up "Half" and returns to the edit with its changed text. Finishing
  // that too leaves an empty composer.
  expect([draft.text(), idOf(draft.edited())]).toEqual(['Five!', 5]);
  draft.finish();
  expect([draft.text(), draft.isUnsent()]).toEqual(['', false]);
});
