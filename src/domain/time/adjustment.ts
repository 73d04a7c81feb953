/*
 * Models one timesheet adjustment as a flat record that goes to the portal and back. The charged
 * organization in it is lifted out by `chargeOfAdjustment`, changed as a `Charge`, and written
 * back by `adjustmentWithCharge`. The merge rules group the fields that must be decided together
 * and put each group into words with the same helpers.
 */
import { getItemsByIds, labelOf } from '@app/common/records';
import { text } from '@app/common/text';
import { fieldRules } from '@app/domain/portal/merge';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Choice } from '@app/domain/session/choice';
import { type Charge, chargeWords } from './charge';
import type { WeekDay } from './weekly-timesheet';

type Id = Choice['value'];

/** An amount for one pay type, on a day or in a week. The record is sent back whole. */
export interface AdjustmentData extends PortalReply {
  adjustmentId?: number;
  associateId: number;
  adjustmentCodeList?: Choice[] | null;
  adjustmentCodeId?: Id | null;
  selectDayId?: Id | null;
  weekly?: boolean | null;
  hideWeeklyAdjustment?: boolean;
  chargeStoreList?: Choice[] | null;
  storeId?: Id | null;
  chargeDeptList?: Choice[] | null;
  deptId?: Id | null;
  jobCodeItems?: Choice[] | null;
  jobCodeId?: Id | null;
  /** `description` is the unit of the pay type. */
  payTypeList?: (Choice & { description?: string | null })[] | null;
  payTypeId?: Id | null;
  /** The amount, even if its unit is not hours. */
  hour?: number | string | null;
  auditReasonCodeList?: Choice[] | null;
  auditReasonCodeId?: Id | null;
  weekDayList?: WeekDay[] | null;
}

/** The unit hangs on the pay type, so neither changes without the amount. */
export const ADJUSTMENT_RULES = fieldRules<AdjustmentData>([
  {
    label: 'supervisor.ta.adjustment.Adjustment',
    fields: ['adjustmentCodeId', 'payTypeId', 'hour'],
    along: ['payTypeList'],
    // A missing amount is worded as 0. With an `hour` of 2 and a pay type described as "Days", the
    // last part is "2" and the text for days.
    words: (data) =>
      [
        labelOf(data.adjustmentCodeList, data.adjustmentCodeId),
        labelOf(data.payTypeList, data.payTypeId),
        `${data.hour ?? 0} ${text(amountLabel(data))}`,
      ].join(', '),
  },
  {
    label: 'supervisor.ta.dailyTimesheet.ChargeOrgJobCode',
    fields: ['storeId', 'deptId', 'jobCodeId'],
    along: ['chargeDeptList', 'jobCodeItems'],
    words: (data) => chargeWords(chargeOfAdjustment(data)),
  },
  {
    label: 'supervisor.ta.adjustment.AuditReason',
    fields: ['auditReasonCodeId'],
    words: (data) => labelOf(data.auditReasonCodeList, data.auditReasonCodeId),
  },
]);

export interface ProposedAmount extends PortalReply {
  autoPopulate?: boolean;
  ScheduledHours?: number | null;
  scheduledHours?: number | null;
}

/** The first capability level at which the portal suggests an amount. */
export const MIN_LEVEL_FOR_PROPOSED_AMOUNTS = 29;

/**
 * The keys must match the pay type's `description` exactly, including the case.
 */
const AMOUNT_LABELS = new Map<unknown, string>([
  ['Dollars', 'supervisor.ta.hoursAndPay.Dollars'],
  ['Units', 'supervisor.ta.adjustment.Units'],
  ['Days', 'task.myTask.Days'],
]);

export function amountLabel({ payTypeList, payTypeId }: AdjustmentData): string {
  // Without a selected pay type, or with a unit not in the map, the label falls back to hours.
  const kind = getItemsByIds(payTypeList, payTypeId).at(0)?.description;
  return AMOUNT_LABELS.get(kind) ?? 'supervisor.ta.adjustment.Hours';
}

/** An empty amount counts as zero. */
export function hasValidAmount({ hour }: AdjustmentData): boolean {
  // The text "7,5" becomes NaN and fails, while "" becomes 0 and passes. Negative amounts pass
  // too.
  return Number.isFinite(Number(hour ?? 0));
}

export function proposedAmount(reply: ProposedAmount): number | null {
  // Either spelling of the hours is accepted, the capitalized one first. A proposal of 0 is kept,
  // since `??` skips only null and undefined.
  return reply.autoPopulate === true
    ? (reply.ScheduledHours ?? reply.scheduledHours ?? null)
    : null;
}

export function chargeOfAdjustment(data: AdjustmentData): Charge {
  const { storeId, deptId, jobCodeId } = data;
  const lists = {
    stores: data.chargeStoreList,
    depts: data.chargeDeptList,
    jobCodes: data.jobCodeItems,
  };
  // `workOrgSameAsCharge` stays undefined, which marks a form without a work organization.
  return { ...lists, storeId, deptId, jobCodeId };
}

export function adjustmentWithCharge(data: AdjustmentData, charge: Charge): AdjustmentData {
  const { storeId, deptId, jobCodeId } = charge;
  // The departments and job codes go back together with the ids, so that the options still fit the
  // selection. The store list is kept from `data`.
  return {
    ...data,
    storeId,
    deptId,
    jobCodeId,
    chargeDeptList: charge.depts,
    jobCodeItems: charge.jobCodes,
  };
}
