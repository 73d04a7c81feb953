/*
 * Turns a list entry into a loaded request and an opened page. `open` first chooses by the entry's
 * source; the user's own requests go on to `openOwn`, which chooses by type between the common
 * form and a detail page. `decide` leads to a decision page where the type has no form of its own,
 * and otherwise falls back on `open`. The ids travel as slots, both in the credential of the
 * operation and in the parameters of the page.
 */
import { inject, Injectable } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import {
  allows,
  DECISION_PAGES,
  type RequestAction,
  slotsOf,
} from '@app/domain/requests/request-actions';
import type { RequestSlots } from '@app/domain/requests/request-details';
import type { ScheduleRequestData } from '@app/domain/requests/request-form';
import { kindOfType } from '@app/domain/requests/request-kinds';
import {
  type RequestListItem,
  RequestSource,
  RequestTypeCode as Type,
} from '@app/domain/requests/request-list';
import { Pages } from '@app/providers/navigation/pages';
import { SchedulingService } from '@app/providers/schedule/scheduling.service';
import { RequestsService } from './requests.service';

/** Loads the request of a list entry and opens the page for its source and type. */
@Injectable({ providedIn: 'root' })
export class RequestOpener {
  private readonly pages = inject(Pages);
  private readonly requests = inject(RequestsService);
  private readonly scheduling = inject(SchedulingService);

  /** `mayOpen` is asked before the form of a request opens. */
  async open(
    item: RequestListItem,
    mayOpen: (request: ScheduleRequestData) => Promise<boolean> = async () => true,
  ): Promise<unknown> {
    const slots = slotsOf(item);
    const credential = requestCredential(slots);
    const opened = <Detail>(requestData: Detail) => ({ requestData, slots });
    // The source may be text, and `switch` compares strictly, so '1' has to become 1 first. A
    // missing source becomes NaN and ends in the default, which opens nothing.
    switch (Number(item.requestSource)) {
      case RequestSource.Request:
        return this.openOwn(item, slots, mayOpen);
      case RequestSource.Schedule:
        return this.pages.loadAndOpen(
          'schedule-requests-details',
          () => this.requests.viewScheduleRequest(credential),
          opened,
        );
      case RequestSource.Share:
        return this.pages.loadAndOpen(
          'view-access-request',
          () => this.requests.viewScheduleShareRequest(credential),
          opened,
        );
      case RequestSource.ScheduleEdit:
        return this.pages.loadAndOpen(
          'schedule-edit-request',
          () => this.requests.viewScheduleEditRequest(credential),
          opened,
        );
      default:
        return undefined;
    }
  }

  /** Opens the page on which the user decides; for most requests that is their detail. */
  async decide(item: RequestListItem, action: RequestAction): Promise<unknown> {
    if (item.isBidRequest || !allows(item, action)) return undefined;
    // Goes without a `mayOpen`, so the form opens unasked. With the source 1, type 1 takes this
    // way to 'add-requests', while denying type 17 goes on to 'request-deny'.
    if (!hasDecisionPage(item)) return this.open(item);
    const slots = slotsOf(item);
    return this.pages.loadAndOpen(
      DECISION_PAGES[action],
      () => this.requests.viewRequestForTeammate(requestCredential(slots)),
      (requestDetailData) => ({ requestDetailData, slots }),
    );
  }

  private async openOwn(
    { mrequest }: RequestListItem,
    slots: RequestSlots,
    mayOpen: (request: ScheduleRequestData) => Promise<boolean>,
  ): Promise<unknown> {
    // For request 77 of type '13' the slots hold 77 and '13'; the type keeps the form in which the
    // entry had it, hence the conversions below.
    const { paramLong1: requestId, paramLong2: requestTypeId } = slots;
    const credential = requestCredential(slots);
    // A function, so that nothing is sent until the page loader calls it.
    const detail = () => this.requests.viewRequestForTeammate(credential);
    const opened = <Detail>(requestData: Detail) => ({ requestData, slots });
    // Loading and opening are separate steps here, because `mayOpen` has to see the loaded request
    // before the page appears. After a failed load it is not asked at all.
    const openForm = async (load: () => Promise<ScheduleRequestData>) => {
      const { ok, reply: requestData } = await this.pages.loadFor('add-requests', load);
      if (!ok || !(await mayOpen(requestData))) return undefined;
      const opening = { requestData, requestId, requestTypeId, reviewRequestId: 1 as const };
      return this.pages.open('add-requests', opening);
    };

    // Comes before the `switch`, so a type with a form never reaches the cases below. The add-role
    // case uses the same form but loads it through another operation.
    if (hasForm(requestTypeId)) return openForm(() => this.requests.viewOrEditRequest(credential));
    switch (Number(requestTypeId)) {
      case Type.ShiftBid:
        return this.pages.loadAndOpen(
          'schedule-bid-request',
          () => this.scheduling.enterShowBidPostDetailFromMyRequestOnDashboard(credential),
          (mbScheduleDetail) => ({ mbScheduleDetail }),
        );
      case Type.AddRole:
        // This operation takes the request's id in the field of the type.
        return openForm(() =>
          this.requests.viewAddRoleRequest({
            credential,
            requestTypeId: requestId,
            fromSup: false,
            mEasRequest: mrequest,
          }),
        );
      case Type.Relinquish:
        return this.pages.loadAndOpen('view-surrender-request', detail, opened);
      case Type.Replace:
      case Type.Swap:
        return this.pages.loadAndOpen('view-schedule-request', detail, opened);
      case Type.MissingPunch:
        return this.pages.loadAndOpen('new-punch-request', detail, (requestData) => ({
          ...opened(requestData),
          reviewRequestId: 1 as const,
        }));
      // A type without a form or a case sends nothing and opens nothing.
      default:
        return undefined;
    }
  }
}

/** Missing punches are written on the form, but shown on a page of their own. */
function hasForm(typeId: unknown): boolean {
  // The exception sends missing punches on to the `switch` in `openOwn`, and lets `decide` give
  // them a decision page.
  return !!kindOfType(typeId) && Number(typeId) !== Type.MissingPunch;
}

/**
 * Holds for own requests only; entries of the other sources are decided on their detail pages.
 */
function hasDecisionPage({ requestSource, mrequest }: RequestListItem): boolean {
  return Number(requestSource) === RequestSource.Request && !hasForm(mrequest?.requestTypeId);
}
