/*
 * Pins down what ScheduleEditRequests.changed returns and asks for when a supervisor switches
 * store or department. Both services are replaced by mocks: one looks up child organizations in a
 * fixed table, the other returns the week it was sent. The tests read the resulting week or count
 * the calls, since some changes must not fetch schedules yet.
 */
import { TestBed } from '@angular/core/testing';
import { appState } from '@app/common/app-state';
import type { WeekSchedule } from '@app/domain/master-schedule/week-schedule';
import type { UserInfo } from '@app/domain/session/user-info';
import { ManagementService } from '@app/providers/management/management.service';
import { MasterScheduleService } from './master-schedule.service';
import { ScheduleEditRequests } from './schedule-edit-requests';

describe('a change of the week that a supervisor edits', () => {
  // The index supplies the ids: Bakery is 1 and Meat is 2.
  const [bakery, meat] = ['Bakery', 'Meat'].map((label, index) => ({ value: index + 1, label }));
  // Keyed by paramLong1, for both levels: 118, 121 and 134 are stores, 1 and 2 the departments.
  const children: Record<number, object> = {
    118: { showOrgSelector: true, childOrgItems: [bakery, meat] },
    121: { showOrgSelector: true, childOrgItems: [meat] },
    134: { showOrgSelector: false, childOrgItems: [] },
    1: { showOrgSelector: true, childOrgItems: [{ value: 11, label: 'Oven' }] },
    2: { showOrgSelector: true, childOrgItems: [{ value: 21, label: 'Counter' }] },
  };
  const findChildOrgsByParentOrg = vi.fn(async ({ paramLong1 }) => children[paramLong1]);
  const findWeeklySchedules = vi.fn(async (week: WeekSchedule) => week);
  const week: WeekSchedule = {
    selectedStoreId: 118,
    deptItems: [bakery, meat],
    selectedDeptId: 1,
    selectHrId: 7,
    subDeptItems: [{ value: 11, label: 'Oven' }],
    selectedSubDeptIdList: [11],
    associateSelectItemList: [{ value: 7, label: 'Nair, Priya' }],
  };
  let weeks: ScheduleEditRequests;

  beforeEach(() => {
    // The mocks are shared by the tests, so earlier calls would spoil the counts; their
    // implementations stay.
    vi.clearAllMocks();
    appState.userInfo = { credential: { associateId: 1, focusId: 1 } } as UserInfo;
    TestBed.configureTestingModule({
      providers: [
        { provide: ManagementService, useValue: { findChildOrgsByParentOrg } },
        { provide: MasterScheduleService, useValue: { findWeeklySchedules } },
      ],
    });
    weeks = TestBed.inject(ScheduleEditRequests);
  });
  afterEach(() => (appState.userInfo = null));

  // Department 1 survives in store 118, gives way to 2 in store 121, which has only Meat, and
  // stays in 134, which offers no children. The sub-department labels follow the department.
  it.each([
    ['with the same department', 118, 1, ['Oven']],
    ['with another one only', 121, 2, ['Counter']],
    ['without departments of its own', 134, 1, ['Oven']],
  ])('to a store %s sends nothing that the store lacks', async (_name, store, dept, parts) => {
    const before = { ...week, viewLevelIsDept: false };
    const after = await weeks.changed(before, { selectedStoreId: store });
    expect(after).toMatchObject({
      selectedStoreId: store,
      selectedDeptId: dept,
      selectHrId: null,
      selectedSubDeptIdList: [],
      associateSelectItemList: [],
    });
    expect((after.subDeptItems ?? []).map(({ label }) => label)).toEqual(parts);
    expect(findWeeklySchedules).not.toHaveBeenCalled();
  });

  it('to a department asks for its people, or first for its parts', async () => {
    await weeks.changed(week, { selectedDeptId: 2 });
    expect(findWeeklySchedules).toHaveBeenCalledExactlyOnceWith(
      expect.objectContaining({ selectedDeptId: 2, selectHrId: null }),
    );
    // With viewLevelIsDept false the parts are looked up instead. The schedule count stays at the
    // one call from above, and the single lookup shows that the first change made none.
    await weeks.changed({ ...week, viewLevelIsDept: false }, { selectedDeptId: 2 });
    expect(findWeeklySchedules).toHaveBeenCalledOnce();
    expect(findChildOrgsByParentOrg).toHaveBeenCalledOnce();
  });
});
