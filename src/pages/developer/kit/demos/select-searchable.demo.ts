/*
 * Shows the searchable select in its variants, fed by a long and a short list of the same sample
 * people. Both lists start at value 1, so a given value has the same label in either.
 */
import { Component, signal } from '@angular/core';
import { samplePeople } from './demo-data';
import {
  SelectSearchable,
  SelectValue,
} from '@app/components/controls/searchable-select/select-searchable';

@Component({
  selector: 'app-select-searchable-demo',
  imports: [SelectSearchable],
  template: `
    <app-select-searchable
      label="One of 2,000"
      placeholder="Choose somebody"
      [required]="true"
      [data]="many"
      [(value)]="one"
    />
    <app-select-searchable
      label="Several of 45"
      multiple="true"
      [data]="some"
      [(value)]="several"
    />
    <app-select-searchable
      label="Without a search"
      canSearch="false"
      [data]="some"
      [(value)]="one"
    />
    <app-select-searchable label="Wrong" error="Choose one." [data]="some" />
    <app-select-searchable label="Disabled" disabled [data]="some" [value]="2" />
    <app-select-searchable label="Row" newMode="" itemMode="true" [data]="some" [(value)]="one" />
    <app-select-searchable label="Plain" newMode="" itemMode="" [data]="some" [(value)]="one" />
  `,
})
export class SelectSearchableDemo {
  protected readonly many = samplePeople(2000);
  protected readonly some = samplePeople(45);
  /**
   * Shared by four of the fields, so a choice in one appears in the others. A value above 45 can
   * only come from the long list and has no option in the short one.
   */
  protected readonly one = signal<SelectValue>(undefined);
  /**
   * Preselects "Luis Herrera 2" and "Maya Ruiz 41".
   */
  protected readonly several = signal<SelectValue>([2, 41]);
}
