/*
 * Checks the rules of a chat room on plain objects: which actions a reader is offered, when a
 * flagged message is hidden, and which pending row an echo replaces. It also covers merging a page
 * of history and reusing blocks of messages. The builders below make the messages and the two
 * readers that the tables vary.
 */
import { type ChatMessage, idOf, withAdded } from './chat-message';
import { videoUpload } from './media';
import { messageBlocks } from './message-blocks';
import { actionsOn, flagCursor, isHidden, type Reader } from './moderation';
import { type PendingMessage, pendingRowOf } from './pending';

/**
 * Author 8 is not the reader, who is 7, so a message is another person's unless `fields` says
 * otherwise.
 */
const message = (chatHistoryId: number, fields: object = {}) =>
  ({ chatHistoryId, associateId: 8, ...fields }) as ChatMessage;
const messages = (ids: number[]) => ids.map((id) => message(id));
const associate: Reader = { associateId: 7, isAdmin: false, showFlag: true, flagThreshold: 2 };
const moderator: Reader = { ...associate, isAdmin: true };

// The id '7' as text still counts as the reader's own. `flagged` alone gives an associate no
// unflag, which takes their id in `flaggedAsscoiateIds`; for a moderator it is enough.
it.each([
  ['an own text', { associateId: '7' }, associate, 'reply edit delete'],
  ['an own photo', { associateId: 7, contentType: 1 }, associate, 'reply delete'],
  ["another's text", { flagged: true }, associate, 'reply flag'],
  ['one that the user has flagged', { flaggedAsscoiateIds: ['7'] }, associate, 'reply unflag'],
  ['one without flags in use', {}, { ...associate, showFlag: false }, 'reply'],
  ["another's, to a moderator", {}, moderator, 'reply edit delete'],
  ['a flagged one, to a moderator', { flagged: true }, moderator, 'reply edit delete unflag'],
])('offers for %s', (_case, fields, reader, expected) =>
  expect(actionsOn(message(1, fields), reader).join(' ')).toBe(expected),
);

it.each([
  ['at the threshold', { flagCount: 2 }, associate, true],
  ['below it', { flagCount: 1 }, associate, false],
  ['without one', { flagCount: 9 }, { ...associate, flagThreshold: null }, false],
  ['from its author', { flagCount: 2, associateId: 7 }, associate, false],
  ['from a moderator', { flagCount: 2 }, moderator, false],
])('hides a flagged message %s', (_case, fields, reader, expected) =>
  expect(isHidden(message(1, fields), reader)).toBe(expected),
);

// Positions count from the newest, so of 9, 20 and 30 the last is 1. The id 15 is not in the list:
// its position is 0, but it still finds its neighbours.
it.each([
  [undefined, { position: 0, older: 30, newer: undefined }],
  [30, { position: 1, older: 20, newer: undefined }],
  [9, { position: 3, older: undefined, newer: 20 }],
  [15, { position: 0, older: 9, newer: 20 }],
])('steps through flagged messages from %s', (current, expected) =>
  expect(flagCursor([20, 9, 30], current)).toEqual(expected),
);

it.each([
  ['data:video/QuickTime;base64,AAA', 'AAA', '.mov'],
  ['data:video/webm;codecs=vp8;base64,AAA', 'AAA', '.webm'],
  ['data:;base64,AA/A', 'AA/A', '.mp4'],
  ['AAA', 'AAA', '.mp4'],
])('uploads %s', (video, paramString1, paramString2) =>
  expect(videoUpload(video)).toEqual({ paramString1, paramString2 }),
);

// An unknown address falls back to the oldest waiting video, -1. The waiting 'Milk' row -6 beats
// the failed -4, while 'Bread' matches although it failed.
it.each([
  [{ contentType: 2, content: 'b.mp4' }, -3],
  [{ contentType: 2, content: 'moved.mp4' }, -1],
  [{ contentType: 1, content: 'b.mp4' }, -2],
  [{ content: 'Milk &amp; <a href="x">eggs</a>' }, -6],
  [{ content: 'Bread' }, -5],
  [{ content: 'Other' }, NaN],
  [{ content: 'Newer' }, NaN],
])('the echo %j takes the pending row %i', (echo, expected) => {
  // Row ids run from -1 down in this order. The echo has id 5, so the row with `after` 5 can't
  // match, nor can the correction.
  const pending = [
    { contentType: 2 },
    { contentType: 1 },
    { contentType: 2, outgoing: { content: 'b.mp4' } },
    { contentType: 0, content: 'Milk &amp; eggs', status: 'failed' },
    { contentType: 0, content: 'Bread', status: 'failed' },
    { contentType: 0, content: 'Milk &amp; eggs' },
    { contentType: 0, content: 'Newer', after: 5 },
    { contentType: 0, content: 'Other', corrected: message(2) },
  ].map((fields, index) =>
    message(-1 - index, { status: 'pending', after: 4, ...fields }),
  ) as PendingMessage[];
  expect(idOf(pendingRowOf(message(5, echo), pending))).toBe(expected);
});

it('merges a page around messages that are held already', () =>
  expect(withAdded(messages([3, 4, 9]), messages([1, 3, 4, 6])).map(idOf)).toEqual([
    1, 3, 4, 6, 9,
  ]));

// Both origins are message 13: index 8 of the first list, and index 12 once four older messages
// stand before it. `includes` compares by identity, so a block marked true must be the same
// object.
it('keeps the blocks that neither older nor newer messages touch', () => {
  const all = messages(Array.from({ length: 18 }, (_, index) => index + 1));
  const before = messageBlocks(all.slice(4, 17), { from: 1, origin: 8 });
  const after = messageBlocks(all, { from: 2, origin: 12 }, before);
  expect(after.flatMap((block) => block.messages)).toEqual(all.slice(2));
  expect(after.map((block) => before.includes(block))).toEqual([false, false, true, true, false]);
});
