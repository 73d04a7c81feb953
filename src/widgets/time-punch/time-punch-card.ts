/*
 * Shows how long the user has worked today against the goal, as an arc and as text, with buttons
 * for the punches that make sense in the current state. The hours come from the dashboard's
 * actualHours slice and are combined with a clock signal, so arc, text and buttons follow both the
 * data and the time. A tap hands the punch to the clock, and afterwards the slice is requested
 * again, which brings the new state back into the card.
 */
import { Component, computed, inject } from '@angular/core';
import { workNow } from '@app/domain/home/time-punch';
import { shortNumber } from '@app/domain/time/hours-and-pay';
import { PunchType } from '@app/domain/time/punch';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { HomeActions } from '@app/providers/home/home-actions';
import { EventsService } from '@app/providers/navigation/events.service';
import { storeTime } from '@app/providers/ui/current-time';
import { CardFrame } from '../shared/card-frame';
import { SollantWidgetBase } from '../shared/widget-base';

/**
 * The template looks up text and color by the state that workNow returns, so each state it can
 * return needs an entry here.
 */
const STATES = {
  out: { text: 'sollant.widget.webClock.out', color: 'var(--grey)' },
  in: { text: 'sollant.widget.webClock.in', color: 'var(--green)' },
  break: { text: 'sollant.widget.webClock.onBreak', color: 'var(--orange)' },
  meal: { text: 'sollant.widget.webClock.atLunch', color: 'var(--orange)' },
} as const;

interface PunchButton {
  label: string;
  /** Without one the tap only opens the clock. */
  punch?: PunchType;
  /**
   * Draws the button as the primary one, the step that is most likely next.
   */
  isMain?: boolean;
}

/** The time worked today, and the punches that can follow. The clock makes them, and the portal keeps the record. */
@Component({
  selector: 'app-widget-sollant-time-punch',
  imports: [CardFrame, TranslatePipe],
  host: { '[attr.data-size]': 'sizeVariant()' },
  template: `
    <app-card-frame
      [heading]="work() && isSmall() ? '' : widgetDisplayTitle()"
      [state]="state()"
      [none]="'sollant.dashboard.placeholder' | translate"
    >
      @if (work(); as now) {
        <div class="gauge">
          <svg viewBox="0 0 100 54" aria-hidden="true">
            <path d="M8 50a42 42 0 0 1 84 0" stroke="var(--line)" />
            <path
              d="M8 50a42 42 0 0 1 84 0"
              pathLength="100"
              stroke="var(--accent)"
              [attr.stroke-dasharray]="percent() + ' 100'"
            />
          </svg>
          <b class="figure">{{ worked() }}</b>
          <small>
            <span class="chip" [style.--state]="states[now.state].color">
              {{ states[now.state].text | translate }}
            </span>
          </small>
        </div>
        <div class="choices">
          @for (button of buttons(); track button.label) {
            <button class="btn" [class.primary]="button.isMain" (click)="openClock(button.punch)">
              {{ button.label | translate }}
            </button>
          }
        </div>
      } @else {
        <button class="btn primary" style="width: 100%" (click)="openClock()">
          {{ 'home.home.Clock' | translate }}
        </button>
      }
    </app-card-frame>
  `,
  styles: `
    /* As high while it loads as with all buttons: else a punch comes under a finger that taps the card below. */
    :host([data-size='2x1']) app-card-frame:is([aria-busy='true'], :has(.gauge)) {
      display: flex;
      flex-direction: column;
      min-height: calc(17rem + 141px);
    }
    .gauge {
      display: grid;
      justify-items: center;
      margin-block: auto;
    }
    svg {
      width: min(100%, 18rem);
      fill: none;
      stroke-width: 7;
    }
    .figure {
      margin-top: -2.4rem;
    }
    /* Here it has no room inside the arc. */
    :host([data-size='1x1']) .figure {
      margin-top: 0;
    }
    .choices > .btn {
      flex-basis: 40%;
    }
  `,
})
export class TimePunchCard extends SollantWidgetBase {
  private readonly actions = inject(HomeActions);
  private readonly events = inject(EventsService);
  private readonly now = storeTime();

  protected readonly states = STATES;
  /**
   * The small card drops its heading once there is work to show, and offers fewer buttons.
   */
  protected readonly isSmall = computed(() => this.sizeVariant() === '1x1');
  /**
   * The permission is tested first, so a user who cannot open the clock gets the placeholder at
   * once and not a card that seems to load.
   */
  protected readonly state = computed(() => {
    if (!this.actions.canOpenClock()) return 'empty';
    return this.dashboard()?.actualHours?.ready ? 'filled' : 'loading';
  });
  /** Undefined where the portal has sent no hours: only the clock page knows them then. */
  protected readonly work = computed(() => {
    const days = this.dashboard()?.actualHours?.days;
    // Reading now() here makes the result depend on the time as well as on the data, so the
    // figures are worked out again when the clock signal changes.
    return days && workNow(days, this.now());
  });
  /**
   * The length of the colored arc, whose path is declared to be 100 long. 300 minutes of an 8 hour
   * goal give 62.5; 600 minutes would give 125 and are held at 100. The defaults give an empty arc
   * when there is no work.
   */
  protected readonly percent = computed(() => {
    const { minutes = 0, goalHours = 1 } = this.work() ?? {};
    return Math.min(100, (minutes / 60 / goalHours) * 100);
  });
  /**
   * The minutes are padded to two digits: 425 minutes with a goal of 8 hours start with "7h 05m".
   */
  protected readonly worked = computed(() => {
    const { minutes = 0, goalHours } = this.work() ?? {};
    const rest = String(minutes % 60).padStart(2, '0');
    return `${Math.floor(minutes / 60)}h ${rest}m / ${shortNumber(goalHours)}h`;
  });
  /**
   * The labels must differ within one list, because the template tracks the buttons by label.
   */
  protected readonly buttons = computed((): PunchButton[] => {
    const { state = 'out' } = this.work() ?? {};
    if (state === 'out')
      return [{ label: 'sollant.widget.webClock.punchIn', punch: PunchType.IN, isMain: true }];
    const punchOut = { label: 'sollant.widget.webClock.punchOut', punch: PunchType.OUT };
    // The small card has room for two buttons, so breaks and transfers are reached through the
    // clock itself, which the second one opens without a punch.
    if (this.isSmall()) return [punchOut, { label: 'sollant.widget.webClock.more' }];
    // One button ends either kind of pause, so the punch type must follow the state: at a meal it
    // sends END_MEAL, otherwise END_BREAK. It is the main button only during a pause.
    const endOfPause = state === 'meal' ? PunchType.END_MEAL : PunchType.END_BREAK;
    return [
      punchOut,
      { label: 'sollant.widget.webClock.breakOut', punch: PunchType.START_BREAK },
      { label: 'sollant.widget.webClock.breakIn', punch: endOfPause, isMain: state !== 'in' },
      { label: 'sollant.widget.webClock.transition' },
    ];
  });

  /** Loads the hours again after the clock has closed, because the user may have punched. */
  protected async openClock(punch?: PunchType): Promise<void> {
    // The reload must wait for this. Published earlier, it could fetch the hours from before the
    // punch. If the call rejects, no reload is requested.
    await this.actions.openClock(punch);
    this.events.publish('retryHomeSlice', 'actualHours');
  }
}
