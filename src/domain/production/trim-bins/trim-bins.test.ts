/*
 * Checks how scanned labels become cases of a trim bin, and how those cases are edited, normalized
 * and validated. A label is judged against the one that a case still waits for, and the helpers
 * derive that one from the listed case, as happens when a case is opened again. The later tests
 * start from a case with a complete label and change single fields or edit flags, so that each
 * result depends on one rule.
 */
import { type CaseField, nextField } from '../case-labels/case-fields';
import { type Gs1Extra, ITF } from '../case-labels/label-data';
import {
  caseForm,
  caseFromLabel,
  caseProblem,
  manualCase,
  normalized,
  type ReadLabel,
  type TrimBinItem,
  withTyped,
  withTypedOf,
} from './bin-item';
import { type FirstLabel, judgeBinLabel, waitingLabelOf } from './label-verdict';

const gtin = '90200456000002';
const HEAD = `01${gtin}3202000150`;
const WHOLE = { gtin, serial: '7', prodDate: '2026-03-01', establishment: '38', prodName: 'Chuck' };

function label(text: string, extra: Gs1Extra, format = 'CODE_128'): ReadLabel {
  return { code: { text, format }, info: { itemId: 1, extra }, isLegacy: false };
}

/**
 * The two halves share the GTIN and the weight, once as "1.50" and once as the number 1.5, which
 * must not count as a conflict. Only the secondary half has a serial, 88.
 */
const primary = label(`${HEAD}132603011077`, { ...WHOLE, serial: null, weight: '1.50' });
const secondary = label(`${HEAD}2188`, { gtin, serial: '88', weight: 1.5 });
/**
 * The text "null" stands for a missing date here, so this label waits for a further one although
 * it is no half of a pair.
 */
const undated = label(`01${gtin}217`, { ...WHOLE, prodDate: 'null' });
const caseOf = (read: ReadLabel) => caseFromLabel(read, read.info.extra ?? {}, 1);
const waiting = (read: ReadLabel): FirstLabel | undefined => waitingLabelOf(caseOf(read));

describe('labels of a trim bin', () => {
  it.each([
    [primary, secondary],
    [secondary, primary],
  ])('joins two halves in either order, on the data of the primary one', (first, second) => {
    // What the verdict keeps after the first scan has to agree with what is worked out again from
    // the listed case.
    expect(judgeBinLabel(first)).toMatchObject({ kind: 'case', waits: waiting(first) });
    expect(judgeBinLabel(second, waiting(first))).toEqual({
      kind: 'case',
      extra: { ...WHOLE, serial: '88', weight: '1.50' },
      isJoined: true,
    });
  });

  // The order of the checks shows here: a missing GTIN is refused before the waiting label is
  // looked at, then product and fields are compared, and only then the halves. So the weight of 2
  // is reported as a conflict, although that label is the fitting half.
  it.each([
    ['the same half', primary, { message: 'ImsTask.Case.SecondLabel' }],
    ['no half', label('other', { gtin }), { message: 'ImsTask.Case.SecondLabel' }],
    ['another product', label(`${HEAD}2188`, { gtin: '1' }), { kind: 'mismatch' }],
    [
      'another weight',
      label(`${HEAD}2188`, { gtin, weight: 2 }),
      { kind: 'conflict', field: 'weight' },
    ],
    ['no GTIN', label('other', {}), { message: 'ImsTask.Primal.ParsingError' }],
  ])('does not complete a half with %s', (_name, second, verdict) => {
    expect(judgeBinLabel(second, waiting(primary))).toMatchObject(verdict);
  });

  it('fills the gaps of a label that is no half, and waits on after one that adds nothing', () => {
    const dated = label('other', { gtin, prodDate: WHOLE.prodDate });
    expect(judgeBinLabel(dated, waiting(undated))).toEqual({
      kind: 'case',
      extra: WHOLE,
      isJoined: true,
    });
    // The same label again adds nothing, so it begins a case of its own that waits with its own
    // data.
    const again = judgeBinLabel(undated, waiting(undated));
    expect(again).toHaveProperty('waits.extra.serial', '7');
    // A joined label would overwrite the listed case that is being edited.
    expect(again).not.toHaveProperty('isJoined');
  });

  // Both return before the halves are classified. The ITF label even passes without a GTIN, which
  // other formats need.
  it.each([
    ['an older server', { ...primary, isLegacy: true }],
    ['an ITF label', label(primary.code.text, {}, ITF)],
  ])('never waits after %s', (_name, read) => {
    expect(judgeBinLabel(read)).toEqual({ kind: 'case', extra: read.info.extra });
    expect(waiting(read)).toBeUndefined();
  });
});

describe('a case of a trim bin', () => {
  const whole = caseOf(label('whole', WHOLE));

  it('can be edited only where its label says nothing', () => {
    // A date from a label carries a midnight time, while a typed one is the day alone.
    expect(whole).toMatchObject({ date: '03/01/2026 00:00:00', iocSelectedDate: null });
    const editable = Object.entries(caseForm(caseOf(undated))).filter(
      ([, field]) => field.isEditable,
    );
    expect(editable.map(([name]) => name)).toEqual(['date']);
    expect(withTyped(caseOf(undated), 'date', '2026-02-03').date).toBe('02/03/2026');
  });

  // After the last editable field the search starts again at the first, so the product name leads
  // back to the lot. A field that is the only editable one has no next.
  it.each<[TrimBinItem, CaseField, CaseField | undefined]>([
    [manualCase(1), 'gtin', 'lot'],
    [manualCase(1), 'prodName', 'date'],
    [{ ...whole, ifModifyLot: true, ifModifyItemName: true }, 'prodName', 'lot'],
    [{ ...whole, ifModifyLot: true }, 'lot', undefined],
  ])('Enter goes round the editable fields: %#', (item, field, next) => {
    expect(nextField(caseForm(item), field)).toBe(next);
  });

  // Only the first broken rule is reported: 13 digits and an empty lot give the GTIN message. An
  // ITF code may have any length but not be blank. Values are normalized first, so " NULL " counts
  // as empty.
  it.each<[Partial<TrimBinItem>, string | undefined]>([
    [{}, undefined],
    [{ gtin: gtin.slice(1), lot: '' }, 'gtin'],
    [{ format: ITF, gtin: '123' }, undefined],
    [{ format: ITF, gtin: ' ' }, 'itemCode'],
    [{ lot: '' }, 'lot'],
    [{ establishmentNumber: ' ' }, 'establishment'],
    [{ itemName: ' NULL ' }, 'productName'],
    [{ date: '' }, 'packDate'],
  ])('with %o has the problem %s', (change, problem) => {
    expect(
      caseProblem({ ...whole, ...change })
        ?.split('.')
        .at(-1),
    ).toBe(problem);
  });

  it('keeps what was typed between its two labels, except what the second one brings', () => {
    const extra = { ...WHOLE, establishment: null, prodDate: null };
    const first = caseOf(label('1', { ...extra, serial: null }));
    const typed = [
      ['establishmentNumber', '969'],
      ['lot', '1'],
      ['date', '2026-03-02'],
    ] as const;
    // The first label lacks all three fields, so each can be typed. The second label brings the
    // lot 7, which replaces the typed 1, but has no establishment or date, so 969 and both forms
    // of the typed date stay.
    const open = typed.reduce((item, [field, value]) => withTyped(item, field, value), first);
    expect(withTypedOf(open, caseOf(label('2', extra)))).toMatchObject({
      establishmentNumber: '969',
      lot: '7',
      date: open.date,
      iocSelectedDate: open.iocSelectedDate,
    });
  });

  // The edit flag decides: the manual case's number is trimmed and cut to six characters, the
  // label's is only trimmed.
  it('cuts a typed establishment number, but not that of a label', () => {
    const establishmentNumber = ' 1234567';
    expect(normalized({ ...manualCase(1), establishmentNumber }).establishmentNumber).toBe(
      '123456',
    );
    expect(normalized({ ...whole, establishmentNumber }).establishmentNumber).toBe('1234567');
  });
});
