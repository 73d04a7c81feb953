/*
 * Checks the pure functions behind the choice sheets: which options begin chosen, which a search
 * finds, and how single and joint toggles change a selection. The last group covers lists in which
 * an option with the value 0 stands for all others.
 */
import {
  matchingOptions,
  offerOfAll,
  OptionItem,
  selectedValues,
  toggleAll,
  toggleOption,
  toggleWithAll,
} from './selection';

const options = (...values: (string | number | null)[]): OptionItem[] =>
  values.map((value) => ({ value, label: `Option ${value}` }));

describe('the options of a choice sheet', () => {
  it.each<[string, unknown, boolean, unknown[]]>([
    ['one value', 2, false, [2]],
    ['the same number as text', '2', false, [2]],
    ['an empty text, which is an option too', '', false, ['']],
    ['nothing', undefined, true, []],
    ['a list, whatever its order', ['3', 1], true, [1, 3]],
    ['an absent value in a list', [undefined], true, [null]],
    ['a text with commas', '1, 3,', true, [1, 3]],
    ['a text without one', '3', true, [3]],
    ['an empty text for several', '', true, []],
    ['values that no option has', [8, 9], true, []],
  ])('begin chosen by %s', (_, current, isMultiple, chosen) => {
    // The empty text and null are options of their own here, so a row shows whether the two are
    // kept apart. The final comma in '1, 3,' must not choose the empty one.
    const items = options('', null, 1, 2, 3);
    expect([...selectedValues(items, current, isMultiple)]).toEqual(chosen);
  });

  it('begin chosen by their own mark where several can be', () => {
    const items = [{ value: 1, label: 'A', selected: true }, ...options(2, 3)];
    expect([...selectedValues(items, [3], true)]).toEqual([1, 3]);
    // In single choice the mark on option 1 is ignored; otherwise two values would be chosen.
    expect([...selectedValues(items, 3, false)]).toEqual([3]);
  });

  it.each([
    ['an', ['Mango', 'BANANA', 'Anise']],
    ['NA', ['Nacho', 'BANANA']],
    ['', ['Mango', 'Nacho', 'BANANA', 'Anise', 'Nice']],
    ['x', []],
  ])('are found by "%s"', (typed, found) => {
    const items = ['Mango', 'Nacho', 'BANANA', 'Anise', 'Nice'].map((label) => ({
      value: label,
      label,
    }));
    expect(matchingOptions(items, typed).map(({ label }) => label)).toEqual(found);
  });

  it('are taken in or out together as far as they are shown', () => {
    // 9 is chosen but not among the shown options, so it stays through both steps. As 2 and 3 are
    // missing, the first call adds them; the second finds all three chosen and removes them.
    const all = toggleAll(new Set([9, 1]), options(1, 2, 3));
    expect([...all]).toEqual([9, 1, 2, 3]);
    expect([...toggleAll(all, options(1, 2, 3))]).toEqual([9]);
  });

  // Three options are too few for the offer. The chosen 9 is not shown and does not count either
  // way.
  it.each([
    [3, [], undefined],
    [4, [1, 2, 3], 'select'],
    [4, [1, 2, 3, 4, 9], 'unselect'],
  ])('of which %i are shown and %j chosen offer to %s all', (count, chosen, offer) => {
    expect(offerOfAll(new Set(chosen), options(1, 2, 3, 4).slice(0, count))).toBe(offer);
  });
});

describe('a list of requests, in which 0 means all', () => {
  const items = options('0', 1, 2, 3);
  const some = options('0', 1, 2);

  // The columns are the choice before, the tapped value, the options shown, and the choice
  // afterwards. Taking 2 out of a full choice leaves 1 and 3, and the option for all goes because
  // 2 is now missing. That is judged by the full list, so the result is the same while a search
  // shows only 2.
  it.each<[string, unknown[], number | string, OptionItem[], unknown[]]>([
    ['the option for all brings the others', [], '0', items, ['0', 1, 2, 3]],
    ['it brings only those shown, and is then not all', [3], '0', some, [1, 2]],
    ['the last shown one does not bring it', [1], 2, some, [1, 2]],
    ['taken out it takes all with it', ['0', 1, 2, 3], '0', items, []],
    ['the last missing one brings it', [1, 2], 3, items, ['0', 1, 2, 3]],
    ['any one taken out takes it along', ['0', 1, 2, 3], 2, items, [1, 3]],
    ['even while a search hides it', ['0', 1, 2, 3], 2, options(2), [1, 3]],
    ['it stays out while hidden ones are missing', [], 2, options(2), [2]],
  ])('%s', (_, chosen, value, shown, result) => {
    const selection = new Set(chosen as OptionItem['value'][]);
    const changed = toggleWithAll(selection, { value, label: '' }, shown, items);
    // Read in the order of the list, so the order in which the values were added does not matter.
    expect(items.filter((item) => changed.has(item.value)).map((item) => item.value)).toEqual(
      result,
    );
  });

  it('leaves the given choice alone', () => {
    const selection = new Set([1]);
    // The tapped option is the chosen 1, so a function that changed the given set itself would
    // leave it empty.
    toggleOption(selection, items[1]);
    toggleWithAll(selection, items[1], items, items);
    expect([...selection]).toEqual([1]);
  });
});
