/*
 * Shows the card frame in its different conditions side by side: filled, loading, empty and
 * failed. The data is fixed in the template, so nothing is loaded. In the filled card the numbers
 * agree: two rows are drawn and six are declared hidden, which makes the count of eight.
 */
import { Component } from '@angular/core';
import { CardFrame } from '@app/widgets/shared/card-frame';

@Component({
  selector: 'app-card-frame-demo',
  imports: [CardFrame],
  template: `
    <div class="cards">
      <div data-size="2x2">
        <app-card-frame heading="Tasks" [count]="8" [hiddenRows]="6">
          <button class="row">
            <b class="tag state" style="--state: var(--red)">9:00a</b>
            <span>
              <b>Dairy cooler temperatures</b>
              <small>Overdue · Cold room 2</small>
            </span>
          </button>
          <button class="row">
            <b class="tag">11:00a</b>
            <span>
              <b>Price changes, aisle 4</b>
              <small>Open · Grocery</small>
            </span>
          </button>
        </app-card-frame>
      </div>
      <div data-size="2x1"><app-card-frame heading="On its way" state="loading" /></div>
      <div><app-card-frame heading="Empty" state="empty" none="No reports to show" /></div>
      <div><app-card-frame heading="Failed" state="failed" /></div>
    </div>
  `,
})
export class CardFrameDemo {}
