/*
 * Follows open shifts from the request for a week, through the list by day and the form of one
 * shift, to the records that are sent, including posts to types of employees. The first day of the
 * week is read from the shared `appState`, so it is set before each test and reset afterwards.
 * Dates are written in the en-US format, which is why the locale is fixed too.
 */
import { appState } from '@app/common/app-state';
import { useLocale } from '@app/common/locale.fixture';
import type { UserInfo } from '@app/domain/session/user-info';
import {
  offeredTypes,
  postForSending,
  postsForSending,
  typesOfPost,
  typesOfPosts,
} from './virtual-offers';
import {
  chosenDays,
  virtualDays,
  virtualForSending,
  type VirtualShift,
  weekQuery,
  withDepartment,
} from './virtual-schedule';

const startWeeksOn = (weekStartDay: number) =>
  void (appState.userInfo = { weekStartDay } as UserInfo);

beforeEach(() => {
  useLocale('en-US');
  startWeeksOn(1);
});
afterEach(() => void (appState.userInfo = null));

const options = (...labels: string[]) =>
  labels.map((label, index) => ({ value: index + 1, label }));

describe('a week of open shifts', () => {
  // January 10, 2027 is a Sunday: the last day of a week that starts on Monday, but the first of
  // one that starts on Sunday.
  it.each([
    [1, '2027-01-06', '01/04/2027'],
    [1, '2027-01-10', '01/04/2027'],
    [0, '2027-01-10', '01/10/2027'],
  ])('that starts on weekday %i is asked for by its first day: %s', (first, day, sent) => {
    startWeeksOn(first);
    expect(weekQuery({ selectedStoreId: 118 }, day)).toEqual({
      selectedStoreId: 118,
      scheduleStatusId: 85,
      selectWeekFirstDayStr: sent,
    });
  });

  it('shows the shifts of one kind, day by day', () => {
    const row = (indivScheduleId: number, startDate: string, posted: boolean) => ({
      indivScheduleId,
      startDate,
      posted,
    });
    // The week runs from January 4 to 10, so row 4 is a day too late, and row 3 is not posted. Row
    // 5 has its date in another format and still joins row 2 on the 5th.
    const week = {
      virturlScheduleListForSup: [
        row(1, '01/10/2027', true),
        row(2, '01/05/2027', true),
        row(3, '01/05/2027', false),
        row(4, '01/11/2027', true),
        row(5, '2027-01-05', true),
      ],
    };
    const days = virtualDays(week, '2027-01-07', true);
    expect(
      days.map(({ date, rows }) => [date.getDate(), rows.map((one) => one.indivScheduleId)]),
    ).toEqual([
      [5, [2, 5]],
      [10, [1]],
    ]);
  });
});

describe('the form of an open shift', () => {
  const shift: VirtualShift = {
    daysItems: options('Sun', 'Mon', 'Tue'),
    virtualSubDeptId: 2,
    virtualEjcId: 21,
    virtualJobCodeId: '2',
    virEjcItems: options('Dairy'),
    virJobCodeItems: options('Clerk', 'Lead'),
    orgLaborJobMapping: [
      { subDeptId: '4', virEjcItems: options('Cutting'), virJobCodeItems: options('Clerk') },
      { subDeptId: 5, virEjcItems: options('Oven'), virJobCodeItems: options('Clerk', 'Lead') },
    ],
  };

  // Job code '2' is Lead. Department 4 offers only Clerk, so the code is cleared; department 5 has
  // Lead and keeps it, as the number from its list. Department 6 has no mapping, so the form's own
  // lists stay.
  it.each([
    [4, 'Cutting', null],
    [5, 'Oven', 2],
    [6, 'Dairy', 2],
  ])('takes the lists of department %i, and what they still offer', (department, task, jobCode) => {
    expect(withDepartment(shift, department)).toMatchObject({
      virtualSubDeptId: department,
      virtualEjcId: null,
      virtualJobCodeId: jobCode,
      virEjcItems: [{ label: task }],
    });
  });

  it('keeps its days where the portal writes them as texts in one list only', () => {
    const daysItems = [
      { value: '1', label: 'Mon' },
      { value: '3', label: 'Wed' },
    ];
    // `virtualForSending` looks days up in a set, where 3 and '3' differ. `chosenDays` first takes
    // the values from `daysItems`, so the day is not lost.
    const stored = { daysItems, selectedDayIndexArray: [3] };
    expect(virtualForSending(stored, chosenDays(stored)).selectedDayIndexArray).toEqual(['3']);
  });

  it('sends the chosen days by their values, and times of no day on a 12-hour clock', () => {
    const endOffsetTool = {
      offset: 70,
      offsetDay: 3,
      offsetHour: 17,
      offsetHour24: 17,
      offsetAP: 0,
    };
    // The result follows the order of `daysItems`, not of the set, and 9 is dropped because no
    // item has it. Hour 17 becomes 5 with `offsetAP` 1.
    const sent = virtualForSending({ ...shift, endOffsetTool }, new Set([3, 1, 9]));
    expect(sent.selectedDayIndexArray).toEqual([1, 3]);
    expect(sent.endOffsetTool).toEqual({ offsetDay: 0, offsetHour: 5, offsetAP: 1 });
  });
});

describe('the employee types of a post', () => {
  it('are those of the portal from level 27 on, as far as a post can hold them', () => {
    const items = options('Own', 'Borrowed', 'Flex', 'Agency', 'Students');
    // Below level 27 these items are ignored in favor of the four known types. From 27 on they
    // count, except Students, whose value 5 has no field in a post. Flex has value 3 and is
    // therefore the locked one.
    const post = { selectableIndivTypeItems: items, disabledGigOfEmployeeType: true };
    expect(offeredTypes(post, 26)).toHaveLength(4);
    expect(
      offeredTypes(post, 27).map(({ label, isLocked }) => label + (isLocked ? '!' : '')),
    ).toEqual(['Own', 'Borrowed', 'Flex!', 'Agency']);
    expect(offeredTypes({}, 27)).toEqual([]);
  });

  it('go as they were ticked', () => {
    expect(typesOfPost({ gigTypeSelected: true })).toEqual([3]);
    // A list shorter than the four types is not read at all and gives the usual 1 and 2. A full
    // list is read by position.
    expect(typesOfPosts({ employeeTypes: [true] })).toEqual([1, 2]);
    expect(typesOfPosts({ employeeTypes: [false, false, false, true] })).toEqual([4]);
    expect(postForSending({ primaryTypeSelected: true }, new Set([2]))).toMatchObject({
      primaryTypeSelected: false,
      borrowedTypeSelected: true,
      gigTypeSelected: false,
    });
    // Shifts are chosen by their index in the list, so the earlier tick on the first must
    // disappear.
    const posts = { postBeanList: [{ selected: true }, {}] };
    expect(postsForSending(posts, new Set([2]), new Set([1]))).toEqual({
      employeeTypes: [false, true, false, false],
      postBeanList: [{ selected: false }, { selected: true }],
    });
  });
});
