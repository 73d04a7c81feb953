/*
 * Checks the journal's pure helpers: the cells and id of a row, the reading of a detail node's
 * numbered fields, and how a view's form keeps its date range and associates.
 */
import { extraValues, isSection, sectionStart, sectionStatus } from './detail-tree';
import { displayId, shownCells } from './journal';
import { storedRange, withAssociates, withRange } from './views';

it('shows the cells that a row switches on, and counts runs on demand', () => {
  const row = {
    detailId: 120,
    flagDisplayTime: true,
    flagDisplayUPC: true,
    curCountForOnDemand: 3,
  };
  // The order comes from the table of cells, not from the row. The count alone changes no id; it
  // needs `onDemandFlag`.
  expect(shownCells(row).map(({ field }) => field)).toEqual(['upc', 'time']);
  expect([row, { ...row, onDemandFlag: true }].map(displayId)).toEqual(['120', '120 -3']);
});

describe('the tree of a run', () => {
  // Codes may be text. 1 and 19 become violations only with a verdict of exactly false. A null
  // code must not turn into the number 0, which is itself a violation.
  it.each([
    [2, false, 'pending'],
    [0, true, 'violation'],
    ['7', null, 'violation'],
    [19, false, 'violation'],
    [1, null, 'neutral'],
    [3, false, 'neutral'],
    [null, false, 'neutral'],
  ])('takes the code %s with the verdict %s for %s', (object24, object28, status) => {
    expect(sectionStatus({ object24, object28 })).toBe(status);
  });

  it('reads a node by its level', () => {
    const node = { object3: true, object6: 'fourth', object29: 'other' };
    // Level 1 is a section and level 2 is not, whatever the flag says; from level 3 on the flag
    // decides.
    expect([1, 2, 3].map((level) => isSection(node, level))).toEqual([true, false, true]);
    expect([3, 4].map((level) => sectionStart(node, level))).toEqual(['other', 'fourth']);
  });

  it('names an item only beside its UPC, and shows zero degrees', () => {
    // Milk is dropped for want of a UPC, while 0 is a value and not empty.
    expect(extraValues({ object14: 'Milk', object10: 0 }).map(({ value }) => value)).toEqual([0]);
    expect(extraValues({ object12: '0123', object14: '' })).toHaveLength(1);
  });
});

describe('a view', () => {
  const range = [new Date(2024, 0, 3), new Date(2024, 0, 9)];

  it('stores the days of the screen only as a custom range, and gives them back', () => {
    expect(withRange({ selectedDateTypeForNewView: 4 }, range)).toEqual({
      selectedDateTypeForNewView: 4,
    });
    // The type 5 is the custom range, also when it arrives as text; type 4 above leaves the form
    // without dates.
    const saved = withRange({ selectedDateTypeForNewView: '5' }, range);
    expect(saved.startDateForNewView).toMatch(/\.000Z$/);
    expect(storedRange(saved)).toEqual(range);
  });

  it('drops the associates of other departments', () => {
    // Only associates among the given choices stay selected, so 1 goes.
    const form = withAssociates({ selectedAssociateListForNewView: [1, 2] }, [
      { value: 2, label: 'Bo' },
    ]);
    expect(form.selectedAssociateListForNewView).toEqual([2]);
  });
});
