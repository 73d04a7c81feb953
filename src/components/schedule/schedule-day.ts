/*
 * Builds one list of rows from a day's own shifts and its open shifts, and renders each as a shift
 * row. Whether a row is a button depends on its open callback, and whether a menu button stands
 * beside it depends on its requests. Both are settled when the rows are computed, so the template
 * only calls what the row carries. Navigation and requests are left to the injected services.
 */
import { booleanAttribute, Component, computed, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { ellipsisVertical } from 'ionicons/icons';
import type { ScheduleDay } from '@app/domain/schedule/my-week';
import {
  isShownRow,
  openShiftLine,
  shiftLine,
  type ShiftLine,
} from '@app/domain/schedule/shift-lines';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { SchedulePages } from '@app/providers/schedule/schedule-pages';
import { ShiftActions } from '@app/providers/schedule/shift-actions';
import type { MenuAction } from '@app/providers/ui/action-menu.sheet';
import { UiTool } from '@app/providers/ui/ui-tool';
import { ShiftRow } from './shift-row';

interface Row {
  line: ShiftLine;
  /**
   * Without it the row is a plain element that cannot be tapped.
   */
  open?: () => unknown;
  requests?: MenuAction[];
  hasBid?: boolean;
}

/** The rows of one day of an associate's schedule, each leading to what can be done with it. */
@Component({
  selector: 'app-schedule-day',
  imports: [IonIcon, ShiftRow, TranslatePipe],
  host: { class: 'rows' },
  template: `
    @for (row of rows(); track $index) {
      <div class="with-button">
        @if (row.open; as open) {
          <button [appShiftRow]="row.line" [day]="day().date" [now]="now()" (click)="open()">
            @if (row.hasBid) {
              <small>{{ 'schedule.bidSent' | translate }}</small>
            }
          </button>
        } @else {
          <div [appShiftRow]="row.line" [day]="day().date" [now]="now()"></div>
        }
        @if (row.requests?.length) {
          <button
            class="icon"
            [attr.aria-label]="('schedule.newRequest' | translate) + ', ' + row.line.time"
            (click)="offerRequests(row)"
          >
            <ion-icon name="ellipsis-vertical" />
          </button>
        }
      </div>
    } @empty {
      <div [appShiftRow]="undefined" [day]="day().date" [now]="now()">
        @if (!ownShiftsHidden()) {
          <small>{{ 'schedule.noShifts' | translate }}</small>
        }
      </div>
    }
  `,
})
export class ScheduleDayRows {
  private readonly actions = inject(ShiftActions);
  private readonly schedulePages = inject(SchedulePages);
  private readonly uiTool = inject(UiTool);

  readonly day = input.required<ScheduleDay>();
  readonly now = input.required<Date>();
  /** Leaves out swap, replace and surrender. */
  readonly withoutRequests = input(false, { transform: booleanAttribute });
  /** An empty day may then be a working day, and is not called free. */
  readonly ownShiftsHidden = input(false);
  /**
   * The default is read once, when the component is created. A later change of the service's
   * display arrives only through this input. The service field must stay above this line, as
   * fields are initialized in order.
   */
  readonly display = input(this.schedulePages.display());

  protected readonly rows = computed((): Row[] => {
    const { date, shifts, openShifts } = this.day();
    const display = this.display();
    // Shifts hidden by the display setting are dropped before their actions are worked out.
    const own = shifts
      .filter((shift) => isShownRow(shift, display))
      .map((shift) => ({
        line: shiftLine(shift, display),
        open: this.actions.canOpen(shift) ? () => this.actions.goToMaster(shift, date) : undefined,
        requests: this.withoutRequests() ? [] : this.actions.requestsFor(shift),
      }));
    // Open shifts are not filtered by the display and carry no requests, so they get no menu
    // button.
    const open = openShifts.map((post) => ({
      line: openShiftLine(post, display),
      open: () => this.schedulePages.openBid(post),
      hasBid: post.isShowNewBidRequest === false,
    }));
    // Own shifts come first. If both lists are empty, the template shows the day alone.
    return [...own, ...open];
  });

  constructor() {
    // Registers the icon that the template refers to by the name "ellipsis-vertical".
    addIcons({ ellipsisVertical });
  }

  /**
   * The menu is titled with the time of the row, which tells apart several shifts of one day.
   */
  protected offerRequests({ line, requests = [] }: Row): Promise<void> {
    return this.uiTool.menu(line.time, requests);
  }
}
