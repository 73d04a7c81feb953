import { isSameValue } from '@app/common/records';
import type { PickerPerson } from '@app/components/master-schedule/person-picker';
import type { PageRecord } from '@app/domain/schedule/page-record';
import { type OffsetTool, timesForSending } from '@app/domain/schedule/quarter-hours';
import type { BidPost } from '@app/domain/schedule/schedule';
import type { Choice } from '@app/domain/session/choice';
import type { Credential } from '@app/domain/session/credential';
import { type Candidate, personOf } from './candidates';
import type { ScheduleViolation } from './violation';

type Id = Choice['value'];

/** The slots that identify an open shift in a request. */
export type VirtualSlots = Pick<Credential, 'paramLong1' | 'paramLong2' | 'paramString1'>;

/** Candidates for an open shift, in an order that the supervisor chooses. */
interface CandidateList extends PageRecord {
  sortTypeItemList?: Choice[] | null;
  sortByType?: Id | null;
  /** The violations of all candidates. */
  violationList?: ScheduleViolation[] | null;
}

export interface VirtualAssignment extends CandidateList {
  virtaulSchedule?: {
    startDate?: string;
    /** "9:00 AM - 5:30 PM" */
    schTimeStr?: string | null;
    startOffset?: number | null;
    endOffset?: number | null;
    orgName?: string;
  } | null;
  virEjcItems?: Choice[] | null;
  virtualEjcId?: Id | null;
  associateSelectorList?: Candidate[] | null;
  associateId?: Id | null;
}

export interface Bidder extends Candidate {
  bidSubmitId: number;
  /** A bid with status 0 can't be chosen. */
  bidSubmitStatus?: number | string;
  selectable?: boolean;
}

/** The bids on a posted shift. */
export interface VirtualBids extends CandidateList {
  virtualSchedule?: {
    indivScheduleId?: number;
    /** Date and time. */
    startDate?: string;
    endDate?: string;
    schDurationStr?: string | null;
    startOffset?: number | null;
    endOffset?: number | null;
    totalBids?: number;
    canManuallyDelete?: boolean;
  } | null;
  mEasBbBidPost?:
    | (Partial<BidPost> & {
        scheduleOrgName?: string;
        ejcName?: string;
        postedTimeStr?: string;
        endTimeStr?: string;
      })
    | null;
  postShiftHasSurrenderRequest?: boolean;
  /** The period of the surrendered shift, as the portal shows it. */
  mSurrenderRequest?: { startDate?: string; endDate?: string } | null;
  associateSelectorList?: Bidder[] | null;
  /** The id of the chosen bid, as text. */
  selectedBidSubmitId?: string | null;
  showApproveAndDeny?: boolean;
  canApprove?: boolean;
  canDeny?: boolean;
}

export interface PostedBean {
  displayStartEndTimeStr?: string;
  /** The deadline for bids. */
  cutOffTimeStr?: string;
  subDeptLaborTask?: string;
  selected?: boolean;
}

/** The bid as an entry of the person picker. Its value is the id of the bid, not of the bidder. */
export function bidderPerson(bidder: Bidder): PickerPerson {
  const { bidSubmitId, bidSubmitStatus, selectable } = bidder;
  const disabled = selectable === false || isSameValue(bidSubmitStatus, 0);
  return { ...personOf(bidder), value: bidSubmitId, disabled };
}

interface PostForm extends PageRecord {
  postBeanList?: PostedBean[] | null;
  disabledGigOfEmployeeType?: boolean;
  selectableIndivTypeItems?: Choice[] | null;
}

/** Offers one open shift to the chosen types of employees. */
export interface VirtualPost extends PostForm {
  primaryTypeSelected?: boolean;
  borrowedTypeSelected?: boolean;
  gigTypeSelected?: boolean;
  crowdSourcedTypeSelected?: boolean;
  canManuallyPost?: boolean;
  startOffsetTool?: OffsetTool | null;
  endOffsetTool?: OffsetTool | null;
}

/** The form that offers several open shifts at once. */
export interface VirtualPosts extends PostForm {
  /** Whether each type is chosen: primary, borrowed, gig, crowdsourced. */
  employeeTypes?: boolean[] | null;
}

/** Deletes one open shift. */
export interface VirtualDeletion extends PageRecord {
  virtualScheduleId?: number | null;
}

/** The types of employees. The labels are keys. */
const EMPLOYEE_TYPES = [
  { value: 1, field: 'primaryTypeSelected', label: 'additionalTranslation.Primary' },
  { value: 2, field: 'borrowedTypeSelected', label: 'additionalTranslation.Borrowed' },
  { value: 3, field: 'gigTypeSelected', label: 'additionalTranslation.Gig' },
  { value: 4, field: 'crowdSourcedTypeSelected', label: 'additionalTranslation.Crowdsourced' },
] as const;
const GIG = 3;
const USUAL_TYPES = [1, 2];
/** The first capability level at which the portal sends the types on offer. */
const MIN_LEVEL_FOR_OFFERED_TYPES = 27;

/** The types on offer, without those that a post has no field for. */
export function offeredTypes(post: PostForm, level: number) {
  const known = EMPLOYEE_TYPES.map(({ value, label }) => ({ value, label }));
  const { selectableIndivTypeItems: items, disabledGigOfEmployeeType } = post;
  const offered = level < MIN_LEVEL_FOR_OFFERED_TYPES ? known : (items ?? []);
  return offered
    .map(({ value, label }) => ({ value: Number(value), label }))
    .filter(({ value }) => known.some((type) => type.value === value))
    .map((type) => ({ ...type, isLocked: type.value === GIG && !!disabledGigOfEmployeeType }));
}

export function typesOfPost(post: VirtualPost): number[] {
  return EMPLOYEE_TYPES.filter(({ field }) => post[field]).map(({ value }) => value);
}

export function typesOfPosts({ employeeTypes }: VirtualPosts): number[] {
  if ((employeeTypes?.length ?? 0) < EMPLOYEE_TYPES.length) return USUAL_TYPES;
  return EMPLOYEE_TYPES.filter((_, index) => employeeTypes?.[index]).map(({ value }) => value);
}

export function postForSending(post: VirtualPost, types: ReadonlySet<number>): VirtualPost {
  const ticks = EMPLOYEE_TYPES.map(({ field, value }) => [field, types.has(value)]);
  return { ...timesForSending(post), ...Object.fromEntries(ticks) };
}

export function postsForSending(
  posts: VirtualPosts,
  types: ReadonlySet<number>,
  chosen: ReadonlySet<number>,
): VirtualPosts {
  return {
    ...posts,
    employeeTypes: EMPLOYEE_TYPES.map(({ value }) => types.has(value)),
    postBeanList: (posts.postBeanList ?? []).map((bean, index) => ({
      ...bean,
      selected: chosen.has(index),
    })),
  };
}
