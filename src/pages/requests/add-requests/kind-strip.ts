/*
 * Shows the offered kinds as buttons and emits the one that is tapped, unless it is already the
 * current one. It keeps no choice of its own: the pressed button follows the `current` input.
 */
import { Component, DestroyRef, ElementRef, inject, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { OfferedKind, RequestKind } from '@app/domain/requests/request-kinds';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** The kinds of request in one line that scrolls sideways. */
@Component({
  selector: 'app-kind-strip',
  imports: [IonIcon, TranslatePipe],
  host: { role: 'group' },
  template: `
    @for (offer of offered(); track $index) {
      @let isCurrent = offer.kind === current();
      <button
        type="button"
        class="tile"
        [attr.aria-pressed]="isCurrent"
        (click)="isCurrent || chosen.emit(offer.kind)"
      >
        <span class="icon" [class.primary]="isCurrent">
          <ion-icon [src]="'assets/svg/v30/' + offer.kind.icon + '.svg'" />
        </span>
        {{ offer.label | translate }}
      </button>
    }
  `,
  styles: `
    :host {
      position: relative;
      display: flex;
      gap: 8px;
      margin: -4px -16px 0;
      padding: 4px 8px;
      overflow-x: auto;
    }
    .tile {
      flex: 1 0 auto;
      width: min-content;
      min-width: 68px;
      overflow-wrap: normal;
    }
  `,
})
export class KindStrip {
  readonly offered = input.required<readonly OfferedKind[]>();
  readonly current = input<RequestKind>();
  readonly chosen = output<RequestKind>();

  constructor() {
    const strip = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // The page has no size yet when it is first rendered.
    const sizes = new ResizeObserver(() => {
      // The pressed state in the template is also what marks the tile here, so the two must change
      // together.
      const tile = strip.querySelector<HTMLElement>('[aria-pressed=true]');
      // Centres the tile: at 300, 80 wide, in a strip of 360, it scrolls to 300 - 280 / 2 = 160.
      // `offsetLeft` counts from the strip only because the host is positioned.
      if (tile) strip.scrollLeft = tile.offsetLeft - (strip.clientWidth - tile.clientWidth) / 2;
    });
    sizes.observe(strip);
    // Ends the observation together with the component.
    inject(DestroyRef).onDestroy(() => sizes.disconnect());
  }
}
