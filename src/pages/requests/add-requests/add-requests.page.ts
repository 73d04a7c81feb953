/*
 * Frames a request form around a `RequestDraft` that is provided here, so every instance of the
 * page has its own draft and shares it with its child components. Construction opens the draft and
 * then starts completing it in the background, while the template follows the draft's signals. The
 * actions on offer are derived from the draft's state, and saving goes through that same check
 * before it reaches the `RequestSender`.
 */
import { Component, computed, ElementRef, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { allowedActions } from '@app/domain/requests/form-rules';
import type { RequestKind } from '@app/domain/requests/request-kinds';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { askBeforeBack } from '@app/providers/navigation/back-question';
import { Unsaved } from '@app/providers/navigation/unsaved';
import { keepLastDrawn } from '@app/providers/ui/drawing-failures';
import { AvailabilitySummary } from './availability-summary';
import { BalanceBars } from './balance-bars';
import { EmployeePickers } from './employee-pickers';
import { FormRows } from './form-rows';
import { KindStrip } from './kind-strip';
import { RequestDraft } from './request-draft';
import { RequestFacts } from './request-facts';
import { RequestHistory } from './request-history';
import { RequestSender } from './request-sender';

/** Writes a request of any kind, for oneself or for an employee, and shows or changes an existing one. */
@Component({
  selector: 'app-add-requests',
  imports: [
    AppForm,
    AvailabilitySummary,
    BalanceBars,
    CommonHeader,
    EmployeePickers,
    FormRows,
    IonContent,
    PageFooter,
    PageHeader,
    IonToolbar,
    KindStrip,
    RequestFacts,
    RequestHistory,
    TranslatePipe,
  ],
  providers: [RequestDraft, RequestSender],
  templateUrl: './add-requests.page.html',
})
export class AddRequestsPage {
  private readonly element = inject<ElementRef<Element>>(ElementRef).nativeElement;
  private readonly unsaved = inject(Unsaved);
  protected readonly draft = inject(RequestDraft);
  protected readonly sender = inject(RequestSender);
  protected readonly goBack = askBeforeBack(() => this.draft.isChanged());

  /** An existing availability request opens as a table, and becomes a form with Edit. */
  protected readonly showsSummary = signal(!this.draft.isNew && this.draft.isAvailability());
  /**
   * Has no actions as long as the draft has no state, which is why `save` reads it with `?.`.
   */
  protected readonly may = computed(() => {
    const state = this.draft.state();
    return state && allowedActions(state);
  });
  /**
   * True only if the kind has a 'punches' row and the list is missing or empty. A kind without
   * that row lacks nothing.
   */
  protected readonly lacksPunches = computed(
    () => !!this.draft.kind()?.rows.includes('punches') && !this.draft.form().punchList?.length,
  );

  constructor() {
    // The draft has to be opened before it is completed. A constructor cannot wait, so the promise
    // is dropped on purpose with `void`.
    this.draft.open();
    void this.draft.complete();
    keepLastDrawn(this.draft.replaced);
  }

  /** Save appears where Edit was, so a double tap on Edit would save and close. */
  protected skipSecondTap(event: MouseEvent): void {
    // `detail` counts clicks in quick succession: the second of a double tap has 2 and is stopped,
    // a single tap has 1 and passes. A click made with the keyboard has 0 and passes too.
    if (event.detail > 1) event.preventDefault();
  }

  protected async switchKind(kind: RequestKind, form: AppForm): Promise<void> {
    // Asks before anything changes, so a refusal leaves the kind, the entries and the shown errors
    // as they are.
    if (!(await this.unsaved.confirmDiscard(this.element))) return;
    // Errors shown for the old kind must not carry over to the fresh fields of the new one.
    form.showsErrors.set(false);
    await this.draft.switchKind(kind);
  }

  protected async save(): Promise<void> {
    const state = this.draft.state();
    // Checks the permission again at the moment of saving, so the call does not depend on which
    // buttons are drawn.
    if (state && this.may()?.save) await this.sender.save(state.kind);
  }
}
