/*
 * Posts open shifts for bids in one of two modes, told apart by whether the page parameters carry
 * posts or post. With posts, each shift gets a checkbox and the marks are sent along; with post,
 * the shift is shown without one. The chosen employee types are sent in both modes. Marks and
 * types live in two signals holding sets, which the toggles replace, the back question compares
 * and the request is built from.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { requestCredential } from '@app/common/credential';
import { toggled } from '@app/common/records';
import { serverLevel } from '@app/common/server-level';
import { text } from '@app/common/text';
import { CheckField } from '@app/components/controls/form-field/check-field';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import {
  offeredTypes,
  postForSending,
  postsForSending,
  typesOfPost,
  typesOfPosts,
} from '@app/domain/master-schedule/virtual-offers';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import { rangeText } from '@app/domain/schedule/shift-lines';
import { DateTimeWithWeekPipe } from '@app/pipes/date-pipes';
import { AmPmStrPipe } from '@app/pipes/time-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { MasterScheduleService } from '@app/providers/master-schedule/master-schedule.service';
import { askBeforeBack } from '@app/providers/navigation/back-question';
import { currentPage } from '@app/providers/navigation/pages';
import { Forms } from '@app/providers/portal/forms';
import { AppDataService } from '@app/providers/storage/app-data.service';

/** Offers open shifts for bids: the one of the form below, or several of the list. */
@Component({
  selector: 'app-virtual-save-and-post',
  imports: [
    AmPmStrPipe,
    CheckField,
    CommonHeader,
    DateTimeWithWeekPipe,
    IonContent,
    PageFooter,
    PageHeader,
    TranslatePipe,
  ],
  template: `
    <ion-header>
      <app-common-header [title]="'supervisor.VirtualSchedulePost.title' | translate" />
    </ion-header>
    <ion-content>
      @for (shift of shifts; track $index) {
        @let cutOff =
          ('supervisor.VirtualSchedulePost.CutOffTime' | translate) +
          ': ' +
          (shift.cutOffTimeStr | datetimewithweek | ampmstr);
        @if (isSeveral) {
          <label class="row check">
            <input
              type="checkbox"
              [checked]="marked().has($index)"
              (change)="toggleShift($index)"
            />
            <span>
              <b class="figure">{{ rangeText(shift.displayStartEndTimeStr) }}</b>
              <b>{{ shift.subDeptLaborTask }}</b>
              <small>{{ cutOff }}</small>
            </span>
          </label>
        } @else {
          <p class="card">
            <b class="figure">{{ rangeText(shift.displayStartEndTimeStr) }}</b>
            <b>{{ shift.subDeptLaborTask }}</b>
            <small>{{ cutOff }}</small>
          </p>
        }
      }
      @if (types.length) {
        <section>
          <h2>
            @if (isSeveral) {
              {{ 'supervisor_msd_settvtas' | translate }}:
            } @else {
              {{ 'additionalTranslation.EmployeeType' | translate }}
            }
          </h2>
          @for (type of types; track type.value) {
            <app-check-field
              [label]="type.label"
              [disabled]="type.isLocked"
              [value]="chosen().has(type.value)"
              (valueChange)="toggleType(type.value)"
            />
          }
        </section>
      }
    </ion-content>
    <ion-footer>
      <button class="btn" (click)="goBack()">{{ 'common.cancel' | translate }}</button>
      @if (isSeveral || canPost) {
        <button class="btn submit" [disabled]="isSeveral && !marked().size" (click)="send()">
          {{ 'supervisor.VirtualSchedulePost.Post' | translate }}
        </button>
      }
    </ion-footer>
  `,
})
export class VirtualSaveAndPostPage {
  private readonly appData = inject(AppDataService);
  private readonly forms = inject(Forms);
  private readonly masterSchedule = inject(MasterScheduleService);

  private readonly page = currentPage('virtual-save-and-post');
  private readonly offer = this.page.parameters;
  /**
   * Both shapes offer the fields read from here on, so the shift list and the types need no
   * further distinction. Where the shapes differ, the test is repeated on the offer, which also
   * narrows its type.
   */
  private readonly record = 'posts' in this.offer ? this.offer.posts : this.offer.post;
  protected readonly isSeveral = 'posts' in this.offer;
  /**
   * Matters for a single post only: without the permission the template leaves out the post
   * button. In the other mode this is false, and isSeveral shows the button instead.
   */
  protected readonly canPost = 'post' in this.offer && !!this.offer.post.canManuallyPost;

  protected readonly shifts = this.record.postBeanList ?? [];
  /**
   * Marks are positions in shifts, the same numbers as the template's $index, so the list must
   * keep its order. Returning an empty array drops an entry: selected flags of true, false, true
   * give the set 0 and 2.
   */
  private readonly firstMarked: ReadonlySet<number> = new Set(
    this.shifts.flatMap(({ selected }, index) => (selected ? index : [])),
  );
  /**
   * While this set is empty, the button for several shifts is disabled.
   */
  protected readonly marked = signal(this.firstMarked);
  /**
   * With this setting on, the list is empty and the template drops the whole section. Otherwise
   * the labels are translated once, while the page is built.
   */
  protected readonly types = this.appData.getBoolean('IS_BID_SHIFT_REQUEST_FLEXIBLE_NEW')
    ? []
    : offeredTypes(this.record, serverLevel()).map((type) => ({
        ...type,
        label: text(type.label),
      }));
  /**
   * Taken from the offer and not from the types shown, so the initial types are sent even when the
   * section is hidden.
   */
  private readonly firstChosen: ReadonlySet<number> = new Set(
    'posts' in this.offer ? typesOfPosts(this.offer.posts) : typesOfPost(this.offer.post),
  );
  protected readonly chosen = signal(this.firstChosen);
  /**
   * Sets are compared by reference, not by content. With toggled returning a new set, marking a
   * shift and unmarking it again still counts as a change.
   */
  protected readonly goBack = askBeforeBack(
    () => this.marked() !== this.firstMarked || this.chosen() !== this.firstChosen,
  );
  protected readonly rangeText = rangeText;

  protected toggleShift(index: number): void {
    // The signal notifies its readers only for a new reference, so toggled must return another set
    // and not alter this one.
    this.marked.update((marked) => toggled(marked, index));
  }

  protected toggleType(type: number): void {
    this.chosen.update((chosen) => toggled(chosen, type));
  }

  protected async send(): Promise<void> {
    // The request is built inside the callback, so it uses the marks and types as they are when
    // the callback runs.
    await this.forms.send(() => this.post(), 'supervisor.VirtualSchedulePost.PostSucc', {
      close: () => this.page.answer(true),
    });
  }

  private post(): Promise<PortalReply> {
    // Several shifts go out with both the types and the marks, and their credential is built
    // without slots.
    if ('posts' in this.offer)
      return this.masterSchedule.saveAndPostForSubNewMulti({
        ...postsForSending(this.offer.posts, this.chosen(), this.marked()),
        credential: requestCredential(),
      });
    // Only the single offer carries slots, which go into its credential. No marks are passed, as
    // there is nothing to choose between.
    const { post, slots } = this.offer;
    return this.masterSchedule.saveAndPostForSubNew({
      ...postForSending(post, this.chosen()),
      credential: requestCredential(slots),
    });
  }
}
