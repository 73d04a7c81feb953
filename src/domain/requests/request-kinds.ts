import { isSameValue } from '@app/common/records';
import type { Choice } from '@app/domain/session/choice';
import type { CredentialSlots } from '@app/domain/session/credential';
import { RequestTypeCode } from './request-list';

export type RequestSegment =
  | 'TimeOff'
  | 'PersonalDay'
  | 'PTO'
  | 'Availability'
  | 'MissingPunch'
  | 'Benefit'
  | 'AdditionalWork'
  | 'Gig';

/** The rows of a form. `shownRows` has further conditions for each of them. */
export type FormRow =
  | 'dates'
  | 'allDay'
  | 'ranges'
  | 'availability'
  | 'removeAvailability'
  | 'reason'
  | 'payType'
  | 'taReason'
  | 'comment'
  | 'removePrevious'
  | 'recurrence'
  | 'actionDate'
  | 'hours'
  | 'additionalWork'
  | 'gig'
  | 'punches';

type NewForm<Suffix extends string = ''> =
  `enter${'TimeOff' | 'PersonalDay' | 'Vacation' | 'Availability' | 'Benefit' | 'AdditionalWork' | 'Gig'}Request${Suffix}`;

export interface RequestKind {
  type: number;
  segment: RequestSegment;
  icon: string;
  /** A text key that replaces the portal's label. */
  label?: string;
  /** The portal's setting that can disable this kind. */
  setting?: string;
  /** The operations that create a form, for the associate and below for a supervisor. */
  own: NewForm | 'enterMissingPunchRequest';
  slots?: Partial<CredentialSlots>;
  supervisor: NewForm<'ForSup'> | 'enterCreateRequestForSupWithRequestType';
  rows: readonly FormRow[];
  /** The heading over the hours of each day. */
  hoursTitle?: string;
  /** The member by which the portal requires a time and attendance reason. */
  taReasonFlag?: 'taReasonCodeRequire';
  /** Whether an end date is required. */
  needsEnd?: true;
  /** The portal's check before the save. */
  check?: 'overlap' | 'gig';
  save:
    | 'saveTimeOffRequest'
    | 'saveBenefitDayRequest'
    | 'saveAdditionalWorkRequest'
    | 'saveGigRequest'
    | 'submitAddMissingPunch';
  /** The operation that cancels an approved request, if there is one. */
  cancel?: 'cancelApprovedTORReqeustByEmployee' | 'cancelApprovedGigReqeustByTeammate';
}

/** The kinds of request that are written on the form page. Swaps, bids and surrenders begin at a shift instead. */
export const REQUEST_KINDS: readonly RequestKind[] = [
  {
    type: RequestTypeCode.TimeOff,
    segment: 'TimeOff',
    icon: 'v30-time-quarter',
    own: 'enterTimeOffRequest',
    slots: { paramLong1: 1, paramString2: '' },
    supervisor: 'enterTimeOffRequestForSup',
    rows: [
      'allDay',
      'dates',
      'ranges',
      'reason',
      'taReason',
      'comment',
      'removePrevious',
      'recurrence',
    ],
    taReasonFlag: 'taReasonCodeRequire',
    check: 'overlap',
    save: 'saveTimeOffRequest',
    cancel: 'cancelApprovedTORReqeustByEmployee',
  },
  {
    type: RequestTypeCode.PersonalDay,
    segment: 'PersonalDay',
    icon: 'v30-Vector',
    own: 'enterPersonalDayRequest',
    supervisor: 'enterPersonalDayRequestForSup',
    rows: [
      'dates',
      'reason',
      'taReason',
      'comment',
      'removePrevious',
      'recurrence',
      'actionDate',
      'hours',
    ],
    hoursTitle: 'requestForm.personalDayHours',
    check: 'overlap',
    save: 'saveTimeOffRequest',
  },
  {
    type: RequestTypeCode.PTO,
    segment: 'PTO',
    icon: 'v30-PTO',
    setting: 'CAN_CREATE_PTO_REQUEST_ON_MOBILE',
    own: 'enterVacationRequest',
    supervisor: 'enterVacationRequestForSup',
    rows: ['dates', 'reason', 'taReason', 'comment', 'removePrevious', 'actionDate', 'hours'],
    check: 'overlap',
    save: 'saveTimeOffRequest',
  },
  {
    type: RequestTypeCode.Availability,
    segment: 'Availability',
    icon: 'v30-calendar-check',
    setting: 'APP_SHOW_AVAILABILITY',
    own: 'enterAvailabilityRequest',
    slots: { paramLong1: 2, paramString2: '' },
    supervisor: 'enterAvailabilityRequestForSup',
    rows: [
      'removeAvailability',
      'dates',
      'availability',
      'reason',
      'comment',
      'recurrence',
      'actionDate',
    ],
    check: 'overlap',
    save: 'saveTimeOffRequest',
  },
  {
    type: RequestTypeCode.MissingPunch,
    segment: 'MissingPunch',
    icon: 'v30-warning-error',
    setting: 'APP_SHOW_MISSINGPUNCH',
    own: 'enterMissingPunchRequest',
    supervisor: 'enterCreateRequestForSupWithRequestType',
    rows: ['reason', 'punches', 'comment'],
    save: 'submitAddMissingPunch',
  },
  {
    type: RequestTypeCode.Benefit,
    segment: 'Benefit',
    icon: 'v30-time-add',
    own: 'enterBenefitRequest',
    supervisor: 'enterBenefitRequestForSup',
    rows: [
      'dates',
      'reason',
      'payType',
      'taReason',
      'comment',
      'removePrevious',
      'actionDate',
      'hours',
    ],
    needsEnd: true,
    check: 'overlap',
    save: 'saveBenefitDayRequest',
    cancel: 'cancelApprovedTORReqeustByEmployee',
  },
  {
    type: RequestTypeCode.AdditionalWork,
    segment: 'AdditionalWork',
    icon: 'v30-time-add',
    label: 'schedule.additionalWork.AdditionalWork',
    own: 'enterAdditionalWorkRequest',
    supervisor: 'enterAdditionalWorkRequestForSup',
    rows: ['dates', 'comment', 'actionDate', 'additionalWork'],
    needsEnd: true,
    save: 'saveAdditionalWorkRequest',
  },
  {
    type: RequestTypeCode.Gig,
    segment: 'Gig',
    icon: 'v30-gig',
    own: 'enterGigRequest',
    supervisor: 'enterGigRequestForSup',
    rows: ['dates', 'gig', 'comment'],
    check: 'gig',
    save: 'saveGigRequest',
    cancel: 'cancelApprovedGigReqeustByTeammate',
  },
];

export function kindOfType(type: unknown): RequestKind | undefined {
  return REQUEST_KINDS.find((kind) => isSameValue(kind.type, type));
}

export interface OfferedKind {
  kind: RequestKind;
  /** A text key or the portal's text. */
  label: string;
}

/** The kinds of the portal's list, in its order, without those that have no form or that a setting switches off. */
export function offeredKinds(
  items: readonly Choice[] | null | undefined,
  isOn: (setting: string) => boolean,
): OfferedKind[] {
  return (items ?? []).flatMap(({ value, label }) => {
    const kind = kindOfType(value);
    if (!kind || (kind.setting && !isOn(kind.setting))) return [];
    return { kind, label: kind.label ?? label };
  });
}
