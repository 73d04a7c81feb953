/*
 * Lists the weekday ranges of a request by segment and lets them be added, edited and removed. The
 * `request` signal is the centre: the rows are computed from it, and both the editor pages and the
 * portal's answer to a removal replace it as a whole. The object in the page parameters stays as
 * the starting point, against which going back is checked.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { add, trashOutline } from 'ionicons/icons';
import { configurationText } from '@app/common/app-state';
import { isSameValue } from '@app/common/records';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { RequestTypeCode } from '@app/domain/requests/request-list';
import {
  type AvailabilitySegment,
  dayModifierRows,
  type DayTimeRange,
  rangesOf,
  spanOf,
} from '@app/domain/schedule/day-time-range';
import { spanText } from '@app/domain/schedule/span-text';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { askBeforeBack } from '@app/providers/navigation/back-question';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { Portal } from '@app/providers/portal/portal';
import { RequestRanges } from '@app/providers/schedule/request-ranges';
import { keepLastDrawn } from '@app/providers/ui/drawing-failures';
import { RequestDates } from '../request-dates';

/** The weekday ranges of a request: hours off, or when the associate is available. */
@Component({
  selector: 'app-day-modifier',
  imports: [
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    IonIcon,
    NgTemplateOutlet,
    RequestDates,
    TranslatePipe,
  ],
  templateUrl: './day-modifier.page.html',
})
export class DayModifierPage {
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly ranges = inject(RequestRanges);

  protected readonly page = currentPage('day-modifier');
  protected readonly request = signal(this.page.parameters.requestData);
  /**
   * This compares object identity, not content. Changes must therefore put a new object into
   * `request`; one written into the existing object would go unnoticed, and the rows would not be
   * recomputed either.
   */
  protected readonly goBack = askBeforeBack(
    () => this.request() !== this.page.parameters.requestData,
  );
  protected readonly rows = computed(() => dayModifierRows(this.request()));
  /**
   * Read once at creation, so a later replacement of `request` does not alter which kind of page
   * this is.
   */
  protected readonly isTimeOff = isSameValue(this.request().requestTypeId, RequestTypeCode.TimeOff);
  /**
   * The setting is a text, so it counts as on with exactly 'true'. A time-off request leaves the
   * preferred part out whatever the setting says.
   */
  protected readonly showsPreferred =
    !this.isTimeOff && configurationText('IS_SHOW_PREFERRED_AVAILABILITY') === 'true';

  constructor() {
    keepLastDrawn([this.request]);
    addIcons({ add, trashOutline });
  }

  protected timeOf(range: DayTimeRange): string {
    return spanText(spanOf(range));
  }

  protected add(segment: AvailabilitySegment): Promise<void> {
    return this.openEditor('time-ranges', { segment });
  }

  /**
   * The editor is told the position of the range within its segment, so the third range gives 2.
   * `indexOf` compares by identity: the range must be the very object in that list, as a copy with
   * equal times would give -1.
   */
  protected edit(segment: AvailabilitySegment, range: DayTimeRange): Promise<void> {
    const dayTimeItemIndex = rangesOf(this.request(), segment).indexOf(range);
    return this.openEditor('time-range', { segment, dayTimeItemIndex });
  }

  /**
   * The portal answers with the whole request, which replaces the shown one. If the call fails,
   * the range stays in the list.
   */
  protected async remove(segment: AvailabilitySegment, range: DayTimeRange): Promise<void> {
    const { ok, reply } = await this.portal.call(() =>
      this.ranges.delete({ request: this.request(), segment }, range),
    );
    if (ok) this.request.set(reply);
  }

  /**
   * Opens an editor on the current request, including changes made earlier on this page. When
   * adding, `which` holds no index.
   */
  private async openEditor(
    name: 'time-range' | 'time-ranges',
    which: { segment: AvailabilitySegment; dayTimeItemIndex?: number },
  ): Promise<void> {
    const { startDate, endDate } = this.page.parameters;
    const edited = await this.pages.open(name, {
      requestData: this.request(),
      startDate,
      endDate,
      ...which,
    });
    // An editor closed without a result leaves the request as it was.
    if (edited) this.request.set(edited);
  }
}
