import { NgComponentOutlet } from '@angular/common';
import { Component, effect, inject, input, type Type } from '@angular/core';
import { failedToDraw } from '@app/providers/ui/drawing-failures';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { ClassicHome } from './classic-home';

/** The place of a part of the classic home. Where it cannot show what has come, the place says so, and the others go on. */
@Component({
  selector: 'app-home-part',
  imports: [CardFrame, NgComponentOutlet],
  host: { style: 'display: contents' },
  template: `
    @if (hasFailed()) {
      <app-card-frame state="failed" [heading]="heading()" (retry)="loadAgain()" />
    } @else {
      <ng-container *ngComponentOutlet="component(); inputs: inputs()" />
    }
  `,
})
export class HomePart {
  private readonly home = inject(ClassicHome);

  readonly component = input.required<Type<unknown> | null>();
  readonly inputs = input<Record<string, unknown>>({});
  readonly heading = input('');

  protected readonly hasFailed = failedToDraw();

  constructor() {
    effect(() => {
      if (!this.home.isLoading()) this.hasFailed.set(false);
    });
  }

  protected loadAgain(): void {
    this.hasFailed.set(false);
    void this.home.load({ force: true });
  }
}
