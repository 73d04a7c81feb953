/*
 * Shows the violations of a shift that is about to be posted and posts it with the supervisor's
 * changes to them. The violation list writes its changes into a signal, and the form calls `post`
 * when it is submitted. The submit button stands in the footer, outside the form, and is tied to
 * it by the form's id.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { RequestFact } from '@app/components/management/request-fact';
import { ViolationList } from '@app/components/management/violation-list';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { RequestActions } from '@app/providers/management/request-actions';
import { askBeforeBack } from '@app/providers/navigation/back-question';
import { currentPage } from '@app/providers/navigation/pages';

/** Posts a surrendered shift that breaks rules: the supervisor allows them here. */
@Component({
  selector: 'app-request-surrender-post',
  imports: [
    AppForm,
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    IonToolbar,
    RequestFact,
    TranslatePipe,
    ViolationList,
  ],
  template: `
    <ion-header>
      <app-common-header [title]="'common.violation' | translate" />
      <ion-toolbar><p [appRequestFact]="request"></p></ion-toolbar>
    </ion-header>
    <ion-content>
      <form appForm #form="appForm" [send]="post">
        <app-violation-list [heading]="detail.fromHrName ?? ''" [(violations)]="violations" />
      </form>
    </ion-content>
    <ion-footer>
      <button class="btn" (click)="goBack()">{{ 'common.cancel' | translate }}</button>
      <button class="btn submit" [attr.form]="form.id">
        {{ 'supervisor.supRequestView.post' | translate }}
      </button>
    </ion-footer>
  `,
})
export class RequestSurrenderPostPage {
  private readonly actions = inject(RequestActions);
  private readonly page = currentPage('request-surrender-post');

  protected readonly detail = this.page.parameters.requestDetailData;
  protected readonly request = this.detail.mEasRequest ?? {};
  /**
   * Starts as the very list from the parameters; `goBack` relies on that to tell whether anything
   * was changed.
   */
  protected readonly violations = signal(this.detail.mViolationListFrom);
  /**
   * Compares the lists themselves, not their contents, so the violation list has to hand back a
   * new array for a change to be noticed.
   */
  protected readonly goBack = askBeforeBack(
    () => this.violations() !== this.detail.mViolationListFrom,
  );

  /**
   * Written as an arrow function because the template hands it to the form, which calls it without
   * this page as `this`.
   */
  protected readonly post = async (): Promise<void> => {
    const mViolationListFrom = this.violations();
    // A copy, so the parameters keep the original list and a failed attempt still counts as
    // unsaved.
    const record = { ...this.detail, mViolationListFrom };
    // The page closes after a successful post. Otherwise it stays open with the violations as they
    // were set.
    if (await this.actions.postNow(record, this.page.parameters.slots))
      await this.page.answer(true);
  };
}
