/*
 * Checks how two entries are recognized as one file, on the device and against the portal's
 * record. Small tasks pass through the functions that merge duplicates, make a copy to send, fill
 * in known ids and clean up a reply. The id tests chain two of them, since the copy made for
 * sending is what receives the ids.
 */
import type { QuestionAttachment } from '@app/domain/tasks/question-log';
import {
  copyForSending,
  dedupeAttachmentList,
  restoreAttachmentClientState,
  withIdsOfFiles,
} from './attachment-identity';

/**
 * Both records use questionId 1 and no questionNo, so their files count as those of the same
 * question.
 */
const taskWith = (attachmentList: QuestionAttachment[]) => ({
  rootQuestionLog: { questionId: 1, attachmentList },
});

// The numbers are input positions in the order of the result. In the first row, entry 2 has an id
// and an address, so it scores 110 against 100 and takes the place of entry 0, ahead of entry 1.
it.each([
  ['one id', [{ id: 1 }, { id: 2 }, { id: '1', url: 'u' }], [2, 1]],
  [
    'an upload and its saved form',
    [
      { localCacheKey: 'k', url: 'u' },
      { id: 1, url: 'u' },
    ],
    [1],
  ],
  [
    'two saved files of one name',
    [
      { id: 1, attachmentFile: 'a' },
      { id: 2, attachmentFile: 'a' },
    ],
    [0, 1],
  ],
  ['two new files of one name', [{ attachmentFile: 'a' }, { attachmentFile: 'a' }], [0, 1]],
  ['deletions', [{ id: 1, delete: true }, { id: 1, delete: true }, { id: 1 }], [2, 0]],
] as [string, QuestionAttachment[], number[]][])('dedupes %s', (_, list, places) => {
  expect(dedupeAttachmentList(list).map((one) => list.indexOf(one))).toEqual(places);
});

it('sends content only for what the portal lacks, and leaves the screen its own', () => {
  const base64Image = 'data:';
  const task = taskWith([
    { id: 1, base64Image },
    { url: 'u', base64Image },
    { base64Image },
    { id: 2, delete: true, base64Image },
  ]);
  expect(copyForSending(task).rootQuestionLog?.attachmentList).toMatchObject([
    { id: '1', create: false, base64Image: null },
    { url: 'u', create: true, base64Image: null },
    { create: true, base64Image },
    { id: '2', create: false, delete: true, base64Image: null },
  ]);
  expect(task.rootQuestionLog.attachmentList[0].base64Image).toBe(base64Image);
});

// Addresses are matched for the whole list before names. In 'by address first', the second file
// claims id 1 through u1, which leaves id 2 for the first. Among namesakes the lower local key
// chooses first, so '17' gets id 3 and '18' stays new.
it.each([
  ['by address', [{ url: 'u2', attachmentFile: 'a' }], ['2']],
  ['by name, where the address has changed', [{ url: 'x', attachmentFile: 'b' }], ['3']],
  ['not one that has arrived as another file', [{ id: 3 }, { attachmentFile: 'b' }], [3, 'new']],
  ['once each', [{ attachmentFile: 'b' }, { attachmentFile: 'b' }], ['3', 'new']],
  ['by address first', [{ attachmentFile: 'a' }, { url: 'u1', attachmentFile: 'a' }], ['2', '1']],
  [
    'a removed file before its successor of the same name',
    [
      { attachmentFile: 'b', localCacheKey: '18' },
      { attachmentFile: 'b', localCacheKey: '17', delete: true },
    ],
    ['new', 'removed 3'],
  ],
  [
    'a removed file after its predecessor of the same name',
    [
      { attachmentFile: 'a', localCacheKey: '17' },
      { attachmentFile: 'a', localCacheKey: '18', delete: true },
    ],
    ['1', 'removed 2'],
  ],
  ['not one that was removed before it was sent', [{ attachmentFile: 'c', delete: true }], []],
] as [string, QuestionAttachment[], unknown[]][])('finds sent files: %s', (_, files, ids) => {
  const present = taskWith([
    { id: 1, url: 'u1', attachmentFile: 'a' },
    { id: 2, url: 'u2', attachmentFile: 'a' },
    { id: 3, url: 'u3', attachmentFile: 'b' },
    { attachmentFile: 'c' },
  ]);
  const task = copyForSending(taskWith(files));
  const record = withIdsOfFiles(task, present);
  const found = record.rootQuestionLog?.attachmentList?.map((one) =>
    one.create ? 'new' : one.delete ? `removed ${one.id}` : one.id,
  );
  expect(found).toEqual(ids.map((id) => (typeof id === 'number' ? String(id) : id)));
  // The ids go into a clone, so the task that was passed in must still equal a fresh copy.
  expect(task).toEqual(copyForSending(taskWith(files)));
});

it('takes deletions out of a reply, and gives the others their local key back', () => {
  const sent = taskWith([
    { id: '1', delete: true, attachmentFile: 'a.pdf' },
    { localCacheKey: 'k', attachmentFile: 'a.pdf' },
  ]);
  // Id 1 was sent as removed and is dropped. That leaves one live namesake among the sent files,
  // so id 2 can take its key.
  const reply = taskWith([
    { id: 1, attachmentFile: 'a.pdf' },
    { id: 2, attachmentFile: 'a.pdf' },
  ]);
  restoreAttachmentClientState(reply, sent);
  expect(reply.rootQuestionLog.attachmentList).toMatchObject([{ id: 2, localCacheKey: 'k' }]);
});
