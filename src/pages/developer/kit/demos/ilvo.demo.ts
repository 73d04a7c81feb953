/*
 * Offers two buttons that open the same assistant through `IlvoOpenerService`, told apart only by
 * the source they pass.
 */
import { Component, inject } from '@angular/core';
import { IlvoOpenerService } from '@app/components/shell/ilvo/ilvo-opener';

@Component({
  selector: 'app-ilvo-demo',
  template: `
    <button class="btn" (click)="ilvo.open('footer')">Ask by voice</button>
    <button class="btn" (click)="ilvo.open('quicklink')">Ask by keyboard</button>
  `,
})
export class IlvoDemo {
  protected readonly ilvo = inject(IlvoOpenerService);
}
