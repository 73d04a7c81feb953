/*
 * Shows one saved view of the ticket list in a form and has the portal store or remove it. The
 * record comes from the page parameters: the typed end value is written straight into it, while
 * the dates and the end time mode live in signals. `edited()` lays the signals over the record,
 * and both the unsaved check and saving use its result. Saving and removing meet in `send`, which
 * adds the credential and answers the page with the portal's list data if the call succeeds.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { hasPermission } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import { formatIonDate } from '@app/common/dates/control-texts';
import { parseDate } from '@app/common/dates/reading';
import { isAlike, isSameValue } from '@app/common/records';
import { serverLevel } from '@app/common/server-level';
import { text } from '@app/common/text';
import { DatePickerBox } from '@app/components/controls/date-picker-box/date-picker-box';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { TextField } from '@app/components/controls/form-field/text-field';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import {
  canSaveViews,
  EndTimeMode,
  endTimeUnits,
  type TicketFilter,
} from '@app/domain/tickets/saved-view';
import type { TicketListData } from '@app/domain/tickets/ticket';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { Portal } from '@app/providers/portal/portal';
import { TicketsService } from '@app/providers/tickets/tickets.service';
import { UiTool } from '@app/providers/ui/ui-tool';

/** Edits one saved view of the ticket list. */
@Component({
  selector: 'app-filter-view',
  imports: [
    AppForm,
    ChoiceField,
    CommonHeader,
    DatePickerBox,
    IonContent,
    PageFooter,
    PageHeader,
    TextField,
    TranslatePipe,
  ],
  templateUrl: './filter-view.page.html',
})
export class FilterViewPage {
  private readonly page = currentPage('filter-view');
  private readonly portal = inject(Portal);
  private readonly ticketsService = inject(TicketsService);
  private readonly uiTool = inject(UiTool);

  protected readonly canSave = canSaveViews(serverLevel(), hasPermission);
  protected readonly filter = this.page.parameters.filter;
  /**
   * Accepts a single value, a list or nothing: 'A' becomes "A", ['A', 'B'] becomes "A, B", and a
   * missing value becomes an empty text.
   */
  protected readonly orgTypes = [this.filter.orgTypes ?? []].flat().join(', ');
  protected readonly startDate = signal(controlText(this.filter.schStartDate));
  protected readonly endDate = signal(controlText(this.filter.schEndDate));
  protected readonly endTimeMode = signal(this.filter.endTimeMode);
  /** The initial value only. Writing the number back while the user types would delete an incomplete "1." or "-". */
  protected readonly endTimeValue = this.filter.endTimeValue;
  protected readonly endsAtDate = computed(() => isSameValue(this.endTimeMode(), EndTimeMode.DATE));
  protected readonly datePipe = [{ name: 'dateonly' }];
  protected readonly modes = [
    { value: EndTimeMode.DATE, label: text('dashboard.dashboardNewMain.date') },
    { value: EndTimeMode.NOW, label: text('task.taskQuestionList.now') },
  ];
  protected readonly units = endTimeUnits(this.filter).map(({ value, label }) => ({
    value,
    label: text(label),
  }));

  constructor() {
    // Taken after the signals are filled, so converting the dates for the picker does not count as
    // a change. The copy is deep because `edited()` copies only the top level and shares nested
    // values with the filter.
    const before = structuredClone(this.edited());
    holdsUnsaved(() => !isAlike(this.edited(), before));
  }

  protected setEndTimeValue(typed: string): void {
    // Blank input must be caught first, since `Number('')` is 0 and would look like a real value.
    // " 12 " is stored as 12, and "1." as 1.
    this.filter.endTimeValue = typed.trim() ? Number(typed) : null;
  }

  protected save(how: Pick<TicketFilter, 'saveAsNew'>): Promise<void> {
    // The operation is passed on as a plain function and later called without the service in front
    // of it, so it must not need `this` from the call.
    return this.send(this.ticketsService.saveFilter, { ...this.edited(), ...how });
  }

  protected async remove(): Promise<void> {
    const answers = { yes: 'tickets.ticketfilter.Remove', no: 'common.cancel', danger: true };
    if (await this.uiTool.confirm('tickets.ticketfilter.removeQuestion', answers))
      await this.send(this.ticketsService.removeFilter, this.filter);
  }

  private async send(
    operation: (filter: TicketFilter) => Promise<TicketListData>,
    filter: TicketFilter,
  ): Promise<void> {
    // Guards saving and removing alike: without the right to save views, both end here without a
    // request.
    if (!this.canSave) return;
    const { ok, reply } = await this.portal.call(() =>
      operation({ ...filter, credential: requestCredential() }),
    );
    if (ok) await this.page.answer(reply);
  }

  /**
   * The signals come after the spread, so they win over the values with which the filter was
   * opened.
   */
  private edited(): TicketFilter {
    return {
      ...this.filter,
      endTimeMode: this.endTimeMode(),
      schStartDate: this.startDate(),
      schEndDate: this.endDate(),
    };
  }
}

function controlText(shown: string | null | undefined): string | null {
  return shown ? formatIonDate(parseDate(shown)) : null;
}
