import type { DayTimeRange } from '@app/domain/schedule/day-time-range';
import type { PageRecord } from '@app/domain/schedule/page-record';
import type { Choice } from '@app/domain/session/choice';
import type { Flag, RequestMessage } from './request-list';

export type ChoiceValue = Choice['value'] | null;

export interface SelectableDay {
  label: string;
  /** 0 Monday to 6 Sunday. */
  value: number;
  /** Whether the day is selected, in spite of the name. */
  noSelectionOption?: boolean;
}

/** The paid hours of one day. The values are those of `hoursList` and `minList`. */
export interface PtoHourEntry {
  [field: string]: unknown;
  ptoDayLabel?: string;
  ptoOffsetHour?: ChoiceValue;
  ptoOffsetMinute?: ChoiceValue;
}

export interface RotationWeek {
  weekNumber?: string;
  isApply?: boolean;
  /** Whether the week is within the selected cycle. */
  isEffective?: boolean;
}

/** All values are in hours. */
export interface BenefitBalance {
  code: string;
  earned?: number;
  taken?: number;
  pending?: number;
  /** The remaining hours, without those taken or pending. */
  available?: number;
}

/** The person who gets the request if nobody decides it in time. */
interface EscalationStep {
  name?: string;
  action?: string;
  escalateToRoleType?: string;
  escalateToRoleName?: string;
  escalateToSupervisorName?: string;
  escalateTime?: string;
  processOn?: string | null;
}

export interface MissingPunchEntry {
  punchType?: ChoiceValue;
  punchTypeLabel?: string;
  /** A display date-time text. */
  punchTimeStr?: string;
  punchOrgId?: ChoiceValue;
}

/** The form for a request of any kind. It is always sent and received whole; dates are display texts. */
export interface ScheduleRequestData extends PageRecord {
  requestTypeId?: number | string;
  requestSubTypeId?: number | string;
  editingRequestId?: number | null;
  /** The portal's label for the kind of request. */
  vacationMenuName?: string;
  /** The employee for whom a supervisor makes the request. */
  selectedFocusIndivId?: ChoiceValue;

  requestStatusCode?: string;
  requestStatusDesc?: string;
  canEdit?: Flag;
  /** Whether the owner can still cancel an approved request. */
  canCancel?: Flag;
  actionDate?: string;
  submitDate?: string;
  processReason?: string;
  easRequestMsg?: RequestMessage[] | null;
  escalationList?: EscalationStep[] | null;
  isRequireEmployeeAck?: Flag;
  employeeAckText?: string;

  minDate?: string | null;
  startDate?: string | null;
  endDate?: string | null;

  reasonItems?: Choice[] | null;
  reasonId?: ChoiceValue;
  isReasonCodeRequired?: boolean;
  taReasonCodeList?: Choice[] | null;
  taReasonCodeId?: ChoiceValue;
  /** Time off reads this spelling, the other kinds the next one. */
  taReasonCodeRequire?: boolean;
  taReasonCodeRequired?: boolean;
  /** The comment on the request. */
  logContent?: string | null;
  showRemovePrevTimeOff?: boolean;
  /** Removes the earlier time off or availability of the period. */
  clearData?: boolean;

  /** One letter for each week of the cycle, as in "Y-N". */
  rotationDescriptionStr?: string;
  rotationList?: RotationWeek[] | null;
  rotationNum?: ChoiceValue;
  rotationNumItemList?: Choice[] | null;

  /** The times of availability, or the hours taken off. */
  dayTimeRanges?: DayTimeRange[] | null;
  preferDayTimeRanges?: DayTimeRange[] | null;
  /** The template of a new range, and the new range when one is added. */
  inputDayTimeRange?: DayTimeRange | null;
  /** The selected weekdays, or those to which a range is added. */
  selectedDayIndexArray?: number[] | null;
  /** The weekday of the range that is saved. */
  dayIndex?: number;
  weekDayList?: SelectableDay[] | null;
  selectableDayList?: SelectableDay[] | null;

  /** 0 whole days, 1 hours, 2 hours and minutes. */
  timeLevel?: number | string;
  hoursList?: Choice[] | null;
  minList?: Choice[] | null;
  ptoHourList?: PtoHourEntry[] | null;
  totalRequestHoursShowStr?: string;
  payTypeItemList?: Choice[] | null;
  payTypeId?: ChoiceValue;
  selectedPayTypeShowName?: string;
  balanceDisplayName?: string;
  /** False once the user has confirmed the portal's question about the balance. */
  checkPayTypeBalance?: boolean;
  mBenefitList?: BenefitBalance[] | null;

  additionalHours?: number | string | null;
  additionalShifts?: number | string | null;
  canOutofAvailability?: boolean;

  /** A gig: work in another store. */
  toStoreId?: ChoiceValue;
  allStoreList?: Choice[] | null;
  isShowGigToDeptSelector?: boolean;
  deptList?: Choice[] | null;
  /** The single department that a supervisor selects. */
  orgIdToAddRole?: ChoiceValue;
  selectedDeptIdList?: ChoiceValue[] | null;
  laborTaskList?: Choice[] | null;
  ejcIdList?: ChoiceValue[] | null;

  punchList?: MissingPunchEntry[] | null;
  punchTypeItems?: Choice[] | null;
  punchOrgItems?: Choice[] | null;
}

/** The check before a save. A gig gets the last four fields, the other kinds the first four. */
export interface OverlapCheckReply extends PageRecord {
  hasOverlapMessage?: boolean;
  overlapMessageContent?: string;
  hasBenefitRequestMessage?: boolean;
  benefitRequestAlertContent?: string;
  errorMsg?: string;
  gigConfirmMessage?: string;
  /** 1 for a notice, 2 for a question. */
  alertMessageType?: number | string;
  gigEffectiveDeptIdList?: ChoiceValue[] | null;
}

export interface CancelCheckReply extends PageRecord {
  errorMsg?: string;
  torConfirmMessage?: string;
}

/**
 * The employee for whom a supervisor makes a request. After each choice, the portal sends the options for the next one.
 */
export interface SupRequestSetup extends PageRecord {
  requestTypeId?: ChoiceValue;
  newTypeItems?: Choice[] | null;
  storeList?: Choice[] | null;
  allStoreList?: Choice[] | null;
  selectedStoreId?: ChoiceValue;
  storeDisabled?: boolean;
  deptList?: Choice[] | null;
  selectedDeptId?: ChoiceValue;
  deptDisabled?: boolean;
  showSubDept?: boolean;
  subDeptList?: Choice[] | null;
  selectedSubDeptId?: ChoiceValue;
  subDeptDisabled?: boolean;
  associateSelectItems?: Choice[] | null;
  selectedFocusIndivId?: ChoiceValue;
  /** Only used for looking up a gig's options, with the gig's store and department in this record. */
  laborTaskList?: Choice[] | null;
}
