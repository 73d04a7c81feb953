/*
 * Keeps the whole escalation in the signal `choice` and sends it as one request for all tickets
 * handed to the page. Each change passes through `settledChoice` together with the offer, and the
 * lists of organization types and organizations are computed from the offer and the result, so
 * they follow the choice. `escalate` gives the form sender a callback that answers the page with
 * true.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { isBlank } from '@app/common/blank';
import { requestCredential } from '@app/common/credential';
import { isAlike } from '@app/common/records';
import { CheckField } from '@app/components/controls/form-field/check-field';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { Choice } from '@app/domain/session/choice';
import {
  escalateRequest,
  offeredOrgs,
  offeredOrgTypes,
  settledChoice,
  type TicketReassignData,
} from '@app/domain/tickets/escalation';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { Forms } from '@app/providers/portal/forms';
import { TicketsService } from '@app/providers/tickets/tickets.service';

/**
 * Each list starts at 1, so zero is not among the options. Hours end at 23 and minutes at 59,
 * since one more would be a full day or a full hour.
 */
const EXTRA_TIME = [
  { field: 'days', label: 'tickets.ticketfilter.days', options: upTo(30) },
  { field: 'hours', label: 'tickets.ticketfilter.hours', options: upTo(23) },
  { field: 'mins', label: 'tickets.ticketfilter.minutes', options: upTo(59) },
] as const;

/**
 * Escalates tickets to another position and organization, with extra time. The hints don't prevent sending, since the
 * portal checks the form.
 */
@Component({
  selector: 'app-ticket-escalate',
  imports: [
    CheckField,
    ChoiceField,
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    TranslatePipe,
  ],
  templateUrl: './ticket-escalate.page.html',
})
export class TicketEscalatePage {
  private readonly forms = inject(Forms);
  private readonly page = currentPage('ticket-escalate');
  private readonly ticketsService = inject(TicketsService);

  protected readonly offer = this.page.parameters.reassignOrgdata;
  protected readonly choice = signal(
    settledChoice(this.offer, this.page.parameters.ticketReassignData),
  );
  protected readonly extraTime = EXTRA_TIME;
  protected readonly positions = (this.offer.positions ?? []).map(asChoice);
  /**
   * Stays undefined if `offeredOrgTypes` returns no list, which the template can tell apart from
   * an empty one.
   */
  protected readonly orgTypes = computed(() =>
    offeredOrgTypes(this.offer, this.choice())?.map(asChoice),
  );
  protected readonly orgs = computed(() =>
    offeredOrgs(this.offer, this.choice()).map(({ orgId, orgName }) => ({
      value: orgId,
      label: orgName,
    })),
  );
  protected readonly isBlank = isBlank;

  constructor() {
    // `associateSelectionDisplay` belongs to the offer and not to `choice`, so it has to be
    // compared separately. It is a function because both parts must be read again at each check.
    const entered = () => [this.choice(), this.offer.associateSelectionDisplay];
    const before = structuredClone(entered());
    holdsUnsaved(() => !isAlike(entered(), before));
  }

  protected choose<F extends keyof TicketReassignData>(
    field: F,
    value: TicketReassignData[F],
  ): void {
    // The changed field overrides the old one in a copy, and the result is settled again, because
    // a new value can affect what the offer allows for the other fields.
    this.choice.update((choice) => settledChoice(this.offer, { ...choice, [field]: value }));
  }

  protected async escalate(): Promise<void> {
    const { nodeDetailIds } = this.page.parameters;
    // Built before sending, so the callback sends the choice as it was when the user submitted it.
    const request = escalateRequest(requestCredential(), nodeDetailIds, this.choice());
    await this.forms.send(
      () => this.ticketsService.escalateTicket(request),
      'task.toastSubmitSuccess',
      { close: () => this.page.answer(true) },
    );
  }
}

function asChoice({ id, name }: { id: Choice['value']; name: string }): Choice {
  return { value: id, label: name };
}

/**
 * Counts from 1 up to and including `last`: `upTo(3)` gives the values 1, 2 and 3 with the same
 * numbers as label texts, and `upTo(0)` gives an empty list.
 */
function upTo(last: number): Choice[] {
  return Array.from({ length: last }, (_, index) => ({ value: index + 1, label: `${index + 1}` }));
}
