/*
 * Keeps a draft of the punches in a signal, starting from the list in the page's parameters, and
 * sends the whole draft in one request. Adding goes through another page, whose answer is
 * appended; deleting works by row position. Both put a new array into the signal instead of
 * altering the old one, and the check for unsaved changes rests on that.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { trashOutline } from 'ionicons/icons';
import { requestCredential } from '@app/common/credential';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { askBeforeBack } from '@app/providers/navigation/back-question';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { Forms } from '@app/providers/portal/forms';
import { RequestsService } from '@app/providers/requests/requests.service';

/** Requests missing punches. Unlike the request form, it asks for neither a reason nor a confirmation. */
@Component({
  selector: 'app-missing-punch',
  imports: [CommonHeader, IonContent, PageFooter, PageHeader, IonIcon, TranslatePipe],
  template: `
    <ion-header>
      <app-common-header [title]="'schedule.scheduleRequests.MissingPunch' | translate" />
    </ion-header>
    <ion-content>
      <table class="table">
        <thead>
          <tr>
            <th>{{ 'schedule.missingPunch.PunchType' | translate }}</th>
            <th colspan="2">{{ 'schedule.missingPunch.PunchTime' | translate }}</th>
          </tr>
        </thead>
        <tbody>
          @for (punch of punches(); track $index) {
            <tr>
              <td>{{ punch.punchTypeLabel }}</td>
              <td>{{ punch.punchTimeStr }}</td>
              <td>
                <button
                  class="icon error"
                  [attr.aria-label]="
                    ('common.delete' | translate) +
                    ' ' +
                    punch.punchTypeLabel +
                    ' ' +
                    punch.punchTimeStr
                  "
                  (click)="remove($index)"
                >
                  <ion-icon name="trash-outline" />
                </button>
              </td>
            </tr>
          }
        </tbody>
      </table>
    </ion-content>
    <ion-footer>
      <button class="btn" (click)="goBack()">{{ 'common.back' | translate }}</button>
      <button class="btn" (click)="add()">{{ 'common.Add' | translate }}</button>
      <button class="btn submit" (click)="submit()">{{ 'common.submit' | translate }}</button>
    </ion-footer>
  `,
  styles: '.table td { vertical-align: middle; }',
})
export class MissingPunchPage {
  private readonly forms = inject(Forms);
  private readonly pages = inject(Pages);
  private readonly requests = inject(RequestsService);

  private readonly missingRequest = currentPage('missing-punch').parameters.missingRequest;
  /**
   * When the parameters have no list, this one empty array serves as both the reference and the
   * first draft, so an untouched page counts as unchanged.
   */
  private readonly opened = this.missingRequest.punchList ?? [];
  protected readonly punches = signal(this.opened);
  /**
   * Compares the arrays by identity, not by content: adding a punch and deleting it again still
   * counts as a change.
   */
  protected readonly goBack = askBeforeBack(() => this.punches() !== this.opened);

  constructor() {
    addIcons({ trashOutline });
  }

  protected async add(): Promise<void> {
    const punch = await this.pages.open('add-missing-punch', {
      missingRequest: this.missingRequest,
    });
    // Without an answer from the other page the draft keeps its identity, so the page still counts
    // as unchanged.
    if (punch) this.punches.update((punches) => [...punches, punch]);
  }

  /**
   * `place` is the row's index, which tells apart even punches with equal type and time. From 9:00
   * and 16:00, place 0 leaves 16:00. `toSpliced` copies, so `opened` keeps its entries.
   */
  protected remove(place: number): void {
    this.punches.update((punches) => punches.toSpliced(place, 1));
  }

  protected submit(): Promise<boolean> {
    // The draft comes last in order to replace the list that `missingRequest` brought along; its
    // other fields are sent as they came.
    const request = { ...this.missingRequest, punchList: this.punches() };
    return this.forms.send(
      () => this.requests.submitAddMissingPunch({ ...request, credential: requestCredential() }),
      'requestForm.punchesSubmitted',
    );
  }
}
