import type { QuestionLog } from '@app/domain/tasks/question-log';
import { barcodeGroups, openBarcodeGroups } from './barcode-toggle-controller';

const product = (questionId: number, questionContent: string, more: QuestionLog = {}) => ({
  questionId,
  questionContent,
  ...more,
});
const sourdough = product(1, 'Sourdough loaf');
const rye = product(2, 'Rye loaf');
const chicken = product(3, 'Chicken', { hasTemperatureByTypeValue: true, temperature: 0 });
const soup = product(4, 'Soup', { hasTemperatureByTypeValue: true, temperature: null });
const breads = {
  formatType: 13,
  questionContent: 'Breads',
  valueList: '411800005018, 411800005025',
  subQuestionLogList: [sourdough, rye],
};
const warm = {
  formatType: '13',
  questionContent: 'Hot case 77',
  subQuestionLogList: [chicken, soup],
};
const task = {
  subQuestionLogList: [
    breads,
    { formatType: 3, subQuestionLogList: [rye] },
    { formatType: 13, questionContent: 'Nothing below' },
    warm,
  ],
};

const texts = (rows: readonly QuestionLog[]) =>
  rows.map(({ questionContent, formatType }) => questionContent ?? formatType);
const offered = ({ productsDropDown }: { productsDropDown: QuestionLog }) =>
  productsDropDown.optionList?.map(({ label }) => label);

describe('the barcode groups of a task', () => {
  it('begin closed; a product with a reading is in its group already', () => {
    const groups = barcodeGroups(task);
    expect(groups.map(({ barcodeContent }) => barcodeContent)).toEqual(['Breads', 'Hot case 77']);
    for (const group of groups) group.toggle();
    const [closed, open] = groups;
    expect(closed).toMatchObject({
      expanded: false,
      icon: 'chevron-down-outline',
      displayData: [],
    });
    expect(open).toMatchObject({ expanded: true, icon: 'chevron-up-outline' });
    expect(texts(open.displayData)).toEqual(['BARCODE_VALUE', 'Chicken', 'PRODUCT']);
    expect([closed, open].map(offered)).toEqual([['Sourdough loaf', 'Rye loaf'], ['Soup']]);
  });

  it('take in the products that the user adds, each once', () => {
    const [group] = barcodeGroups(task);
    openBarcodeGroups([group], '411800005018');
    const pick = (value: string | number | null) => {
      group.productsDropDown.selectedValueInt = value;
      group.userPick(value);
      expect(group.productsDropDown.selectedValueInt).toBeNull();
    };
    pick(null);
    pick('2');
    pick(99);
    expect(offered(group)).toEqual(['Sourdough loaf']);
    pick(1);
    expect(offered(group)).toEqual([]);
    expect(group.displayData.slice(1, -1)).toEqual([rye, sourdough]);
    expect(group.displayData[1]).toBe(rye);
  });

  it('open for their code and close for another one', () => {
    const groups = barcodeGroups(task);
    const isOpen = () => groups.map(({ expanded }) => expanded);
    const tries = [' 411800005025 ', '77', 'none of them', ''].map((code) => [
      openBarcodeGroups(groups, code),
      ...isOpen(),
    ]);
    expect(tries).toEqual([
      [true, true, false],
      [true, false, true],
      [false, false, false],
      [false, false, false],
    ]);
    groups[0].toggle();
    expect(isOpen()).toEqual([true, false]);
  });
});
