/*
 * Runs the real `WeekReview` and the real filter lists against a fake `TaService` and a fake
 * `UiTool`. `open()` prepares the user, the server level and the page's parameters, performs the
 * first load and returns the review with its fakes. The fake weeks echo the employee and the week
 * they were asked for, so a test can read from the result which request led to it.
 */
import { TestBed } from '@angular/core/testing';
import { appState } from '@app/common/app-state';
import { Refusal } from '@app/domain/portal/reply-check';
import type { Credential } from '@app/domain/session/credential';
import type { UserInfo } from '@app/domain/session/user-info';
import type { TaException } from '@app/domain/time/exceptions';
import type { TaFilterData, TimesheetOpening } from '@app/domain/time/timesheet-filter';
import { provideCurrentPage } from '@app/providers/navigation/pages.fixture';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { TaService } from '@app/providers/time/ta.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { WeekReview } from './week-review';

/**
 * `items(1, 2)` gives the values 1 and 2 with the labels "Item 1" and "Item 2".
 */
const items = (...values: number[]) => values.map((value) => ({ value, label: `Item ${value}` }));
const WEEK = '01/08/2024';
const NEXT_WEEK = '01/15/2024';

async function open(level: number, opening: Partial<TimesheetOpening> = {}) {
  appState.userInfo = { credential: {} } as UserInfo;
  // Store 1 has the departments 11 and 12, any other store has none. Employee 52 is listed before
  // 51, yet the tests expect 51 to be selected, so the reply's order doesn't decide. The day id is
  // 1 in `WEEK` and 8 in any other week.
  const ta = {
    findChildOrgsByParentOrg: vi.fn(async ({ paramLong1 }: Credential) => ({
      deptItems: paramLong1 === 1 ? items(11, 12) : [],
    })),
    getAssociateSelection: vi.fn(async (_credential: Credential) => ({
      associateItems: items(52, 51),
    })),
    findWeeklyTimeSheet: vi.fn(
      async ({ selectedAssociateId, selectedWeekDayStr }: TaFilterData) => ({
        associateId: selectedAssociateId,
        calendarId: 7,
        weekDayList: [{ dayId: selectedWeekDayStr === WEEK ? 1 : 8 }],
      }),
    ),
    findTaExceptions: vi.fn(async () => ({ taExceptions: [{ exceptionId: 1 }] })),
    findWeeklyTimeSheetInformation: vi.fn(async () => ({ hideEarnedTaken: true })),
  };
  const uiTool = {
    toast: vi.fn(),
    showError: vi.fn(),
    showLoading: vi.fn(),
    hideLoadingOf: vi.fn(),
  };
  // A test's own filter data comes last and overrides these defaults, even with null.
  const filterData = {
    storeItems: items(1, 2),
    selectedView: 0,
    selectedWeekDayStr: WEEK,
    ...opening.filterData,
  };
  TestBed.configureTestingModule({
    providers: [
      WeekReview,
      provideCurrentPage({ firstInit: true, ...opening, filterData }),
      { provide: TaService, useValue: ta },
      { provide: UiTool, useValue: uiTool },
    ],
  });
  // The level has to be set before the first load, which already depends on it for the form of the
  // departments.
  TestBed.inject(AppDataService).set('NEED_SEVER_CODE_VERSION', String(level));
  const review = TestBed.inject(WeekReview);
  // The review doesn't load by itself when created; on the real page the constructor of `TaPage`
  // makes this call.
  await review.reload();
  return { review, ta, uiTool };
}

// `appState` is shared by the tests of this file, so the user set by `open()` has to be removed
// again.
afterEach(() => {
  appState.userInfo = null;
  TestBed.inject(AppDataService).set('NEED_SEVER_CODE_VERSION', '');
});

// The two levels enclose the switch: at 19 only department 11 is sent, at 20 both are sent as a
// list.
it.each([
  [19, { paramLong1: 11 }],
  [20, { paramLongs: [11, 12] }],
])('at level %s asks for the employees of %o', async (level, slots) => {
  const { review, ta } = await open(level, { currentSegment: 'exceptions' });
  // The user's credential is empty, so the request holds nothing but the slots and the two fields
  // added to them.
  expect(ta.getAssociateSelection.mock.lastCall?.[0]).toEqual({
    ...slots,
    paramInt1: 0,
    paramString1: WEEK,
  });
  expect(review.filter()).toMatchObject({
    selectedStoreId: 1,
    selectedAssociateId: 51,
    weekCalendarId: 7,
  });
  // Departments are selected and the exceptions tab is open, so it is the server level alone that
  // prevents this request.
  expect(ta.findTaExceptions).not.toHaveBeenCalled();
});

// Employee 99 isn't among the loaded 52 and 51. Completing the filter puts the opener's id back
// after loading, whereas a change of view selects anew from the list.
it("keeps the opener's employee until the list is loaded again", async () => {
  const { review } = await open(25, { filterData: { selectedAssociateId: 99 } });
  expect(review.week()?.associateId).toBe(99);
  await review.change({ selectedView: 1 });
  expect(review.week()?.associateId).toBe(51);
});

it("opens a named employee's week even where the store lists nobody", async () => {
  // Store 2 has no departments, which empties the employee list. The employee survives because the
  // opener also sent an item for 99, which is added again afterwards.
  const filterData = { selectedStoreId: 2, employeeItems: items(99), selectedAssociateId: 99 };
  const { review } = await open(25, { filterData });
  expect(review.week()?.associateId).toBe(99);
});

// A later change loads employees only with a view, but completing the filter skips that condition.
it('lists the employees at first even where the portal has chosen no view', async () => {
  const { review } = await open(25, { filterData: { selectedView: null } });
  expect(review.week()?.associateId).toBe(51);
});

it('keeps an employee who came without a department into another week', async () => {
  // With `firstInit` false nothing is completed, and without departments before or after the
  // change the lists aren't loaded, so only the week differs.
  const filterData = { employeeItems: items(99), selectedAssociateId: 99 };
  const { review, uiTool } = await open(25, { firstInit: false, filterData });
  await review.change({ selectedWeekDayStr: NEXT_WEEK });
  expect(review.week()).toMatchObject({ associateId: 99, weekDayList: [{ dayId: 8 }] });
  expect(uiTool.toast).not.toHaveBeenCalled();
});

it.each([{ selectedAssociateId: 52 }, { selectedWeekDayStr: NEXT_WEEK }])(
  'still names what it holds when %o fails',
  async (change) => {
    const { review, ta, uiTool } = await open(25);
    const filter = review.filter();
    const week = review.week();
    // Fails just the next request. The first week has been loaded by then, so there is something
    // to keep.
    ta.findWeeklyTimeSheet.mockRejectedValueOnce(new Refusal('No'));
    await review.change(change);
    expect([review.filter(), review.week()]).toEqual([filter, week]);
    expect(uiTool.showError).toHaveBeenCalledExactlyOnceWith('No');
  },
);

it('keeps the information while it loads again, but not that of another employee', async () => {
  const { review, ta } = await open(25);
  await review.showTab('information');
  // A promise that never settles holds the information in its loading state, where the test can
  // look at it. For the same reason the calls below can't be awaited. The counts include the first
  // load by `showTab()`: 2 after the reload, 3 after the change of employee.
  const find = ta.findWeeklyTimeSheetInformation.mockReturnValue(new Promise(() => undefined));
  void review.reload();
  await vi.waitFor(() => expect(find).toHaveBeenCalledTimes(2));
  expect(review.information()).toBeDefined();
  void review.change({ selectedAssociateId: 52 });
  await vi.waitFor(() => expect(find).toHaveBeenCalledTimes(3));
  expect(review.information()).toBeUndefined();
});

// Without departments there are no employees, hence no week to request. That is a valid empty
// result and not a failure, so it replaces the former store's data.
it('shows nothing of the former store for one without departments', async () => {
  const { review, uiTool } = await open(25, { currentSegment: 'exceptions' });
  await review.change({ selectedStoreId: 2 });
  expect(review.filter()).toMatchObject({
    selectedDeptIds: [],
    employeeItems: [],
    selectedAssociateId: null,
  });
  expect([review.week(), review.exceptions()]).toEqual([undefined, []]);
  expect(uiTool.toast).toHaveBeenCalledWith('supervisor.ta.ta.Departmentisrequired');
});

it("turns to an exception's employee and keeps the chosen day, but not into another week", async () => {
  const { review } = await open(25, { currentSegment: 'exceptions' });
  review.dayId.set(1);
  // Employee 60 isn't in the list of two and is added as the third. The new week has day 1 as
  // well, so the chosen day stays; the next week has only day 8, which resets it to null.
  await review.turnTo({ associateId: 60, associateName: 'Unlisted' } as TaException);
  expect([
    review.week()?.associateId,
    review.filter().employeeItems?.length,
    review.dayId(),
  ]).toEqual([60, 3, 1]);
  await review.change({ selectedWeekDayStr: NEXT_WEEK });
  expect(review.dayId()).toBeNull();
});
