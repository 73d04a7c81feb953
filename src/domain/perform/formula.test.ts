/*
 * Checks how formula texts turn a reading into an option, a verdict and the coloured bands of a
 * gauge. A formula is first tested alone, then as one of a list in which its position decides the
 * option. The verdict follows from whether the label of that option is among the compliance
 * criteria. The bands apply the same choice to a whole scale instead of a single reading.
 */
import {
  evaluateFormula,
  evaluateFormulaAtIndex,
  FormulaQuestion,
  gaugeBands,
  getComplianceFormula,
  getMatchedFormulaIndex,
  getOptionForFormulaIndex,
  isCompliantReading,
} from './formula';

/** A dropdown whose options carry these formulas; the compliant ones are marked with "+". */
function question(...formulas: string[]): FormulaQuestion {
  // The `+` exists just in this helper. It puts the label into the criteria and is removed before
  // the formula is stored.
  const options = formulas.map((formula, index) => ({
    label: `Option ${index + 1}`,
    isCompliant: formula.startsWith('+'),
  }));
  return {
    formatType: 2,
    optionList: [{ label: 'Choose' }, ...options],
    formulaList: formulas.map((formula) => formula.replace('+', '')).join('|'),
    complianceCriteria: options
      .filter(({ isCompliant }) => isCompliant)
      .map(({ label }) => label)
      .join('|'),
  };
}

describe('a formula', () => {
  // AND is evaluated before OR: for 7, `> 200 AND < 100 OR >= 5` is (false and true) or true.
  // Without a numeric reading even `!= 30` is false, so a missing reading can't select an option.
  it.each([
    ['>= 35 AND <= 40', 35, true],
    ['>= 35 AND <= 40', 40, true],
    ['>= 35 AND <= 40', 40.1, false],
    ['>= 35 Y <= 40', 41, false],
    ['>= 35 && <= 40', 36, true],
    ['< 41 O > 135', 150, true],
    ['< 0 OR > 100', 50, false],
    ['> 200 AND < 100 OR >= 5', 7, true],
    ['>= 5 OR > 200 AND < 100', 7, true],
    ['  >=   -4.5 ', -4.5, true],
    ['< .5', 0.4, true],
    ['>=35', 35, true],
    ['>= 35 AND <=40', 40, true],
    ['== 40', 40, true],
    ['=== 40', 41, false],
    ['!= 40', 41, true],
    ['!== 40', 40, false],
    ['> 30', '30.5', true],
    ['> 30', 'hot', false],
    ['!= 30', '', false],
    ['!= 30', undefined, false],
  ])('%j with the reading %j: %j', (formula, reading, isMet) => {
    expect(evaluateFormula(formula, reading)).toBe(isMet);
  });

  // null sets a formula that can't be read apart from one that is not met, which gives false.
  it.each([
    '',
    '35',
    '= 35',
    '35 >=',
    '>= 35 AND',
    '>= 35 and <= 40',
    '>=35 AND <=40',
    '>= 35 <= 40',
    '(>= 35)',
    '>= 1e3',
    '>= 0x10',
    '>= 1.2.3',
    '>= x',
    'alert(1)',
  ])('%j cannot be read', (formula) => {
    expect(evaluateFormula(formula, 36)).toBeNull();
  });
});

describe('the option that a reading selects', () => {
  it('is the last one whose formula is met; blank, unreadable and surplus formulas select none', () => {
    const blankFirst = question('', '>= 35', '< 35');
    expect([30, 35].map((reading) => getMatchedFormulaIndex(blankFirst, reading))).toEqual([2, 1]);
    // 15 meets `> 0` and `> 10` but not `> 20`, so the later of the two wins.
    expect(getMatchedFormulaIndex(question('> 0', '> 10', '> 20'), 15)).toBe(1);
    expect(getMatchedFormulaIndex(question('oops', '> 10'), 15)).toBe(1);
    expect(getMatchedFormulaIndex(question('> 10', 'oops'), 15)).toBe(0);
    // Two formulas for one option: 5 meets just the second, which has no option to select, so the
    // result is -1.
    const surplus = { ...question('> 10'), formulaList: '> 10|> 0' };
    expect(getMatchedFormulaIndex(surplus, 15)).toBe(0);
    expect(getMatchedFormulaIndex(surplus, 5)).toBe(-1);
    expect(getMatchedFormulaIndex({}, 15)).toBe(-1);
  });

  it('stands behind the placeholder', () => {
    const { optionList, ...rest } = question('> 0');
    expect(getOptionForFormulaIndex({ ...rest, optionList }, 0)).toBe(optionList?.[1]);
    expect(getOptionForFormulaIndex({ ...rest, optionList }, -1)).toBeNull();
    expect(getOptionForFormulaIndex({ ...rest, optionList }, 1)).toBeNull();
    expect(evaluateFormulaAtIndex({ ...rest, optionList }, 7, 1)).toBe(false);
  });
});

describe('the verdict on a reading', () => {
  // 41 and 135 themselves belong to the compliant ranges, and what lies between them does not.
  const cooked = question('+<= 41', '> 41 AND < 135', '+>= 135');

  it.each([
    [38, true],
    [41, true],
    [100, false],
    [135, true],
    ['38', true],
    ['', false],
  ])('%j: %j', (reading, isCompliant) => {
    expect(isCompliantReading(cooked, reading)).toBe(isCompliant);
  });

  it('is given only where a reading chooses the answer', () => {
    expect(isCompliantReading({ ...cooked, formatType: '2' }, 38)).toBe(true);
    expect(isCompliantReading({ ...cooked, formatType: 3 }, 38)).toBeNull();
    expect(isCompliantReading({ ...cooked, complianceCriteria: '' }, 38)).toBeNull();
    // A list of blank formulas is treated like no list, so there is no verdict instead of a
    // failure.
    expect(isCompliantReading({ ...cooked, formulaList: '| |' }, 38)).toBeNull();
    expect(isCompliantReading(null, 38)).toBeNull();
  });

  it('takes a criterion as a whole label', () => {
    // The label 'Option 1' is just the beginning of this criterion, so no option is compliant.
    const yes = { ...question('+> 0'), complianceCriteria: 'Option 1, partly' };
    expect(isCompliantReading(yes, 5)).toBe(false);
    expect(getComplianceFormula(yes)).toBeNull();
  });

  it('is told as one text', () => {
    expect(getComplianceFormula(cooked)).toBe('(<= 41) OR (>= 135)');
    // The first option is compliant too, but its formula is blank and is left out of the text.
    expect(getComplianceFormula(question('+', '+> 5'))).toBe('(> 5)');
    expect(getComplianceFormula({ ...cooked, formatType: 1 })).toBeNull();
  });
});

describe('the bands of the gauge', () => {
  // `end` is the fraction of the scale where a band stops and the next one begins. From -4 to 212,
  // the limit 41 lies at 45 / 216 = 0.2083.
  const bands = (of: FormulaQuestion | null, lowest = -4, highest = 212) =>
    gaugeBands(of, lowest, highest).map(({ end, isCompliant }) => [+end.toFixed(4), isCompliant]);

  // Above 50 both `> 0` and `> 50` are met and the later one decides, so the compliant band ends
  // at 54 / 216 = 0.25. Below 0 no formula is met, which is not compliant either.
  it.each<[string, FormulaQuestion | null, unknown[]]>([
    [
      'two ranges',
      question('+<= 41', '> 41 AND < 135', '+>= 135'),
      [
        [0.2083, true],
        [0.6435, false],
        [1, true],
      ],
    ],
    [
      'a range that Spanish words join',
      question('+>= 0 Y <= 41'),
      [
        [0.0185, false],
        [0.2083, true],
        [1, false],
      ],
    ],
    [
      'a later formula that takes a part of an earlier one',
      question('+> 0', '> 50'),
      [
        [0.0185, false],
        [0.25, true],
        [1, false],
      ],
    ],
    ['limits outside the scale', question('+> -100', '> 500'), [[1, true]]],
    ['no verdict', { ...question('+> 0'), formatType: 6 }, [[1, null]]],
    ['no question', null, [[1, null]]],
  ])('%s', (_, of, expected) => {
    expect(bands(of)).toEqual(expected);
  });
});
