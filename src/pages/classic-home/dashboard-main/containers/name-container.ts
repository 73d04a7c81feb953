import { Component } from '@angular/core';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { HomeContainer } from '../home-container';

/** A container of which the app knows no more than its title. */
@Component({
  selector: 'app-name-container',
  imports: [CardFrame],
  template: `
    <app-card-frame [heading]="name()" />
  `,
})
export class NameContainer extends HomeContainer {}
