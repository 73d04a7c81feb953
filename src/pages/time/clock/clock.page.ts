/*
 * Prepares what the clock page shows and leaves the punching itself to `Punching`. The buttons
 * follow from the clock's settings, while title and outcome follow the signals of the current
 * attempt. A punch passed to the page starts from the constructor. `Punching` is provided by this
 * component, so its attempt and outcome live as long as the page.
 */
import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { alertCircleOutline, informationCircleOutline, keyOutline } from 'ionicons/icons';
import { appState } from '@app/common/app-state';
import { lineBreaks } from '@app/common/error-text';
import { text } from '@app/common/text';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { WallClock } from '@app/components/controls/wall-clock/wall-clock';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';
import { ClockService } from '@app/providers/time/clock.service';
import { punchButtons } from './punch-buttons';
import { Punching } from './punching';

/** The web clock: one tap for each punch. It names whom it punches for, since devices are shared. */
@Component({
  selector: 'app-clock',
  imports: [
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    IonIcon,
    IonToolbar,
    TranslatePipe,
    WallClock,
  ],
  providers: [Punching],
  templateUrl: './clock.page.html',
  styles: `
    .punches {
      display: grid;
      grid-template-columns: repeat(2, minmax(0, 1fr));
      gap: 12px;
    }
    .punches > .btn {
      flex-direction: column;
      gap: 4px;
      min-height: 11vh;
      padding: 8px;
      text-align: center;
    }
    .banner {
      width: 100%;
    }
    .punches ion-icon {
      padding: 6px;
      border-radius: 50%;
      color: #000;
    }
  `,
})
export class ClockPage {
  private readonly settings = inject(ClockService).settings;
  protected readonly punching = inject(Punching);

  protected readonly name = appState.userInfo?.associateName ?? '';
  /**
   * Filtered once, when the page is created; also used to name the outcome and to check the punch
   * passed to the page.
   */
  protected readonly buttons = punchButtons(this.settings);
  /**
   * Override mode is offered if the settings allow it and the current attempt isn't already in it.
   */
  protected readonly canOverride = computed(
    () => this.settings.overrideModeEnabled && !this.punching.overrideMode(),
  );
  protected readonly title = computed(() => {
    const mode = this.punching.overrideMode() ? `(${text('clock.overrideMode')})` : '';
    return text('home.home.Clock') + mode;
  });
  /**
   * Adds the label of the punch to its outcome, or an empty label if no button has that type. The
   * message may be a key or the clock's own words, hence `text`. Each `<br>` then becomes a space,
   * so the parts of the message run on in one text.
   */
  protected readonly outcome = computed(() => {
    const outcome = this.punching.outcome();
    if (!outcome) return undefined;
    const label = this.buttons.find(({ type }) => type === outcome.type)?.label ?? '';
    const message = lineBreaks(text(outcome.message)).replaceAll('<br>', ' ');
    return { ...outcome, label, message };
  });

  constructor() {
    addIcons({ alertCircleOutline, informationCircleOutline, keyOutline });
    const { punch } = currentPage('clock').parameters;
    // A passed punch counts only if its button is available: a break is ignored while `showBreak`
    // is off. The constructor can't wait for the result, but `begin` itself waits until the
    // opening lock has ended.
    if (punch && this.buttons.some(({ type }) => type === punch)) void this.punching.begin(punch);
  }
}
