/*
 * Shows a request for access to a schedule and sends an acceptance, a denial or a deletion. One
 * method serves all three actions: it finds the service operation by name, calls it with the
 * credential from the page's slots, and closes the page if the call succeeds.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { requestCredential } from '@app/common/credential';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { RequestStatus } from '@app/components/requests/request-status';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';
import { Portal } from '@app/providers/portal/portal';
import { RequestsService } from '@app/providers/requests/requests.service';

/** A request to see a colleague's schedule: the colleague answers it, the requester can withdraw it. */
@Component({
  selector: 'app-view-access-request',
  imports: [CommonHeader, IonContent, PageFooter, PageHeader, RequestStatus, TranslatePipe],
  templateUrl: './view-access-request.page.html',
})
export class ViewAccessRequestPage {
  private readonly page = currentPage('view-access-request');
  private readonly portal = inject(Portal);
  private readonly requests = inject(RequestsService);

  protected readonly request = this.page.parameters.requestData;

  protected async send(action: 'accept' | 'deny' | 'delete'): Promise<void> {
    // The action completes the method name: 'deny' leads to denyScheduleShareRequest. The method
    // is then called without its service object, so it must not rely on `this`.
    const operation = this.requests[`${action}ScheduleShareRequest`];
    const credential = requestCredential(this.page.parameters.slots);
    const { ok } = await this.portal.call(() => operation(credential));
    // A failed call leaves the page open, so the user can try again.
    if (ok) await this.page.close();
  }
}
