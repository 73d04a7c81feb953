/*
 * Offers one module as a round button fixed over the page's content. The same service decides
 * whether the button is drawn and opens the module when it is pressed.
 */
import { Component, inject } from '@angular/core';
import { add } from 'ionicons/icons';
import { Glyph } from '@app/components/controls/glyph/glyph';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Modules } from '@app/providers/navigation/modules.service';

/** A floating button for creating a store task, shown to users who may do that. */
@Component({
  selector: 'app-new-task-button',
  imports: [Glyph, TranslatePipe],
  host: { slot: 'fixed' },
  template: `
    @if (modules.isOffered(module)) {
      <button
        class="icon primary"
        [attr.aria-label]="'supervisor.createNewStoreTask.createNewStoretask' | translate"
        (click)="modules.open(module)"
      >
        <span [appGlyph]="add"></span>
      </button>
    }
  `,
  styles: `
    :host {
      inset: auto var(--gutter) 12px auto;
    }
    button {
      width: 56px;
      height: 56px;
      outline: 3px solid var(--ion-background-color);
    }
    button:focus-visible {
      outline-color: var(--accent);
    }
  `,
})
export class NewTaskButton {
  protected readonly modules = inject(Modules);
  /**
   * Both the check and the opening use this one name, so the button cannot be offered for one
   * module and open another.
   */
  protected readonly module = 'create-new-store-task';
  /**
   * A template reaches only members of its class, so the imported icon needs a field.
   */
  protected readonly add = add;
}
