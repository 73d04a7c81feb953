import { Component, input } from '@angular/core';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { CardFrame } from '@app/widgets/shared/card-frame';

/** The frame of a card with fixed content. Its chip says so: nobody is to take it for their own pay or shifts. */
@Component({
  selector: 'app-sample-frame',
  imports: [CardFrame, TranslatePipe],
  template: `
    <app-card-frame [heading]="heading()">
      <small>
        <span class="chip" style="--state: var(--grey)">
          {{ 'sollant.widget.sample' | translate }}
        </span>
      </small>
      <ng-content />
    </app-card-frame>
  `,
  styles: ':host { display: block; height: 100%; }',
})
export class SampleFrame {
  readonly heading = input.required<string>();
}
