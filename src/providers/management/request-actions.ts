/*
 * Cancels approved requests and posts surrendered shifts, by sending the full detail with a new
 * credential through the portal. The guarded way to post is post: it confirms, then either sends
 * through postNow or leaves the sending to a page. Nothing is stored between calls.
 */
import { inject, Injectable } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import type { RequestDetail } from '@app/domain/management/request-detail';
import type { RequestSlots } from '@app/domain/requests/request-details';
import { Pages } from '@app/providers/navigation/pages';
import { Portal } from '@app/providers/portal/portal';
import { UiTool } from '@app/providers/ui/ui-tool';
import { ManagementService } from './management.service';

/** What a supervisor does with a request besides approving and denying it. Both answer whether it is done. */
@Injectable({ providedIn: 'root' })
export class RequestActions {
  private readonly management = inject(ManagementService);
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);

  async cancelApproved(detail: RequestDetail, slots: RequestSlots): Promise<boolean> {
    const credential = requestCredential(slots);
    // The credential comes after the spread, so it replaces one that the detail already carries.
    const { ok } = await this.portal.call(() =>
      this.management.cancelApprovedReqeust({ ...detail, credential }),
    );
    if (ok) this.uiTool.toast('supervisor.supRequestView.CancelSucc');
    return ok;
  }

  /** Asks first. Where the post breaks rules, a separate page has the supervisor allow them, and posts. */
  async post(detail: RequestDetail, slots: RequestSlots): Promise<boolean> {
    // Declining gives false, the same answer as a post that did not go through.
    if (!(await this.uiTool.confirm('supervisor.supRequestView.surrenderConfirm'))) return false;
    // A missing list and an empty one both count as no violations.
    if (!detail.mViolationListFrom?.length) return this.postNow(detail, slots);
    const opened = { requestDetailData: detail, slots };
    // An undefined result from the page becomes false.
    return !!(await this.pages.open('request-surrender-post', opened));
  }

  async postNow(detail: RequestDetail, slots: RequestSlots): Promise<boolean> {
    const credential = requestCredential(slots);
    const { ok } = await this.portal.call(() =>
      this.management.postSurrenderShift({ ...detail, credential }),
    );
    return ok;
  }
}
