/*
 * Checks the expandable product groups of barcode questions: which products count as picked, what
 * survives a save, and which groups a scanned code opens. Picks come from existing answers, from
 * the user, or from the earlier controller of the same question. A group can only be toggled once
 * it has a pick or was opened by a code.
 */
import { QuestionFormatType as Format, type QuestionLog } from '@app/domain/tasks/question-log';
import {
  barcodeGroups,
  BarcodeToggleController,
  openBarcodeGroups,
} from './barcode-toggle-controller';
import { aChoice, aGroup, aProbeQuestion, aQuestion } from './questions.fixture';

const shelf = (products: QuestionLog[], more: QuestionLog = {}) =>
  aGroup(products, { formatType: Format.BARCODE_GROUP, ...more });

describe('a barcode group', () => {
  // Zero is a real reading and a real choice, so a plain truthiness test would lose both. A choice
  // of -1 means that nothing is selected.
  it.each<[string, QuestionLog, boolean]>([
    ['a reading of zero', aProbeQuestion({ temperature: 0 }), true],
    ['a choice', aChoice(Format.DROPDOWN, { selectedValueInt: 0 }), true],
    ['several choices', aChoice(Format.MULTIPLE_CHOICE, { selectedValueArray: [1] }), true],
    ['a text', aQuestion(Format.INPUT, { logValue: '3' }), true],
    ['a photo', aChoice(Format.RADIO, { attachmentList: [{ url: 'a.jpg' }] }), true],
    ['the empty choice', aChoice(Format.DROPDOWN, { selectedValueInt: -1 }), false],
    ['no reading', aProbeQuestion({ temperature: null }), false],
  ])('after a load, has picked a product with %s: %#', (_, product, isPicked) => {
    const group = new BarcodeToggleController(shelf([product]));
    expect(group.expanded).toBe(false);
    // Toggling does nothing while the group is not enabled, so the next check also shows whether
    // the answer enabled it.
    group.toggle();
    expect(group.expanded).toBe(isPicked);
    expect(group.userPickedQuestionList).toEqual(isPicked ? [product] : []);
    expect(group.offered).toEqual(isPicked ? [] : [product]);
  });

  it('takes in the products that the user adds, each once and in that order', () => {
    const [sourdough, rye, gone] = ['Sourdough', 'Rye', 'Gone'].map((questionContent) =>
      aChoice(Format.RADIO, { questionContent, shown: questionContent !== 'Gone' }),
    );
    const group = new BarcodeToggleController(shelf([sourdough, rye, gone]));
    // The second rye is no longer offered, and the hidden product never was, so both are ignored
    // like undefined.
    for (const product of [undefined, rye, rye, gone]) group.userPick(product);
    expect(group.offered).toEqual([sourdough]);
    group.userPick(sourdough);
    expect(group.userPickedQuestionList).toEqual([rye, sourdough]);
  });

  it('stays as the user left it when its task comes back from a save', () => {
    // Each call builds new question objects with the same ids, as a reply from the portal would.
    const saved = () => {
      const products = [1, 2, 3].map((questionId) => aChoice(Format.RADIO, { questionId }));
      return aGroup([shelf(products, { questionId: 7 }), shelf([], { questionId: 8 })]);
    };
    const before = barcodeGroups(saved());
    before[0].open();
    for (const index of [1, 0]) before[0].userPick(before[0].allQuestionList[index]);
    const root = saved();
    const [group, other] = barcodeGroups(root, before);
    expect([group.expanded, group.enable, other.enable]).toEqual([true, true, false]);
    const products = root.subQuestionLogList?.[0].subQuestionLogList ?? [];
    expect(group.userPickedQuestionList).toEqual([products[1], products[0]]);
    // Identity matters here: the pick must be the object in the new task, or later answers would
    // go into the old one.
    expect(group.userPickedQuestionList[0]).toBe(products[1]);
  });

  it('opens for a code in its list or its text, and closes for another one', () => {
    const groups = barcodeGroups(
      aGroup([
        shelf([], { valueList: '411800005018, 411800005025' }),
        aChoice(Format.RADIO),
        shelf([], { formatType: '13', questionContent: 'Hot case 77, 5025' }),
      ]),
    );
    const isOpen = () => groups.map(({ expanded }) => expanded);
    // The count is taken first because that call changes the state that isOpen then reads.
    // Matching is by substring after trimming, so '5025' finds the end of a listed code as well as
    // the text of the other group.
    const tries = [' 411800005025 ', '77', '5025', 'none of them'].map((code) => [
      openBarcodeGroups(groups, code).length,
      ...isOpen(),
    ]);
    expect(tries).toEqual([
      [1, true, false],
      [1, false, true],
      [2, true, true],
      [0, false, false],
    ]);
    // The last code closed both groups but left them enabled, so the user can expand one again
    // without a scan.
    groups[0].toggle();
    expect(isOpen()).toEqual([true, false]);
  });
});
