/*
 * Turns a plain button into the switch of a ToggleController, which holds the open state. A click
 * calls its toggle, and both aria-expanded and the chevron are read from its expanded. The fixed
 * type keeps a click from submitting a form around it.
 */
import { Component, input } from '@angular/core';
import { chevronDown, chevronUp } from 'ionicons/icons';
import type { ToggleController } from '@app/common/toggle-controller';
import { Glyph } from '../glyph/glyph';

/** The header of a group that opens and closes: `<button [appToggle]="group"><h2>Doors</h2></button>`. */
@Component({
  selector: 'button[appToggle]',
  imports: [Glyph],
  host: {
    type: 'button',
    class: 'head',
    '[attr.aria-expanded]': 'appToggle().expanded',
    '(click)': 'appToggle().toggle()',
  },
  template: `
    <ng-content />
    <span [appGlyph]="appToggle().expanded ? icons.chevronUp : icons.chevronDown"></span>
  `,
})
export class ToggleHead {
  readonly appToggle = input.required<ToggleController>();
  protected readonly icons = { chevronDown, chevronUp };
}
