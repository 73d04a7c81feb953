import { NgTemplateOutlet } from '@angular/common';
import { Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronForward } from 'ionicons/icons';

export interface Figure {
  figure: number | string;
  name: string;
  note?: string;
  /** Behind the figure, where somebody has to act or a verdict is in. */
  color?: string;
  icon?: string;
  /** What a tap does; without it nothing can be tapped. */
  open?: () => unknown;
}

/** A card of figures with their names. */
@Component({
  selector: 'app-figure-card',
  imports: [IonIcon, NgTemplateOutlet],
  host: { class: 'card' },
  template: `
    @if (open(); as open) {
      <button class="head" (click)="open()">
        <h2>{{ heading() }}</h2>
        <ion-icon name="chevron-forward" />
      </button>
    } @else if (heading()) {
      <header class="head">
        <h2>{{ heading() }}</h2>
      </header>
    }
    @for (row of figures(); track $index) {
      <ng-template #content>
        <b class="tag" [class.state]="row.color" [style.--state]="row.color">{{ row.figure }}</b>
        <span>
          <b>{{ row.name }}</b>
          @if (row.note) {
            <small>{{ row.note }}</small>
          }
        </span>
        @if (row.icon) {
          <ion-icon aria-hidden="true" [name]="row.icon" />
        }
      </ng-template>
      @if (row.open; as open) {
        <button class="row" (click)="open()"><ng-container [ngTemplateOutlet]="content" /></button>
      } @else {
        <div class="row"><ng-container [ngTemplateOutlet]="content" /></div>
      }
    }
    <ng-content />
  `,
})
export class FigureCard {
  readonly heading = input('');
  /** What a tap on the heading does. */
  readonly open = input<() => unknown>();
  readonly figures = input<readonly Figure[]>([]);

  constructor() {
    addIcons({ chevronForward });
  }
}
