import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { requestCredential } from '@app/common/credential';
import { RequestTypeCode as Kind } from '@app/domain/requests/request-list';
import type { RequestTab } from '@app/domain/schedule/ess-home';
import type { Choice } from '@app/domain/session/choice';
import { hasPage } from '@app/providers/navigation/has-page';
import { Pages } from '@app/providers/navigation/pages';
import { Portal } from '@app/providers/portal/portal';
import { UiTool } from '@app/providers/ui/ui-tool';
import { RequestsService } from './requests.service';

/** The kinds that an associate can begin: the form's tab, the operation that brings the form, and its slots. */
const NEW_REQUESTS = {
  [Kind.TimeOff]: ['TimeOff', 'enterTimeOffRequest', { paramLong1: 1, paramString2: '' }],
  [Kind.Availability]: [
    'Availability',
    'enterAvailabilityRequest',
    { paramLong1: 2, paramString2: '' },
  ],
  [Kind.AdditionalWork]: ['AdditionalWork', 'enterAdditionalWorkRequest', {}],
  [Kind.MissingPunch]: ['MissingPunch', 'enterMissingPunchRequest', {}],
  [Kind.PTO]: ['PTO', 'enterVacationRequest', {}],
  [Kind.Benefit]: ['Benefit', 'enterBenefitRequest', {}],
  [Kind.PersonalDay]: ['PersonalDay', 'enterPersonalDayRequest', {}],
  [Kind.Gig]: ['Gig', 'enterGigRequest', {}],
} as const;

type NewKind = keyof typeof NEW_REQUESTS;
export type RequestSegment = (typeof NEW_REQUESTS)[NewKind][0];

/** The ways to an associate's list of requests and to a new one. */
@Injectable({ providedIn: 'root' })
export class RequestPages {
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly requests = inject(RequestsService);
  private readonly router = inject(Router);
  private readonly uiTool = inject(UiTool);

  hasList(): boolean {
    return hasPage(this.router, 'review-requests');
  }

  hasForm(): boolean {
    return hasPage(this.router, 'add-requests');
  }

  openList(tabName?: RequestTab): Promise<unknown> {
    return this.pages.loadAndOpen(
      'review-requests',
      () => this.requests.enterMobileRequestList(requestCredential()),
      (dsRequestData) => ({ dsRequestData, tabName }),
    );
  }

  /** Offers the kinds that the user may create, and opens the form of the chosen one. */
  async create(): Promise<void> {
    const { ok, reply: permissions } = await this.portal.call(() =>
      this.requests.enterCreateNewRequestByEmployeeSelf(requestCredential()),
    );
    if (!ok) return;
    const actions = permissions
      .filter(({ value }) => value in NEW_REQUESTS)
      .map(({ value, label }) => ({
        label,
        run: () => this.openForm(value as NewKind, permissions),
      }));
    await this.uiTool.menu('schedule.newRequest', actions);
  }

  private openForm(kind: NewKind, permissions: Choice[]): Promise<unknown> {
    const [requestSegment, operation, slots] = NEW_REQUESTS[kind];
    return this.pages.loadAndOpen(
      'add-requests',
      () => this.requests[operation](requestCredential(slots)),
      (requestData) => ({ requestData, permissions, requestSegment }),
    );
  }
}
