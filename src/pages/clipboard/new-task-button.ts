import { Component, inject } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { add } from 'ionicons/icons';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Modules } from '@app/providers/navigation/modules.service';

/** A floating button for creating a store task, shown to users who may do that. */
@Component({
  selector: 'app-new-task-button',
  imports: [IonIcon, TranslatePipe],
  host: { slot: 'fixed' },
  template: `
    @if (modules.isOffered(module)) {
      <button
        class="icon primary"
        [attr.aria-label]="'supervisor.createNewStoreTask.createNewStoretask' | translate"
        (click)="modules.open(module)"
      >
        <ion-icon name="add" />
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
  protected readonly module = 'create-new-store-task';

  constructor() {
    addIcons({ add });
  }
}
