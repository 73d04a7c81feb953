import { Component, computed, DestroyRef, inject, input, signal } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';

/** The time, readable from across the room: people look up here before they clock in. */
@Component({
  selector: 'app-wall-clock',
  host: { class: 'fact big' },
  template: `
    <b class="figure">{{ time() }}</b>
    <span>
      <b>{{ welcome() }}</b>
      <small>{{ day() }}</small>
    </span>
  `,
})
export class WallClock {
  readonly welcome = input.required<string>();

  private readonly translate = inject(TranslateService);
  private readonly now = signal(new Date());
  private readonly locale = computed(() =>
    (this.translate.currentLang() ?? 'en-US').replace('UK', 'GB'),
  );

  /** As on a price tag: no blank, and one letter for morning or afternoon. */
  protected readonly time = computed(() => {
    const hours = this.now().getHours();
    const minutes = String(this.now().getMinutes()).padStart(2, '0');
    if (this.locale().startsWith('es')) return `${hours}:${minutes}`;
    return `${hours % 12 || 12}:${minutes}${hours < 12 ? 'a' : 'p'}`;
  });

  protected readonly day = computed(() =>
    this.now().toLocaleDateString(this.locale(), {
      weekday: 'long',
      month: 'long',
      day: 'numeric',
    }),
  );

  constructor() {
    const timer = setInterval(() => this.now.set(new Date()), 1000);
    inject(DestroyRef).onDestroy(() => clearInterval(timer));
  }
}
