import type {
  BidDetail,
  BidPost,
  EssScheduleData,
  ScheduleItem,
  Weeks,
} from '@app/domain/schedule/schedule';
import type { Credential } from '@app/domain/session/credential';
import { DAY_MS, readDateText } from '../../dates';
import type { LoggedInContext } from '../../operations';
import type { Department, Person, Store } from '../../store';

const DAYS_A_WEEK = 7;

/** Start, meal and end in hours; everybody goes through them in turn. */
const HOURS = [
  [7, 11, 15.5],
  [12, 16, 20.5],
  [9, 13, 17.5],
] as const;
const MEAL = 0.5;
export const HOURLY_RATE = 18.5;

/** Days from today and department of the shifts that nobody has yet. */
const OPEN_SHIFTS = [
  [1, 6],
  [2, 2],
  [2, 5],
  [5, 6],
  [9, 1],
] as const;

/** Works today, and has two days off in each seven. */
export function hoursOn(person: Person, daysFromToday: number) {
  const turn = ((daysFromToday % DAYS_A_WEEK) + DAYS_A_WEEK) % DAYS_A_WEEK;
  return turn === 3 || turn === 4 ? undefined : HOURS[(person.id + turn + 2) % HOURS.length];
}

/** The week that holds the asked day, and as many after it as are asked for. */
export function findSchedule(
  { paramBool1, paramBool2, paramInt2, paramString2 }: Credential,
  { store, session }: LoggedInContext,
): EssScheduleData {
  const { person } = session;
  const asked = paramString2 ? readDateText(paramString2, person) : store.day(0);
  const today = store.day(0).getTime();
  const monday = Math.round((asked.getTime() - today) / DAY_MS) - ((asked.getDay() + 6) % 7);
  const weeks = <Entry>(entries: (day: number) => Entry[]): Weeks<Entry> =>
    Array.from({ length: 1 + Number(paramInt2 ?? 0) }, (_, week) =>
      Array.from({ length: DAYS_A_WEEK }, (_, day) => entries(monday + week * DAYS_A_WEEK + day)),
    );
  return {
    message: '',
    multiWeeklyIntegratedList: weeks((day) => (paramBool1 ? segments(store, person, day) : [])),
    multiWeeklyEasBbBidPost: weeks((day) => (paramBool2 ? openShifts(store, person, day) : [])),
    sharedItems: [],
    sharedHrIds: [],
    selectedSharedHrIds: [],
    sharedToItems: [],
  };
}

function segments(store: Store, person: Person, day: number): ScheduleItem[] {
  const hours = hoursOn(person, day);
  if (!hours) return [];
  const [start, meal, end] = hours;
  const shift = {
    masterScheduleGroupId: person.id * 1000 + day + 500,
    isShared: false,
    associateId: person.id,
    associateName: person.name,
    canSwapMasterBySelf: day > 0,
    canReplaceMasterBySelf: day > 0,
    canSurrenderMasterSelf: day > 0,
    ...labels(store, person.store, departmentOf(store, person.department)),
  };
  return [
    { ...shift, ...work(start, meal) },
    { ...shift, modelType: 2, startTime: clock(meal), endTime: clock(meal + MEAL) },
    { ...shift, ...work(meal + MEAL, end) },
  ];
}

function work(from: number, to: number) {
  return {
    modelType: 1,
    startTime: clock(from),
    endTime: clock(to),
    schDurationMins: (to - from) * 60,
    costDollarStr: `$${((to - from) * HOURLY_RATE).toFixed(2)}`,
  };
}

function openShifts(store: Store, { store: home }: Person, day: number): BidPost[] {
  return OPEN_SHIFTS.filter(([on]) => on === day).map(([, department], index) => ({
    bidPostId: 3000 + day * 10 + index,
    schTimeStr: `${clock(12)} - ${clock(20.5)}`,
    schDurationStr: '8h',
    isShowNewBidRequest: true,
    isPremiumPay: index > 0,
    ...labels(store, home, departmentOf(store, department)),
  }));
}

/** The open shift with this id, while nobody has it. */
export function findBid(
  { paramLong1 }: Credential,
  { store, session }: LoggedInContext,
): BidDetail {
  const days = OPEN_SHIFTS.map(([day]) => day);
  const posts = days.flatMap((day) => openShifts(store, session.person, day));
  const mEasBbBidPost = posts.find(({ bidPostId }) => bidPostId === Number(paramLong1));
  return mEasBbBidPost
    ? { message: '', mEasBbBidPost }
    : { message: 'This shift is no longer open.' };
}

function labels(store: Store, home: number | null, department: Department | undefined) {
  const storeName = home ? store.org(home).name : 'Kerova Markets';
  const orgTypeName = department?.name ?? 'Management';
  return {
    orgName: `${storeName} ${orgTypeName}`,
    storeName: `${home ?? ''} ${storeName}`.trim(),
    storeNameOnly: storeName,
    orgTypeName,
    easJobCodeName: orgTypeName,
    payTypeShowName: 'Regular',
  };
}

function departmentOf(store: Store, id: number | null): Department | undefined {
  return store.company.departments.find((department) => department.id === id);
}

/** 15.5 is "3:30 PM". */
function clock(hours: number): string {
  const minutes = String((hours % 1) * 60).padStart(2, '0');
  return `${Math.floor(hours) % 12 || 12}:${minutes} ${hours < 12 ? 'AM' : 'PM'}`;
}
