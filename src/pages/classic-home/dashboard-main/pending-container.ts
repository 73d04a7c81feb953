import { Component } from '@angular/core';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { HomeContainer } from './home-container';

/** Holds a container's place while its code is downloaded. */
@Component({
  selector: 'app-pending-container',
  imports: [CardFrame],
  template: `
    <app-card-frame [heading]="name()" state="loading" />
  `,
})
export class PendingContainer extends HomeContainer {}
