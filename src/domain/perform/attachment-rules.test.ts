/*
 * Checks which attachment a question still lacks, how its attachments are grouped for display, and
 * what removal leaves behind. All three depend on the bits 1 for photos and 32 for any file, so 33
 * allows or requires both.
 */
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { attachmentGroups, missingAttachment, removeAttachment } from './attachment-rules';

const PHOTO = { attachmentFile: 'seal.JPG', url: 'https://portal.test/seal.jpg' };
const PDF = { attachmentFile: 'invoice.pdf', base64Image: 'data:application/pdf;base64,AA' };

describe('the attachments of a question', () => {
  // A lone '0' serves as both first and last code, and the file rule is tested first, hence
  // 'file'. Kinds 1 rules files out, which leaves 'photo'. A negative value such as -1 counts as
  // no bits, although a bitwise test alone would find them set.
  it.each([
    ['1,2', 33, 33, null, undefined],
    ['1,2', 33, 33, true, 'photo'],
    ['1,2', 33, 33, false, 'file'],
    ['0', 33, 33, null, 'file'],
    ['0', 1, 33, null, 'photo'],
    ['', 33, 33, false, undefined],
    ['x', 33, 33, false, undefined],
    ['0', 33, -1, null, undefined],
    ['0', 0, 1, null, undefined],
  ])(
    'rules "%s" on kinds %i, required %i, compliance %s: %s',
    (rules, kinds, bits, ok, missing) => {
      // The only attachment is a removed one, which must not meet the requirement.
      const question: QuestionLog = {
        attachmentRequiredType: rules,
        attachmentType: kinds,
        attachmentTypeRequired: bits,
        compliance: ok,
        attachmentList: [{ ...PHOTO, delete: true }],
      };
      expect(missingAttachment(question)).toBe(missing);
      expect(missingAttachment({ ...question, attachmentList: [PDF] })).toBeUndefined();
    },
  );

  it.each<[string, QuestionLog, [string, number][]]>([
    ['both optional', { attachmentType: 33 }, [['photo', 2]]],
    ['files only', { attachmentType: 32 }, [['file', 2]]],
    [
      'a required photo beside files',
      { attachmentType: 33, attachmentTypeRequired: 1, attachmentRequiredType: '0' },
      [
        ['photo', 1],
        ['file', 1],
      ],
    ],
  ])('are all shown: %s', (_name, question, expected) => {
    const groups = attachmentGroups({ ...question, attachmentList: [PHOTO, PDF] });
    expect(groups.map(({ kind, attachments }) => [kind, attachments.length])).toEqual(expected);
  });

  it('stay in the list after their removal, without their content', () => {
    const attachmentList = [
      { ...PDF, create: true },
      { ...PHOTO, id: 7 },
    ];
    // The entries are changed in place. They are spread copies, so the shared constants keep their
    // content.
    attachmentList.forEach(removeAttachment);
    const removed = { delete: true, create: false, base64Image: null };
    expect(attachmentList).toMatchObject([removed, { ...removed, id: '7' }]);
    expect(attachmentGroups({ attachmentType: 33, attachmentList })[0].attachments).toEqual([]);
  });
});
