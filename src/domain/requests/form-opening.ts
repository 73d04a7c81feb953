import { isSameValue } from '@app/common/records';
import type { Choice } from '@app/domain/session/choice';
import type { ScheduleRequestData, SupRequestSetup } from './request-form';
import {
  kindOfType,
  type OfferedKind,
  REQUEST_KINDS,
  type RequestKind,
  type RequestSegment,
} from './request-kinds';

/** What the form page is opened with: for a new request, for an existing one, or for a supervisor's employee. */
export interface FormOpening {
  /** Missing only until a supervisor has selected the employee. */
  requestData?: ScheduleRequestData;
  requestSegment?: RequestSegment;
  /** The kinds of requests that the associate may make. */
  permissions?: Choice[];
  scRequestData?: SupRequestSetup;
  /** These three identify an existing request. */
  requestId?: number;
  requestTypeId?: number | string;
  reviewRequestId?: 1;
}

/** The initial kind of request; undefined for an existing request whose type has no form. */
export function openingKind(
  opening: FormOpening,
  offered: readonly OfferedKind[],
): RequestKind | undefined {
  const { requestData, requestSegment, scRequestData } = opening;
  if (isSameValue(opening.reviewRequestId, 1)) return kindOfType(opening.requestTypeId);
  const kinds = offered.map(({ kind }) => kind);
  return (
    REQUEST_KINDS.find(({ segment }) => segment === requestSegment) ??
    kindOfType(scRequestData?.requestTypeId) ??
    kinds.find(({ segment }) => segment === requestData?.vacationMenuName) ??
    kinds.at(0)
  );
}
