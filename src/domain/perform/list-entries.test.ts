/*
 * Checks the flat question list and its filter on one small tree, with the expected entries
 * written as names in drawing order. The tests share this tree, so a question added to it can
 * change several of the expected texts.
 */
import { QuestionFormatType as Format, type QuestionLog } from '@app/domain/tasks/question-log';
import { barcodeGroups } from './barcode-toggle-controller';
import { filteredOut, listEntries, type ListState } from './list-entries';
import { aGroup, aQuestion } from './questions.fixture';

const leaf = (questionContent: string, more: QuestionLog = {}) =>
  aQuestion(Format.INPUT, { questionContent, ...more });
const above = (questionContent: string, formatType: number, list: QuestionLog[]) =>
  aGroup(list, { questionContent, formatType });

const shelf = above('shelf', Format.GROUP, [leaf('deep', { critical: true })]);
const root = aGroup([
  above('aisle', Format.GROUP, [leaf('tags'), shelf, leaf('removed', { shown: false })]),
  above('scan', Format.UPC, [leaf('item')]),
  above('waste', Format.DROPDOWN_TEMPLATE, [leaf('burnt')]),
  above('milk', Format.BARCODE_GROUP, [leaf('whole', { logValue: '2' }), leaf('skim')]),
]);

function listed(state: Partial<ListState> = {}): string {
  const none = new Set<QuestionLog>();
  const all = { barcodeGroups: barcodeGroups(root), collapsed: none, filteredOut: none, ...state };
  return listEntries(root, all)
    .map(({ kind, question }) => (kind === 'products' ? '+' : question.questionContent))
    .join(' ');
}

describe('the question list', () => {
  it('has the barcode groups first, then every level, also under scans and dropdowns', () => {
    expect(listed()).toBe('milk aisle tags shelf deep scan item waste burnt');
  });

  it('follows what is open', () => {
    const groups = barcodeGroups(root);
    // Opening "milk" lists "whole", which has a stored value, while "skim" is still on offer and
    // shows only through the "+" for the choice of products.
    groups[0].toggle();
    expect(listed({ barcodeGroups: groups, collapsed: new Set([shelf]) })).toBe(
      'milk whole + aisle tags shelf scan item waste burnt',
    );
  });

  // A heading never matches by its own name, so "aisle" gives an empty list, whereas "scan" is a
  // question and matches itself without its item. For "skim" only "milk" appears, because the
  // barcode group is still closed.
  it.each([
    ['deep', 'aisle shelf deep'],
    ['item', 'scan item'],
    ['scan', 'scan'],
    ['skim', 'milk'],
    ['aisle', ''],
  ])('keeps what leads to "%s" under a filter', (name, entries) => {
    const hidden = filteredOut(root, ({ questionContent }) => questionContent === name);
    expect(listed({ filteredOut: hidden })).toBe(entries);
  });
});
