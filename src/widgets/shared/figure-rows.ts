import { NgTemplateOutlet } from '@angular/common';
import { Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';

export interface Figure {
  figure: number | string;
  name: string;
  note?: string;
  /** The color behind a figure that asks for action or is a verdict. */
  color?: string;
  icon?: string;
  /** What a tap does; without it nothing can be tapped. */
  open?: () => unknown;
}

/** The figures of a card, each with its name. */
@Component({
  selector: 'app-figure-rows',
  imports: [IonIcon, NgTemplateOutlet],
  host: { class: 'rows' },
  template: `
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
          <ion-icon [name]="row.icon" />
        }
      </ng-template>
      @if (row.open; as open) {
        <button class="row" (click)="open()"><ng-container [ngTemplateOutlet]="content" /></button>
      } @else {
        <div class="row"><ng-container [ngTemplateOutlet]="content" /></div>
      }
    }
  `,
})
export class FigureRows {
  readonly figures = input.required<readonly Figure[]>();
}
