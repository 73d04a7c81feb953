import { Component, computed, DestroyRef, inject, input, signal } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { CommonLabel, MONTHS, WEEKDAYS } from '@app/common/common-label';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** The time, readable from across the room: people look up here before they clock in. */
@Component({
  selector: 'app-wall-clock',
  imports: [TranslatePipe],
  host: { class: 'fact big' },
  template: `
    <b class="figure">{{ time() }}</b>
    <span>
      <b>{{ heading() }}</b>
      <small>{{ 'login.today' | translate: today() }}</small>
    </span>
  `,
})
export class WallClock {
  readonly heading = input.required<string>();

  private readonly translate = inject(TranslateService);
  private readonly now = signal(new Date(), { equal: isSameMinute });
  private readonly isSpanish = computed(() => this.translate.currentLang()?.startsWith('es'));

  /** As on a price tag: no blank, and one letter for morning or afternoon. */
  protected readonly time = computed(() => {
    const hours = this.now().getHours();
    const minutes = String(this.now().getMinutes()).padStart(2, '0');
    if (this.isSpanish()) return `${hours}:${minutes}`;
    return `${hours % 12 || 12}:${minutes}${hours < 12 ? 'a' : 'p'}`;
  });

  /** The browser's own names of days and months take longer to load than the rest of the page. */
  protected readonly today = computed(() => {
    const month = CommonLabel[MONTHS[this.now().getMonth()]];
    return {
      weekday: CommonLabel[WEEKDAYS[this.now().getDay()]],
      month: this.isSpanish() ? month.toLowerCase() : month,
      day: this.now().getDate(),
    };
  });

  constructor() {
    const timer = setInterval(() => this.now.set(new Date()), 1000);
    inject(DestroyRef).onDestroy(() => clearInterval(timer));
  }
}

function isSameMinute(a: Date, b: Date): boolean {
  return Math.floor(a.getTime() / 60_000) === Math.floor(b.getTime() / 60_000);
}
