/*
 * Covers the steps that turn a supervisor's choice of associate or shift into the record to send:
 * one candidate's violations are ticked, the choice is marked, and marks from an earlier choice
 * are cleared. The offer with its ticks is built first and then merged into the data. Ids come as
 * numbers and as texts, which must count as equal.
 */
import { violationsOf, withViolationsOf } from './candidates';
import { type ReplacerData, replacementForSending, withViolationsAt } from './replacement';
import { matchingOwners, type SwapShift, withSwapShift } from './shift-swap';

const rule = (constraintName: string, associateId?: number | string) => ({
  constraintName,
  associateId,
  violationType: 3,
});
const people = [
  { associateId: 5001, hrName: 'Ortiz, Maya', isSelected: true },
  { associateId: 5005, hrName: 'Ruiz, Ana' },
];

describe('the violations of all candidates', () => {
  it('are ticked for one of them alone', () => {
    const all = [rule('Hours', 5001), rule('Rest', '5005'), rule('Leave', 5001)];
    // The text '5001' has to find the rules of the number 5001, which are the first and the third.
    const own = violationsOf(all, '5001').map((one) => ({ ...one, allowed: true }));
    expect(withViolationsOf(all, '5001', own).map(({ allowed }) => !!allowed)).toEqual([
      ...[true, false, true],
    ]);
  });
});

describe('a replacement', () => {
  // Violations belong to people by position: null to 5001, the Rest rule to 5005. Ticking position
  // 1 keeps the null.
  const offer = { mAssociateSelectorList: people, mViolationListForAll: [null, [rule('Rest')]] };
  const ticked = withViolationsAt(offer, 1, [{ ...rule('Rest'), allowed: true }]);
  const marks = [{ isSelected: false }, { isSelected: true }];

  it('of a whole shift marks one person, and carries their violations', () => {
    const sent = replacementForSending(offer, ticked, { associateId: '5005', isWhole: true });
    expect(sent).toMatchObject({
      associateId: '5005',
      mAssociateSelectorList: marks,
      mViolationList: [{ constraintName: 'Rest', allowed: true }],
    });
  });

  it('of a part changes the chosen part, the later of two', () => {
    const part = (transitionScheduleId: number, transientIsSelected: boolean) => ({
      transitionScheduleId,
      transientIsSelected,
    });
    // Parts 1 and 2 are both selected, and the later one counts. Its stored offer has no ticks and
    // must give way to the ticked one.
    const parts = [part(1, true), { ...part(2, true), ...offer }, part(3, false)];
    const data: ReplacerData = {
      ddsScheduleMasterSchedule: { transientTransitionScheduleList: parts },
    };
    const sent = replacementForSending(data, ticked, { associateId: 5005, isWhole: false });
    expect(sent.ddsScheduleMasterSchedule?.transientTransitionScheduleList).toMatchObject([
      parts[0],
      { mAssociateSelectorList: marks, mViolationListForAll: [null, [{ allowed: true }]] },
      parts[2],
    ]);
    // `toMatchObject` passes over extra properties, so the absence needs its own check. The
    // violations of a part travel inside that part.
    expect(sent).not.toHaveProperty('mViolationList');
  });
});

describe('the shifts for a swap', () => {
  const shift = (masterScheduleGroupId: number, weekDay: string): SwapShift => ({
    masterScheduleGroupId,
    weekDay,
    startTime: '9:00 AM',
    endTime: '5:30 PM',
  });
  const [monday, tuesday, friday] = ['Mon 01/04/2027', 'Tue 01/05/2027', 'Fri 01/08/2027'].map(
    (day, index) => shift(index + 1, day),
  );
  const owners = [
    { id: 5001, name: 'Ortiz, Maya', shifts: [monday, friday] },
    { id: 5005, name: 'Ruiz, Ana', shifts: [tuesday] },
    { id: 5006, name: 'Okafor, Sam', shifts: [] },
  ];

  // Name and weekday must both match, but one of several weekdays is enough: with 2 and 5, Maya is
  // found by her Friday and Ana by her Tuesday. Sam, without shifts, appears only when no weekday
  // is given.
  it.each<[string, number[], string[]]>([
    ['', [], ['Ortiz, Maya', 'Ruiz, Ana', 'Okafor, Sam']],
    ['O', [], ['Ortiz, Maya', 'Okafor, Sam']],
    ['', [1], ['Ortiz, Maya']],
    ['', [2, 5], ['Ortiz, Maya', 'Ruiz, Ana']],
    ['sam', [1], []],
  ])('of "%s" on the weekdays %j', (typed, weekdays, names) => {
    expect(matchingOwners(owners, typed, weekdays).map(({ name }) => name)).toEqual(names);
  });

  it('leave exactly one marked, whatever was chosen before', () => {
    // Monday's shift and Maya start out marked. Choosing shift 2, on Tuesday, has to clear both.
    const chosen = withSwapShift(
      {
        mAssociateSelectorList: people,
        mMasterScheduleListForAll: [[{ ...monday, isSelected: true }, friday], [tuesday]],
      },
      tuesday.masterScheduleGroupId,
    );
    const marked = (list: { isSelected?: boolean }[] | null) => list?.map((one) => one.isSelected);
    expect(marked(chosen.mAssociateSelectorList ?? null)).toEqual([false, true]);
    expect(chosen.mMasterScheduleListForAll?.map(marked)).toEqual([[false, false], [true]]);
  });
});
