/*
 * Runs tables of sample labels, typed texts and clock times through the pure functions that tell
 * the cases of a delivery apart. The functions take plain values and the current time is passed in
 * where it matters, so no scanner or server is needed. One group covers pairing and merging two
 * labels, one a label that is read again, and one the texts of the form.
 */
import { type CaseField, finishedText, WHILE_TYPING } from './case-fields';
import { hasSerialNumber, isReadTwice } from './case-identity';
import { formatLabelDate } from './pack-date';
import {
  areComplementaryGs1,
  classifyDualBarcodePart,
  findConflictingGs1Field,
  hasMissingGs1Field,
  isCompleted,
  mergeDualBarcodeParts,
  mergeGs1Extra,
} from './two-labels';

/**
 * Fourteen digits, without the prefix 01 that the sample labels put before it.
 */
const gtin = '90200456000002';

describe('the two labels of a case', () => {
  it.each([
    [`01${gtin}320200582513261221107731`, 'primary'],
    [` ]C1(01)${gtin}(3102)005825\u001d(21)4077`, 'secondary'],
    [`01${gtin}320200582513261221214077`, undefined],
    [`01${gtin}32020058251326122110`, undefined],
    [null, undefined],
  ])('takes %s for the half %s', (text, part) => {
    // The second label matches only after its spaces, the scanner prefix, brackets and separator
    // are stripped. The third has a pack date followed by 21 instead of 10, and in the fourth no
    // lot follows 10, so neither is a half.
    expect(classifyDualBarcodePart(text)).toBe(part);
  });

  it.each([
    [{ weight: '12.50' }, { weight: 12.5 }, undefined],
    [{ weight: 12, serial: '1' }, { weight: 13, serial: '2' }, 'weight'],
    [{ weight: 0 }, { weight: 12 }, undefined],
    [{ serial: '01' }, { serial: '1' }, 'serial'],
    [{ serial: 'null', prodName: 'A ' }, { serial: '1', prodName: 'A' }, undefined],
  ])('finds between %j and %j the conflict %s', (first, second, field) => {
    // Weight is compared first, so it is named even where the serial numbers differ too. Weights
    // match as numbers, but serial numbers as trimmed text, which keeps "01" and "1" apart. A
    // weight of 0 or the text "null" counts as absent and cannot conflict.
    expect(findConflictingGs1Field(first, second)).toBe(field);
  });

  it.each([
    [{ gtin, prodDate: 'd' }, { gtin, serial: '1' }, true],
    [{ gtin, prodDate: 'd' }, { gtin, prodDate: 'd' }, false],
    [{ prodDate: 'd' }, { gtin, serial: '1' }, false],
    [{ gtin }, { gtin, weight: 5 }, false],
    [{ gtin }, { gtin, weight: 5, isAnalyticalGS1BarcodeReturnWeight: true }, true],
    [{ gtin, weight: 0 }, { gtin, weight: 5, isAnalyticalGS1BarcodeReturnWeight: true }, true],
    [
      { gtin, weight: '5.0' },
      { gtin, weight: 5, serial: '1', isAnalyticalGS1BarcodeReturnWeight: true },
      true,
    ],
  ])('%j is completed by %j: %s', (first, second, result) => {
    // The second label's flag decides whether weight counts. Without it, a weight of 5 against
    // none distinguishes nothing, so the labels are not taken for a pair.
    expect(areComplementaryGs1(first, second)).toBe(result);
  });

  it('asks for the weight only where the server does', () => {
    const extra = { gtin, serial: '1', prodDate: 'd' };
    expect(
      [extra, { ...extra, isAnalyticalGS1BarcodeReturnWeight: true }].map(hasMissingGs1Field),
    ).toEqual([false, true]);
  });

  it.each([
    [{ gtin, prodDate: 'd' }, ['lot'], true],
    [{ gtin }, ['lot'], false],
    [{ gtin }, ['lot', 'date'], true],
    // The server can consider each half of a pair complete.
    [{ gtin, serial: '1', prodDate: 'd' }, ['prodName'], false],
  ] as const)('%j with %j typed needs no second label: %s', (extra, fields, result) => {
    // A typed lot stands in for the missing serial number. The last row lacks nothing, so typing
    // cannot complete it and the result is false.
    expect(isCompleted(extra, new Set(fields))).toBe(result);
  });

  it('fills blanks, and lets a known secondary half overrule the serial number', () => {
    const first = { serial: 'lot', prodName: 'A', weight: 'null' };
    const second = { serial: '7', prodName: 'B', weight: 5 };
    expect(mergeGs1Extra(first, second)).toEqual({ serial: 'lot', prodName: 'A', weight: 5 });
    expect(mergeDualBarcodeParts(first, second)).toEqual({ serial: '7', prodName: 'A', weight: 5 });
    const inKg = { weight: 5, unit: 'kg' };
    // The unit must be replaced along with the blank weight: keeping "lb" would turn 5 kg into 5
    // lb.
    expect(mergeGs1Extra({ weight: 0, unit: 'lb' }, inKg)).toEqual(inKg);
  });
});

describe('a label that is read again', () => {
  it.each([
    ['at the end', `01${gtin}217`, true],
    ['before a separator', `01${gtin}217\u001d10A`, true],
    ['in brackets', `(01)${gtin}(21)7(10)A`, true],
    ['as the lot', `01${gtin}107`, false],
    ['as the beginning of another', `01${gtin}2177`, false],
  ])('is of the same case only by a serial number: %s', (_, label, isSerial) => {
    // The serial number must end at a separator, which is also added at the label's end. In 2177,
    // the part 217 is followed by another 7, so serial 7 is not found.
    expect(hasSerialNumber(label, '7')).toBe(isSerial);
  });

  it.each([
    ['at once', 'B', 3000, true],
    ['later', 'B', 4000, false],
    ['after another one', 'A', 3000, false],
    ['on a device whose clock is behind', 'B', -9000, false],
  ])('is a double pull of the trigger or not: %s', (_, label, now, isTwice) => {
    const cases = [
      { text: 'B', timestamp: 2000 },
      { text: 'A', timestamp: 1500 },
    ];
    // The limit is exclusive: 4000 - 2000 is exactly 2000 ms and no longer a double pull. At -9000
    // the distance counts as 11000 ms, whatever its sign.
    expect(isReadTwice({ text: label, format: '' }, cases, now)).toBe(isTwice);
  });
});

describe('the fields of a case', () => {
  it.each<[CaseField, string, string]>([
    ['weight', '12.345', '12.34'],
    ['weight', '1.2.3', '1.2'],
    ['weight', '1..5', '1.'],
    ['weight', '.', '0.'],
    ['weight', ',5', '0.5'],
    ['weight', '034.5', '34.5'],
    ['weight', '00', '0'],
    ['weight', '-1', ''],
    ['weight', '1,5', '1.5'],
    ['gtin', '9020-0456 0000021', gtin],
    ['establishmentNumber', ' AB 12#345', 'AB 123'],
    ['prodName', '<b>Chuck, 2 ', 'bChuck, 2'],
    ['prodName', 'Paleta añojo_1', 'Paleta añojo_1'],
  ])('%s keeps of "%s" the text "%s"', (field, typed, kept) => {
    // Typing is filtered first, then finished, as in the form. "034.5" keeps its zero until the
    // second step, and "00" keeps its last digit.
    expect(finishedText(field, WHILE_TYPING[field](typed))).toBe(kept);
  });

  it.each([
    ['2026-12-31', '12/31/2026 00:00:00'],
    ['2026-12-31T00:00:00.000Z', '12/31/2026 00:00:00'],
    [new Date(2026, 2, 4, 15, 6).getTime(), '03/04/2026 15:06:00'],
    ['null', ''],
  ])('writes the pack date %s as "%s"', (prodDate, text) => {
    // The Z of the ISO text is ignored, so the day holds in any time zone. Months of Date count
    // from 0, so 2 is March.
    expect(formatLabelDate(prodDate)).toBe(text);
  });
});
