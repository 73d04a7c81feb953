/*
 * Checks the rules for judging a scanned case label, keeping and merging the log of a grind,
 * choosing its time, and making a primal for a request. Nearly all input derives from one label,
 * WHOLE, and one fixed moment, `time`; `scanned` turns a variation of that label into a log entry.
 * The log tells cases apart by timestamp alone, so specs that need a second case pass another one.
 * Fixtures are shared between specs without a reset, so a function that changed its argument in
 * place would disturb the specs after it. Messages are expected as their bare keys.
 */
import type { ShownConflict } from '@app/domain/portal/merge';
import type { CaseField } from '../case-labels/case-fields';
import type { Gs1Extra } from '../case-labels/label-data';
import { nextTimestamp } from '../envelope';
import {
  entryFromLabel,
  entryProblems,
  finished,
  type GrindLogEntry,
  manualEntry,
  offersManufacturer,
  withTypedOf,
  withValue,
} from './entry';
import { binRecord } from './envelopes';
import {
  buildTimeValue,
  caughtUp,
  newGrindTime,
  resumed,
  stamped,
  syncCatchUpDateTime,
} from './grind-time';
import { judgeLabel } from './label-verdict';
import { asDeleted, mergedLog, restoreLog, reverted, shownCase, sumTotalWeight } from './log';
import { foundPrimal, manualPrimal, primalProblems, scannedPrimal } from './requests';

const gtin = '90200456000002';
const WHOLE = {
  gtin,
  serial: '7',
  prodDate: '2026-03-01',
  establishment: '38',
  prodName: 'Chuck',
  weight: 10.333,
};
/**
 * Months count from zero here, so this is 5 March 2026, 14:30 local time. Specs that expect
 * 2026-03-05 or compare with `time.today` depend on it.
 */
const time = newGrindTime(new Date(2026, 2, 5, 14, 30).getTime());
const context = {
  layout: [{ row: 1, column: 0, name: 'Serial#', attributeId: 3 }],
  time,
  timestamp: 1,
  ssid: null,
};
/**
 * Overrides are spread after WHOLE, so a null takes a field off the label. Without a second
 * argument, two results count as the same case in the log.
 */
const scanned = (extra: Gs1Extra = {}, timestamp = 1) =>
  entryFromLabel(
    { text: '01', format: 'CODE_128', itemId: 9, extra: { ...WHOLE, ...extra } },
    { ...context, timestamp },
  );

describe('a case label in a grind', () => {
  const first = { ...WHOLE, serial: null };

  // Each row gives the new label, the state around it and the part of the verdict that matters.
  // The other product is also in kilograms, which pins the order of the checks: a GTIN that
  // differs from the waiting label's is reported before a wrong unit. For an older server the
  // waiting label is ignored, so its different GTIN is no mismatch.
  it.each([
    ['a whole label', WHOLE, {}, { kind: 'case', needsSecondLabel: false }],
    ['a first label', first, {}, { kind: 'case', needsSecondLabel: true }],
    [
      'the second label',
      { gtin, serial: '7' },
      { first },
      { kind: 'case', extra: WHOLE, needsSecondLabel: false, isJoined: true },
    ],
    ['the first label again', first, { first }, { needsSecondLabel: true, isJoined: false }],
    ['another product', { gtin: '1', unit: 'kg' }, { first }, { kind: 'mismatch' }],
    [
      'another case',
      { gtin, prodDate: '2026-03-02' },
      { first },
      { kind: 'conflict', field: 'prodDate' },
    ],
    ['kilograms', { ...WHOLE, unit: 'kg' }, {}, { message: 'ImsTask.Case.WrongUnit' }],
    ['no GTIN', {}, {}, { message: 'ImsTask.Case.InvalidFormat' }],
    [
      'an ITF label without GTIN',
      {},
      { format: 'GS1-ITF' },
      { kind: 'case', needsSecondLabel: false },
    ],
    [
      'an older server',
      { gtin: '1' },
      { first, isLegacy: true },
      { extra: { gtin: '1' }, needsSecondLabel: false },
    ],
  ])(
    'judges %s',
    (_name, extra, state: { first?: Gs1Extra; format?: string; isLegacy?: boolean }, verdict) => {
      expect(
        judgeLabel({ extra, format: 'CODE_128', isLegacy: false, ...state }, state.first),
      ).toMatchObject(verdict);
    },
  );

  it('leaves to the user what it lacks, and takes the day of the grind for a missing date', () => {
    // The word "null" as a serial counts as no serial, so the lot is empty and open to the user.
    // The missing date becomes the day of `time` and is marked as edited, although nobody typed
    // it. The GTIN came with the label and stays closed.
    expect(scanned({ serial: 'null', prodDate: null })).toMatchObject({
      lot: { value: '', attributeId: 3, edited: false },
      date: { value: '2026-03-05', edited: true },
      ifModifyLot: true,
      ifModifyProductDate: true,
      ifModifyGtin: false,
    });
  });

  // The upper limit belongs to the valid range: 99 passes and 99.01 does not. A missing lot is
  // reported by the column name from `context.layout`, not by a message key.
  it.each<[CaseField, string, string[]]>([
    ['weight', '99', []],
    ['weight', '99.01', ['ImsTask.Case.Check.MaxWeight']],
    ['weight', '0', ['ImsTask.Case.Check.Weight']],
    ['gtin', gtin.slice(1), ['ImsTask.Case.Check.Gtin']],
    ['lot', '', ['Serial#']],
  ])('checks the %s "%s"', (field, value, problems) => {
    expect(entryProblems(withValue(scanned(), field, value), context.layout)).toEqual(problems);
  });

  it('shows no trace of a scanner that has typed over a field', () => {
    const shown = scanned();
    const typedOver = withValue(shown, 'weight', '411', shown);
    expect(typedOver.weight.edited).toBe(true);
    // The fourth argument is the entry as first shown. Typing the label's own weight again must
    // give an equal entry, which includes losing the mark set by 411.
    expect(withValue(typedOver, 'weight', '10.333', shown)).toEqual(shown);
  });

  it('keeps what was typed between its two labels, except what the second one brings', () => {
    const first = scanned({ serial: null, establishment: null, weight: 0 });
    const typed = [
      ['establishmentNumber', '969'],
      ['weight', '21.5'],
      ['lot', '1'],
    ] as const;
    const open = typed.reduce((entry, [field, value]) => withValue(entry, field, value), first);
    // The typed lot 1 gives way to the serial 7 of the second label. The typed weight 21.5 stays
    // although that label carries 10.333, and so does the establishment number, which that label
    // lacks.
    expect(withTypedOf(open, scanned({ establishment: null }))).toMatchObject({
      establishmentNumber: { value: '969', edited: true },
      weight: { value: '21.5' },
      lot: { value: '7', edited: false },
    });
    // With nothing typed in between, the second entry must come through unchanged.
    expect(withTypedOf(first, scanned())).toEqual(scanned());
  });

  it('cuts a typed establishment number, but not that of a label', () => {
    const entries = [
      withValue(scanned(), 'establishmentNumber', '12345678'),
      scanned({ establishment: '12345678' }),
    ];
    // Only the typed number is cut, to six characters; the eight digits from the label stay whole.
    expect(entries.map((entry) => finished(entry).establishmentNumber.value)).toEqual([
      '123456',
      '12345678',
    ]);
  });

  // An empty establishment number leads to an offer only together with the manufacturer count; an
  // empty product name is enough by itself, unless `noSaveManufacturer` is set. A manual entry
  // gets no offer.
  it.each([
    [scanned({ establishment: '', ManufacturerSNCount: 1 }), true],
    [scanned({ establishment: '' }), false],
    [scanned({ prodName: '' }), true],
    [scanned({ prodName: '', noSaveManufacturer: true }), false],
    [manualEntry(context), false],
  ])('offers to save the manufacturer, case %#', (entry, isOffered) => {
    expect(offersManufacturer(entry)).toBe(isOffered);
  });
});

describe('the log', () => {
  it('totals the live cases', () => {
    // The deleted case has status 0 and is skipped. 10.333 + 5.111 = 15.444, rounded to 15.44; a
    // weight given as text counts like a number.
    expect(sumTotalWeight([scanned(), asDeleted(scanned()), scanned({ weight: '5.111' })])).toBe(
      15.44,
    );
  });

  it('gives a new case an identity of its own, also with a clock that is behind', () => {
    // The clock reads 500, just like the listed case. Reusing that number would make the new case
    // replace the old one in the log, so the next free one is taken.
    expect(nextTimestamp([scanned({}, 500)], 500)).toBe(501);
  });

  it('restores what is readable, newest first, and counts the rest', () => {
    // A record may hold one entry or a list, of which only the first entry is read, so timestamp 2
    // does not come back. The empty record is skipped without being counted.
    const values = [
      { grindLogList: scanned({}, 1) },
      { grindLogList: [scanned({}, 3), scanned({}, 2)] },
      {},
    ].map((value) => JSON.stringify(value));
    const { log, unreadable } = restoreLog(
      [...values, '{"grind'].map((value) => ({ extra: { value } })),
    );
    // The one unreadable record is the broken JSON text.
    expect([log.map(({ timestamp }) => timestamp), unreadable]).toEqual([[3, 1], 1]);
  });

  it('names two bins of one name once', () => {
    // Both ids and both names are kept; only the text for display drops the repetition.
    expect(
      binRecord(
        [
          { id: 1, name: 'A' },
          { id: 2, name: 'A' },
        ],
        '5',
      ),
    ).toEqual({ bins: [1, 2], binNames: ['A', 'A'], showBinsName: 'A', weight: '5' });
  });
});

describe('the time of a grind', () => {
  // Only the clock part of a full date-time is used, so 1 March does not replace 4 March. A text
  // that is no time leaves the 09:00 as it was.
  it.each([
    ['2026-03-01T06:05', '06:05'],
    ['6:05 pm', '18:05'],
    ['18:05', '18:05'],
    ['soon', '09:00'],
  ])('joins a day with %s', (clock, joined) => {
    expect(buildTimeValue('2026-03-04T09:00', clock)).toBe(`2026-03-04T${joined}`);
  });

  it('is never later than now', () => {
    const late = (date: string) => syncCatchUpDateTime({ date, time: '23:00' }, time.today).time;
    // On 5 March, 23:00 lies after the current 14:30 and is pulled back to it. On the day before,
    // the same clock time is already past and stays.
    expect([late('2026-03-05'), late('2026-03-04')]).toEqual([time.today, '2026-03-04T23:00']);
  });

  it('is the chosen moment after a catch-up and after a return, however that is shown', () => {
    const chosen = caughtUp(time, { date: '2026-03-02T18:05', time: '2026-03-02T18:05' });
    // The display text could also be read as 3 February. Expecting 2 March for the resumed grind
    // catches a reading with the month first.
    const returned = resumed(time, {
      ...manualEntry({ ...context, time: chosen }),
      firstPageDate: '02/03/2026 18:05',
    });
    // The chosen moment becomes `saveTime`, while the 77 passed in is kept apart as
    // `grindLogTime`.
    for (const grind of [chosen, returned])
      expect(stamped(scanned(), grind, 77)).toMatchObject({
        saveTime: new Date(2026, 2, 2, 18, 5).getTime(),
        grindLogTime: 77,
      });
    expect(returned.ifModifyGrindTime).toBe(false);
  });
});

describe('a primal', () => {
  const code = { text: '01', format: 'CODE_128' };

  it('is made only of a label with a GTIN, and asks for what that lacks', () => {
    expect(scannedPrimal(code, { itemId: 1 })).toBeUndefined();
    const primal = scannedPrimal(code, {
      itemId: 1,
      extra: { ...WHOLE, establishment: 'null', weight: '0' },
    });
    // Only open fields are checked. The establishment is open because "null" counts as missing,
    // and the weight stays open on every scanned primal, so its 0 is reported as well.
    expect(primal && primalProblems(primal, 0)).toEqual([
      'ImsTask.Primal.Check.Establishment',
      'ImsTask.Primal.Check.Weight',
    ]);
  });

  it('is weighed in pounds, whatever its label says', () => {
    const extra = { ...WHOLE, weight: '10', unit: 'kg' };
    const found = foundPrimal({ ...manualPrimal(), gtin }, 'ManualInput', { itemId: 1, extra });
    // 10 kg are about 22.046 lb, rounded to 22.05. Unlike a case in the log, which is refused in
    // kilograms, a primal is converted, both from a scan and from a typed GTIN.
    expect([scannedPrimal(code, { itemId: 1, extra })?.weight, found.weight]).toEqual([
      22.05, 22.05,
    ]);
  });

  it('takes only the product from a typed GTIN, and keeps what is typed already', () => {
    const product = { itemId: 1, extra: { ...WHOLE, weight: 0 } };
    const typed = { gtin, serialNo: '44', est: 'M31', weight: '33.5' };
    expect(foundPrimal({ ...manualPrimal(), ...typed }, 'ManualInput', product)).toMatchObject(
      typed,
    );
    // The product data carries serial 7 and establishment 38, yet both fields stay empty, because
    // a typed GTIN identifies a product and not a case. Its weight of 0 ends as an empty text.
    expect(foundPrimal({ ...manualPrimal(), gtin }, 'ManualInput', product)).toMatchObject({
      gtin,
      text: gtin,
      itemName: 'Chuck',
      serialNo: '',
      est: '',
      weight: '',
      ifModifyGtin: false,
      ifModifyItemName: false,
      ifModifySerialNo: true,
    });
  });
});

describe('giving up a case whose save failed', () => {
  const saved = scanned({ weight: 10 }, 1);

  it('takes a new case out of the log, so that it counts once when scanned again', () => {
    // Timestamp 2 is unknown to the server list, so that case is removed and not restored.
    expect(reverted([scanned({ weight: 20 }, 2), saved], 2, [saved])).toEqual([saved]);
  });

  it('keeps an edited case, as the server has it', () => {
    expect(reverted([withValue(saved, 'weight', '30')], 1, [saved])).toEqual([saved]);
  });
});

describe('a log that colleagues have changed too', () => {
  // `known` is a case as the server returns it, without a time of saving; `own` is the same case
  // with one.
  const known = { ...scanned({ weight: 10 }), grindLogTime: undefined };
  const own = { ...known, grindLogTime: 5 };
  const weighing = (weight: string, entry: GrindLogEntry = own) =>
    withValue(entry, 'weight', weight);
  const theirs = weighing('12', known);

  // Each row gives the own case, what the server lists now and the expected log. The own version
  // wins over an equal one from the server, because only it has the time of saving.
  it.each<[string, GrindLogEntry, GrindLogEntry[], GrindLogEntry[]]>([
    ['takes a correction', own, [theirs], [theirs]],
    ['keeps an unsent change', weighing('14'), [known], [weighing('14')]],
    ['keeps the time of saving', own, [known], [own]],
    ['drops a case that has ended', own, [], []],
    ['leaves out a new case, which can be of another grind', own, [known, scanned({}, 2)], [own]],
  ])('%s', (_name, made, pending, merged) => {
    expect(mergedLog({ made: [made], known: [known] }, pending)).toEqual(merged);
  });

  it('keeps its own deletions, which are submitted too', () => {
    expect(mergedLog({ made: [asDeleted(own)], known: [] }, [])).toEqual([asDeleted(own)]);
  });

  // Starting from 10, this side went to 14 while the other went to 12 or ended the case. In the
  // second row there is nothing to compare with, so the weight is shown by default.
  it.each([
    [[theirs], { mine: '14 LB', present: '12 LB' }],
    [[], { mine: '14 LB', present: 'ImsTask.Grind.Ended' }],
  ])('asks where both have changed the same case, case %#', (pending, shown) => {
    const asked: ShownConflict[] = [];
    const merged = mergedLog({ made: [weighing('14')], known: [known] }, pending, (conflict) => {
      asked.push(shownCase(conflict));
      return conflict.mine;
    });
    // Exactly one question is asked, and the answer `mine` keeps the 14.
    expect(asked).toEqual([{ label: 'Chuck (7)', ...shown }]);
    expect(merged).toEqual([weighing('14')]);
  });
});
