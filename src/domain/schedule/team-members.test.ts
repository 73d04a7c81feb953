/*
 * Checks how raw team shifts become the lines and member summaries of a team view, and how the
 * week and the departments on offer follow from the team record. Shifts come from one factory with
 * fixed defaults, so a case states only what differs. Locale and text lookup are set before each
 * test because the expected strings depend on both.
 */
import { useLocale } from '@app/common/locale.fixture';
import { setTextLookup } from '@app/common/text';
import { offeredDepartments, teamDays, type TeamScheduleShift } from './team';
import {
  buildMemberSummaries,
  groupShiftsByAssociate,
  memberInitials,
  mergeContiguousShifts,
  storeAndJobLabel,
  teamShiftTime,
} from './team-members';

// The lookup answers every key with the same word, so "Varios" in a result marks the text for
// several stores or jobs.
beforeEach(() => {
  useLocale('en-US');
  setTextLookup(() => 'Varios');
});

const shift = (from: string, to: string, more: TeamScheduleShift = {}): TeamScheduleShift => ({
  associateId: 1,
  associateName: 'Lee, Ann',
  storeName: 'Maple',
  indivEjcList: [{ ejcName: 'Cashier' }],
  startTimeStr: `03/09/2026 ${from}`,
  endTimeStr: `03/09/2026 ${to}`,
  ...more,
});
const MORNING = shift('8:00 AM', '12:00 PM');

it.each([undefined, '6'])(
  'without a day the week that holds today is shown, with the week option %s',
  (option) => {
    // An empty record has no first day, so the anchor falls back to the current week.
    const days = teamDays({}, option).map((day) => day.toDateString());
    expect(days).toContain(new Date().toDateString());
  },
);

describe('the team', () => {
  // Shifts join only when one starts exactly as the same person's last one ends: 12:00 PM joins,
  // 12:01 PM does not. Another store or job doesn't prevent it.
  it.each<[string, TeamScheduleShift, string[]]>([
    ['the same store and job', shift('12:00 PM', '4:00 PM'), ['8:00a - 4:00p Maple - Cashier']],
    [
      'another store and job',
      shift('12:00 PM', '4:00 PM', { storeName: 'Oak', indivEjcList: [{ ejcName: 'Baker' }] }),
      ['8:00a - 4:00p Maple, Varios - Varios'],
    ],
    [
      'a gap',
      shift('12:01 PM', '4:00 PM'),
      ['8:00a - 12:00p Maple - Cashier', '12:01p - 4:00p Maple - Cashier'],
    ],
    [
      'another person',
      shift('12:00 PM', '4:00 PM', { associateId: 2 }),
      ['8:00a - 12:00p Maple - Cashier', '12:00p - 4:00p Maple - Cashier'],
    ],
  ])('joins a following shift or not: %s', (_name, next, lines) => {
    // The later shift comes first, so the merge has to sort before it can join.
    const given = structuredClone([next, MORNING]);
    expect(
      mergeContiguousShifts(given).map(
        (line) => `${teamShiftTime(line)} ${storeAndJobLabel(line)}`,
      ),
    ).toEqual(lines);
    // Joining writes the new end into the kept line, so the input survives only because the shifts
    // are copied first.
    expect(given).toEqual([next, MORNING]);
  });

  it("is sorted by name, each with the day's shift and the employee number", () => {
    const members = groupShiftsByAssociate([
      MORNING,
      {
        ...MORNING,
        hrId: 807,
        startTimeStr: '03/10/2026 9:00 AM',
        endTimeStr: '03/10/2026 5:00 PM',
      },
      { ...MORNING, associateId: 2, associateName: 'álvarez, Bo (Cashier)' },
    ]);
    // Ann works on both days and gets the shift of the 10th; Bo has none that day and falls back
    // to the first.
    const summaries = buildMemberSummaries(members, new Date(2026, 2, 10));
    expect(
      summaries.map((one) => [memberInitials(one.name), one.displayLabel, one.shift?.startTimeStr]),
    ).toEqual([
      ['ÁB', 'álvarez, Bo (Cashier)', '03/09/2026 8:00 AM'],
      ['LA', 'Lee, Ann (807)', '03/10/2026 9:00 AM'],
    ]);
  });

  it('offers a department of two stores once, and knows a week by its last day', () => {
    const store = (value: number, ...ids: number[]) => ({
      value,
      label: '',
      orgTypeItemList: ids.map((id) => ({ value: id, label: '' })),
    });
    // The selection mixes a text id with a store object. Store 3 is not selected, so department 8
    // must be absent.
    const data = {
      storeList: [store(1, 5, 6), store(2, 6, 7), store(3, 8)],
      selectedStoreIdList: ['2', store(1)],
      selectWeekFirstDayStr: '2026-03-15',
    };
    expect(offeredDepartments(data).map(({ value }) => value)).toEqual([5, 6, 7]);
    // March 15, 2026 is a Sunday: it closes the week with option 6, but opens the week without an
    // option.
    expect([teamDays(data, '6')[0], teamDays(data, undefined)[0]]).toEqual([
      new Date(2026, 2, 9),
      new Date(2026, 2, 15),
    ]);
  });
});
