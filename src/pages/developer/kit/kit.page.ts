/*
 * Lists the demos of `DEMOS` in sections that fold, under a toolbar that switches theme, language
 * and text size for the whole app. Theme and size are signals that two effects pass on, so a
 * change of the signal is enough. The language takes the longer way: the choice is stored first,
 * then `speak` reads it back, loads its texts and only then updates the button.
 */
import { NgComponentOutlet } from '@angular/common';
import {
  Component,
  computed,
  effect,
  inject,
  Signal,
  signal,
  ViewEncapsulation,
} from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { AppDataKeys } from '@app/common/app-data-keys';
import { appState } from '@app/common/app-state';
import { setAppFontSize } from '@app/common/font-size';
import { pause } from '@app/common/pause';
import { ToggleController } from '@app/common/toggle-controller';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { PullRefresh } from '@app/components/controls/pull-refresh/pull-refresh';
import { ToggleHead } from '@app/components/controls/toggle-head/toggle-head';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { LanguageService } from '@app/providers/ui/language.service';
import { ThemeSwitcherService } from '@app/providers/ui/theme-switcher.service';
import { DEMOS } from './demos';

const { builtInLocaleItems: locales } = AppDataKeys;

/** Every piece of the look and every shared control in every state, in both themes, in Spanish and in large type. */
@Component({
  selector: 'app-kit',
  imports: [
    ChoiceBar,
    CommonHeader,
    IonContent,
    PageHeader,
    IonToolbar,
    NgComponentOutlet,
    PullRefresh,
    ToggleHead,
  ],
  template: `
    <ion-header>
      <app-common-header title="Pieces and controls" />
      <ion-toolbar>
        <app-choice-bar label="Theme" [choices]="themes" [(value)]="theme" />
        <button slot="end" class="icon" aria-label="Language" (click)="switchLanguage()">
          {{ language() }}
        </button>
        <button slot="end" class="icon" aria-label="Text size" (click)="size.next()">
          {{ size.chosen() }}
        </button>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <app-pull-refresh [action]="refresh" />
      @for (demo of demos; track demo.name) {
        <section>
          <button [appToggle]="demo.group">
            <h2>{{ demo.name }}</h2>
          </button>
          @if (demo.group.expanded) {
            <ng-container [ngComponentOutlet]="demo.component" />
          }
        </section>
      }
    </ion-content>
  `,
  // Demos are components of their own, which scoped styles do not reach.
  encapsulation: ViewEncapsulation.None,
  styles: `
    app-kit :where(ion-content > section > :not(.head) > :not(:first-child)) {
      margin-top: 12px;
    }
  `,
})
export class KitPage {
  private readonly appData = inject(AppDataService);
  private readonly texts = inject(LanguageService);
  private readonly switcher = inject(ThemeSwitcherService);

  protected readonly themes = [
    { value: 'day', label: 'Day' },
    { value: 'night', label: 'Night' },
  ];
  /**
   * May be undefined by its type, in which case the effect below falls back to `day`.
   */
  protected readonly theme = signal<string | undefined>('day');
  /**
   * Empty until `speak` has finished for the first time.
   */
  protected readonly language = signal('');
  protected readonly size = cycle(100, 150, 200);
  /**
   * Each demo gets a toggle of its own, so folding one leaves the others as they are. They are
   * made once here, not in the template, so that their state outlasts a redraw.
   */
  protected readonly demos = DEMOS.map((demo) => ({
    ...demo,
    group: new ToggleController(undefined, true),
  }));

  /**
   * Only waits for the pull gesture to have something to show; no data is loaded again.
   */
  protected readonly refresh = () => pause(1000);

  constructor() {
    // Runs once at the start as well, so opening this page applies `day` and size 100 before
    // anything is tapped.
    effect(() => this.switcher.setTheme(this.theme() ?? 'day'));
    effect(() => setAppFontSize(this.size.chosen()));
    // A constructor cannot wait, so the page may be drawn before the texts are there.
    void this.speak();
  }

  /** Stores the choice on the device, as the settings screen does. */
  protected switchLanguage(): void {
    // Two languages take turns: `es` leads to `en-US`, and anything else, the empty start value
    // included, leads to `es-MX`.
    const file = this.language() === 'es' ? 'en-US' : 'es-MX';
    // Has to come before `speak`, which takes the locale from `appData` and not from an argument.
    this.appData.applyLocaleItem(locales.find(({ mobileFile }) => mobileFile === file));
    void this.speak();
  }

  /** Loads the texts, which the start page does for other pages: this one opens without it. */
  private async speak(): Promise<void> {
    // The stored locale is read without waiting in the next step, so the restore has to be over by
    // then.
    await this.appData.restored();
    const { mobileFile, language } = this.appData.storedLocale();
    await this.texts.use(mobileFile);
    this.texts.updateLabels(language);
    // Set last, so the button names the new language only when its texts are in use.
    this.language.set(appState.language);
  }
}

/** Goes through a few values, round and round. */
function cycle<T>(...values: T[]): { chosen: Signal<T>; next(): void } {
  // The position is kept, not the value, so equal values in the list would still be separate
  // steps.
  const index = signal(0);
  return {
    chosen: computed(() => values[index()]),
    // The remainder leads from the last value to the first: with 100, 150 and 200 the index goes
    // 0, 1, 2 and then 3 % 3 = 0. The list must not be empty, as a remainder by 0 is NaN.
    next: () => index.update((now) => (now + 1) % values.length),
  };
}
