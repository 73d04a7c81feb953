/*
 * Shows the available hours of each balance above a bar made of two rectangles: a faint one over
 * the full width, and a solid one on top whose width comes from `share`.
 */
import { Component, input } from '@angular/core';
import type { BenefitBalance } from '@app/domain/requests/request-form';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** The hours that are left of each benefit, with a bar for their share of those earned. */
@Component({
  selector: 'app-balance-bars',
  imports: [TranslatePipe],
  template: `
    @for (balance of balances(); track $index) {
      <p>
        <b class="figure">{{ balance.available ?? 0 }} h</b>
        <small>{{ 'requestForm.balanceLeft' | translate: { name: balance.code } }}</small>
        <svg height="4" width="0" aria-hidden="true">
          <rect width="100%" height="4" rx="2" opacity="0.3" />
          <rect height="4" rx="2" [attr.width]="share(balance) + '%'" />
        </svg>
      </p>
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      gap: 8px 12px;
      margin: 0 10px 4px;
    }
    p {
      display: grid;
      flex: 1 1 0;
      grid-template-rows: auto 1fr auto;
      margin: 0;
    }
    .figure {
      font-size: min(2.8rem, 32px);
    }
    small {
      margin-bottom: 4px;
      line-height: 1.2;
    }
    svg {
      min-width: 100%;
      fill: currentcolor;
    }
  `,
})
export class BalanceBars {
  readonly balances = input.required<readonly BenefitBalance[]>();

  protected share({ available = 0, earned }: BenefitBalance): number {
    // A percentage kept between 0 and 100: 30 of 40 hours gives 75, -4 of 40 gives 0, and 50 of 40
    // gives 100 instead of running past the track. With nothing earned, or no figure for it, the
    // result is 0, which also avoids a division by zero.
    return earned ? Math.min(Math.max(available / earned, 0), 1) * 100 : 0;
  }
}
