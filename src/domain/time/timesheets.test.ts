/*
 * Checks the rules behind a supervisor's timesheet pages: choosing employees, grouping exceptions,
 * editing a day, and working out paid hours, adjustments and charges. The cases give plain
 * functions partial records, with `DAY` filling in fields that the types require. Several tables
 * mix ids as numbers and as text, because both forms have to match.
 */
import { describe, expect, it } from 'vitest';
import { chargeOfPunch, punchWithCharge } from './add-punch';
import { amountLabel, hasValidAmount, proposedAmount } from './adjustment';
import {
  auditTrailOf,
  type DailyTimesheet,
  hasEdits,
  lacksAuditReason,
  splitTotal,
  type TimesheetPunch,
  withTick,
  withTickedDeleted,
  withTime,
} from './daily-timesheet';
import {
  asOpened,
  typedPaidHours,
  withPayOfReason,
  SHIFT_APPROVAL_RULES,
} from './exception-approval';
import type { TaException } from './exceptions';
import { hoursByPayType } from './timesheet-alerts';
import { canStepEmployees, neighbourEmployee, withEmployees } from './timesheet-filter';
import { exceptionLines, filterExceptions } from './weekly-timesheet';

const DAY = { associateId: 1, associateName: 'A', dayId: 1, dateStr: '' };

describe('the employees of the filter', () => {
  // The ids follow the list, so "c" is 1, "B" is 2 and "a" is 3. By name, without regard to case,
  // the order is 3, 2, 1.
  const employees = ['c', 'B', 'a'].map((label, index) => ({ label, value: index + 1 }));

  // The text "2" finds the number 2. An id that is not listed, or none, leads to 3, the first by
  // name and not the first of the list.
  it.each([
    ['2', 2],
    [9, 3],
    [null, 3],
  ])('with %s chosen, a new list chooses %s', (selectedAssociateId, chosen) => {
    expect(withEmployees({ selectedAssociateId }, employees).selectedAssociateId).toBe(chosen);
  });

  // Stepping follows the list as it is given. From 3 forward, the index (2 + 1) % 3 is 0, which is
  // employee 1; from 1 back it is -1, which `at` reads as the last. An unlisted id leads to the
  // first employee, whatever the step.
  it.each([
    [3, 1, 1],
    [1, -1, 3],
    [2, 1, 3],
    [9, -1, 1],
  ] as const)('from %s a step of %s leads to %s', (selectedAssociateId, step, next) => {
    expect(neighbourEmployee({ employeeItems: employees, selectedAssociateId }, step)).toBe(next);
  });

  it('has no steps with one employee, or with none chosen', () => {
    // The slice leaves only "a", who is the chosen one, so it is the length of the list that
    // prevents a step.
    expect(canStepEmployees({ employeeItems: employees.slice(2), selectedAssociateId: 3 })).toBe(
      false,
    );
    // An id of 0 means that nobody is chosen.
    expect(canStepEmployees({ employeeItems: employees, selectedAssociateId: 0 })).toBe(false);
  });
});

describe('the exceptions of a week', () => {
  const exception = (
    exceptionStr: string,
    severityId: number,
    dayId: number,
    approved?: boolean,
  ): TaException => ({ ...DAY, exceptionId: 0, exceptionStr, severityId, dayId, approved });
  const all = [
    exception('a', 2, 1),
    exception('b', 1, 1, true),
    exception('c', 3, 2, false),
    exception('d', 1, 2),
  ];

  it('lists a pending one of another severity with the approved ones', () => {
    // Pending exceptions of severity 1 are severe and those of severity 2 are mild. "c" is pending
    // with severity 3, so it shares the last line with the approved "b".
    expect(exceptionLines({ ...DAY, dailyExceptionlist: all })).toEqual([
      { kind: 'severe', text: 'd' },
      { kind: 'mild', text: 'a' },
      { kind: 'settled', text: 'b, c' },
    ]);
  });

  // "a" and "d" have no `approved` at all and count as pending, like the false of "c". A day of
  // null stands for the whole week, and day 2 has no approved exception.
  it.each([
    ['', null, 'abcd'],
    ['false', null, 'acd'],
    ['false', 1, 'a'],
    ['true', 2, ''],
  ] as const)('status "%s" on day %s leaves %s', (status, dayId, names) => {
    expect(
      filterExceptions(all, status, dayId)
        .map(({ exceptionStr }) => exceptionStr)
        .join(''),
    ).toBe(names);
  });
});

describe('editing a day', () => {
  const punch = { timeEntry: '09:00', editedTimeEntry: '09:00' };
  const dayWith = (
    one: TimesheetPunch,
    day: Partial<DailyTimesheet> = {},
    auditReasonSelected?: number,
  ) => ({ ...DAY, ...day, shiftList: [{ punchList: [one], auditReasonSelected }] });
  // Takes a picker's text, of which only "09:30" is kept. The original `timeEntry` has to stay as
  // it was, since the next tests compare with it.
  const moved = withTime(punch, '2024-01-05T09:30:00');

  // A reason is required if the type is missing or 2, as a number or as text. A reason of 0 is a
  // chosen one, so only a missing reason may be refused.
  it.each([
    [undefined, undefined, true],
    ['2', undefined, true],
    [2, 0, false],
    [1, undefined, false],
    [0, undefined, false],
  ])('reason type %s with reason %s is refused: %s', (auditReasonType, reason, isRefused) => {
    expect(lacksAuditReason(dayWith(moved, { auditReasonType }, reason))).toBe(isRefused);
  });

  it('does not count a time that was changed back', () => {
    const back = withTime(moved, '2024-01-05T09:00');
    // `timeEntryChanged` stays true after the time is set back, so it cannot decide alone whether
    // there is an edit.
    expect([moved.editedTimeEntry, back.timeEntryChanged]).toEqual(['09:30', true]);
    expect([lacksAuditReason(dayWith(back)), hasEdits(dayWith(back))]).toEqual([false, false]);
  });

  it('keeps a punch that is unticked after Delete', () => {
    // Delete marks the punches that are ticked. Removing the tick withdraws the deletion, and
    // ticking again does not bring it back.
    const deleted = withTickedDeleted(dayWith(withTick(punch, true))).shiftList?.[0].punchList?.[0];
    expect(deleted?.deleted).toBe(true);
    expect(withTick(withTick(deleted ?? {}, false), true).deleted).toBe(false);
  });

  // The comma inside "$1,112.50" must not split the pay. A total that is a plain number has hours
  // only.
  it.each([
    ['7.50, $1,112.50', '7.50', '$1,112.50'],
    [7.5, '7.5', ''],
    [null, '', ''],
  ])('splits the total %s', (dailyTotal, hours, pay) => {
    expect(splitTotal({ ...DAY, dailyTotal })).toEqual({ hours, pay });
  });

  it('has the trail of its punches before that of its adjustments, deleted ones too', () => {
    const adjustmentListIncludeDeleted = [
      { adjustmentId: 1, adjustmentStr: '', auditTrailList: [{ action: 'b' }] },
    ];
    const day = dayWith({ auditTrailList: [{ action: 'a' }] }, { adjustmentListIncludeDeleted });
    expect(auditTrailOf(day)).toEqual([{ action: 'a' }, { action: 'b' }]);
  });
});

describe('the paid hours of an exception', () => {
  const exception = {
    hours: 8,
    approvalAllowed: true,
    reasonCodeList: [
      { id: 1, paid: true },
      { id: 2, paid: false },
    ],
  };

  // A paid reason fills in the full 8 hours for 0 or an empty text, but leaves null and a figure
  // such as 3 alone. An unpaid reason sets 0, and an unknown one changes nothing.
  it.each([
    ['1', 0, 8],
    [1, '', 8],
    [1, null, null],
    [1, 3, 3],
    [2, 3, 0],
    [9, 3, 3],
  ])('reason %s makes of %s: %s', (approveReason, paidHours, paid) => {
    expect(withPayOfReason({ ...exception, approveReason, paidHours }).paidHours).toBe(paid);
  });

  // The hours are filled in on opening only while the exception is undecided and may be approved.
  // Otherwise the stored 0 stays.
  it.each([
    [{}, 8],
    [{ approve: true }, 0],
    [{ approvalAllowed: false }, 0],
  ])('opens %o with %s', (state, paid) => {
    expect(asOpened({ ...exception, approveReason: 1, paidHours: 0, ...state }).paidHours).toBe(
      paid,
    );
  });

  it('sends the exceptions that the user has left alone as they are now', () => {
    const opened = ['Late in', 'Late in'].map((exceptionStr) => ({ exceptionStr }));
    const present = opened.map((one) => ({ ...one, approve: true, approveReason: 2 }));
    const own = { ...opened[0], approve: true, approveReason: 1 };
    const decide = vi.fn(({ mine }) => mine);
    // The user changed the first exception, and so did someone else, so `decide` is asked about
    // it. The second is as it was opened, so its present version is taken without asking.
    const versions = { opened, mine: [own, opened[1]], present };
    expect(SHIFT_APPROVAL_RULES.merge(versions, decide)).toEqual([own, present[1]]);
    expect(decide).toHaveBeenCalledTimes(1);
  });

  // The limit is the 8 passed below, and 10 is lowered to it. Further decimals are cut off and not
  // rounded, a comma counts as a decimal point, and an unfinished "3." is kept so that typing can
  // go on.
  it.each([
    ['3.456', '3.45'],
    ['3.', '3.'],
    ['.', '0.'],
    ['.5', '0.5'],
    ['0,5', '0.5'],
    ['1.2.3', '1.2'],
    ['10', '8'],
    ['x', ''],
  ])('keeps of a typed %s: %s', (typed, kept) => {
    expect(typedPaidHours(typed, 8)).toBe(kept);
  });
});

describe('the amount of an adjustment', () => {
  // An empty amount is accepted, and so is a negative one. "Infinity" would pass a check for NaN
  // alone, so the number has to be finite.
  it.each([
    [null, true],
    [' ', true],
    ['-7.5', true],
    ['abc', false],
    ['Infinity', false],
  ])('%s is valid: %s', (hour, isValid) => {
    expect(hasValidAmount({ associateId: 1, hour })).toBe(isValid);
  });

  it('is named after the unit of its pay type', () => {
    const data = { associateId: 1, payTypeList: [{ value: 5, label: '', description: 'Units' }] };
    expect(amountLabel({ ...data, payTypeId: '5' })).toMatch(/Units$/);
    // Without a chosen pay type the unit is hours.
    expect(amountLabel(data)).toMatch(/Hours$/);
  });

  // The capitalised field comes first, and its 0 is an amount, so only a missing value may fall
  // back to the other spelling. Without `autoPopulate` nothing is proposed.
  it.each([
    [{ autoPopulate: true, ScheduledHours: 0, scheduledHours: 8 }, 0],
    [{ autoPopulate: true, scheduledHours: 8 }, 8],
    [{ scheduledHours: 8 }, null],
  ])('is proposed by %o as %s', (reply, amount) => {
    expect(proposedAmount(reply)).toBe(amount);
  });
});

it('sends no work organisation with a punch that was worked where it is charged', () => {
  const punch = { associateId: 1 };
  // The work store and department are filled in on purpose: they must be sent as null while the
  // punch counts as worked where it is charged. Once that is switched off, store 121 is sent.
  const charge = { ...chargeOfPunch(punch), workStoreId: 121, workDeptId: 3 };
  expect(punchWithCharge(punch, charge)).toMatchObject({
    workOrgEqualsChargeOrg: true,
    selectedWorkStoreId: null,
    selectedWorkDeptId: null,
  });
  expect(
    punchWithCharge(punch, { ...charge, workOrgSameAsCharge: false }).selectedWorkStoreId,
  ).toBe(121);
});

it('reads the hours by pay type, with none for a name without a figure', () => {
  // The names decide how many entries there are. The ";" at the end adds no empty one, and "B" has
  // no second figure to match, so it gets 0.
  expect(hoursByPayType({ dataType: 'A;B;', data: '7.5;' })).toEqual([
    { name: 'A', hours: 7.5 },
    { name: 'B', hours: 0 },
  ]);
  expect(hoursByPayType(null)).toEqual([]);
});
