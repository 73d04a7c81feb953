/*
 * Draws cards for the schedule, notifications and open shifts from literal values in their own
 * fields, without reading the dashboard. Each puts its content in the sample frame, which marks it
 * as an example, and has its buttons disabled, so nothing here leads to another page. Headings and
 * button labels pass through the translate pipe, while days, times, names and messages are plain
 * strings. The size on the host element is there for styles, and two of the templates also use it
 * to leave out icons on the smallest card.
 */
import { Component } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { alertCircleOutline, calendarOutline, notificationsOutline } from 'ionicons/icons';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { SollantWidgetBase } from '@app/widgets/shared/widget-base';
import { SampleFrame } from './sample-frame';

// Three cards that show what they will look like. Their content is the same for everybody, in every language.

@Component({
  selector: 'app-widget-sollant-my-schedule',
  imports: [IonIcon, SampleFrame, TranslatePipe],
  host: { '[attr.data-size]': 'sizeVariant()' },
  template: `
    <app-sample-frame [heading]="'sollant.widgets.SOLLANT_MY_SCHEDULE' | translate">
      @for (shift of shifts; track shift) {
        <div class="row">
          @if (sizeVariant() !== '1x1') {
            <ion-icon [icon]="calendar" [style.color]="shift.color" />
          }
          <span>
            <b>{{ shift.day }}</b>
            <small>{{ shift.details }}</small>
          </span>
        </div>
      }
      <button class="link" disabled>
        {{ 'sollant.widgets.mySchedule.fullSchedule' | translate }}
      </button>
    </app-sample-frame>
  `,
})
export class MySchedulePreviewCard extends SollantWidgetBase {
  /**
   * Bound to the icon input as the drawing itself, not as a name, so it needs no registration with
   * addIcons.
   */
  protected readonly calendar = calendarOutline;
  /**
   * The colours are references to CSS variables, resolved by the browser from the theme. They tint
   * only the icon, so they have no effect on the 1x1 card. The template tracks rows by object,
   * which holds because the array is built once per card.
   */
  protected readonly shifts = [
    { day: 'Thu May 15', details: '8:00a – 2:00p · (121) Dunvale', color: 'var(--green)' },
    { day: 'Sat May 17', details: '2:00p – 6:00p · (121) Dunvale', color: 'var(--accent)' },
  ];
}

/**
 * The 4 and 2 on the buttons are part of the template and are not counted from the messages, so a
 * change to the list leaves them as they are.
 */
@Component({
  selector: 'app-widget-sollant-notifications',
  imports: [IonIcon, SampleFrame, TranslatePipe],
  host: { '[attr.data-size]': 'sizeVariant()' },
  template: `
    <app-sample-frame [heading]="'sollant.widgets.SOLLANT_NOTIFICATIONS' | translate">
      <div class="choices">
        <button class="btn primary" disabled>{{ 'common.all' | translate }} 4</button>
        <button class="btn" disabled>{{ 'additionalTranslation.unread' | translate }} 2</button>
      </div>
      @for (message of messages; track message) {
        <div class="row">
          @if (sizeVariant() !== '1x1') {
            <ion-icon [icon]="message.icon" />
          }
          <span>
            <b>{{ message.subject }}</b>
            <small>
              <span [class.chip]="$first" style="--state: var(--accent)">{{ message.sender }}</span>
              · {{ message.time }}
            </small>
          </span>
        </div>
      }
    </app-sample-frame>
  `,
})
export class NotificationsPreviewCard extends SollantWidgetBase {
  /**
   * The first entry gets its sender drawn as a chip because of its position, so reordering moves
   * the chip to another message. The ages are fixed text and do not grow.
   */
  protected readonly messages = [
    {
      icon: notificationsOutline,
      sender: 'System',
      time: '2m ago',
      subject: 'Shift swap approved',
    },
    { icon: alertCircleOutline, sender: 'Tasks', time: '1h', subject: '3 tasks due today' },
  ];
}

/**
 * Has the same content in every size: the template does not branch on it, and only the host
 * attribute tells styles which one applies.
 */
@Component({
  selector: 'app-widget-sollant-open-shifts',
  imports: [SampleFrame, TranslatePipe],
  host: { '[attr.data-size]': 'sizeVariant()' },
  template: `
    <app-sample-frame [heading]="'sollant.widgets.SOLLANT_OPEN_SHIFTS' | translate">
      <small>{{ 'sollant.widgets.openShifts.itemTitle' | translate }}</small>
      <b>{{ shift.day }}</b>
      <b>{{ shift.time }}</b>
      <small>{{ shift.store }}</small>
      <div class="row">
        <span>
          <b class="figure">{{ shift.bonus }}</b>
        </span>
        <button class="btn" disabled>{{ 'sollant.widgets.openShifts.take' | translate }}</button>
      </div>
    </app-sample-frame>
  `,
})
export class OpenShiftsPreviewCard extends SollantWidgetBase {
  /**
   * The bonus is finished text with its sign and currency; nothing calculates with it or formats
   * it.
   */
  protected readonly shift = {
    day: 'Sun, May 18',
    time: '10:00a – 2:00p',
    store: '(121) Dunvale',
    bonus: '+$40',
  };
}
