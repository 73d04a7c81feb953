/*
 * Shows the violations that came with the request, lets the supervisor edit them in the list
 * component, and answers with the same record carrying the edited list. One signal holds the list:
 * the template binds it two ways, the back question compares it and the submit button depends on
 * it. Submitting stays disabled until allAllowed accepts the current list.
 */
import { Component, computed, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { ViolationList } from '@app/components/management/violation-list';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { allAllowed, needsAction } from '@app/domain/master-schedule/violation';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { askBeforeBack } from '@app/providers/navigation/back-question';
import { currentPage } from '@app/providers/navigation/pages';

/** What a change to a shift would break. It goes on once the supervisor has allowed all of it. */
@Component({
  selector: 'app-unassign-violation-list',
  imports: [CommonHeader, IonContent, PageFooter, PageHeader, TranslatePipe, ViolationList],
  template: `
    <ion-header>
      <app-common-header [title]="'supervisor.unassignViolationList.title' | translate" />
    </ion-header>
    <ion-content>
      <app-violation-list
        [heading]="'supervisor.unassignViolationList.Violation' | translate"
        [hasBox]="needsAction"
        [(violations)]="violations"
      />
    </ion-content>
    <ion-footer>
      <button class="btn" (click)="goBack()">{{ 'common.back' | translate }}</button>
      <button class="btn submit" [disabled]="!canGoOn()" (click)="submit()">
        {{ 'common.submit' | translate }}
      </button>
    </ion-footer>
  `,
})
export class UnassignViolationListPage {
  private readonly page = currentPage('unassign-violation-list');
  private readonly record = this.page.parameters.requestData;

  protected readonly violations = signal(this.record.mViolationList);
  /**
   * The comparison is by reference, so it relies on edits setting a new array. Entries changed in
   * place would still count as unchanged.
   */
  protected readonly goBack = askBeforeBack(() => this.violations() !== this.record.mViolationList);
  protected readonly canGoOn = computed(() => allAllowed(this.violations()));
  /**
   * A template reaches only class members, so the imported function is passed on through this
   * field.
   */
  protected readonly needsAction = needsAction;

  protected submit(): Promise<void> {
    // The spread leaves the opened record untouched, which goBack still compares with.
    return this.page.answer({ ...this.record, mViolationList: this.violations() });
  }
}
