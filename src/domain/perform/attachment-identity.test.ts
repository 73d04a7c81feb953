import type { QuestionAttachment } from '@app/domain/tasks/question-log';
import {
  copyForSending,
  dedupeAttachmentList,
  restoreAttachmentClientState,
} from './attachment-identity';

const taskWith = (attachmentList: QuestionAttachment[]) => ({
  rootQuestionLog: { questionId: 1, attachmentList },
});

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
    { delete: true },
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

it('takes deletions out of a reply, and gives the others their local key back', () => {
  const sent = taskWith([
    { id: '1', delete: true, attachmentFile: 'a.pdf' },
    { localCacheKey: 'k', attachmentFile: 'a.pdf' },
  ]);
  const reply = taskWith([
    { id: 1, attachmentFile: 'a.pdf' },
    { id: 2, attachmentFile: 'a.pdf' },
  ]);
  restoreAttachmentClientState(reply, sent);
  expect(reply.rootQuestionLog.attachmentList).toMatchObject([{ id: 2, localCacheKey: 'k' }]);
});
