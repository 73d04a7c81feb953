import { booleanAttribute, Component, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { checkmarkDone, cloudOfflineOutline } from 'ionicons/icons';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import type { ListLoad } from './list-load';
import { LoadingRows } from './loading-rows';
import { TryAgain } from './try-again';

/** For the `@empty` block of a list: says whether the list is loading, has no entries, or could not be loaded. */
@Component({
  selector: 'app-list-state',
  imports: [IonIcon, LoadingRows, TranslatePipe, TryAgain],
  host: { class: 'rows', role: 'status' },
  template: `
    @switch (of().state()) {
      @case ('loading') {
        <app-loading-rows aria-busy="true" />
      }
      @case ('loaded') {
        <div class="row">
          <span class="tag"><ion-icon name="checkmark-done" /></span>
          <span>
            <b>{{ none() }}</b>
            @if (hint()) {
              <small>{{ hint() }}</small>
            }
          </span>
        </div>
      }
      @case ('failed') {
        <div class="row">
          <span class="tag"><ion-icon name="cloud-offline-outline" /></span>
          <span>
            <b>{{ 'common.notLoaded' | translate }}</b>
            <small>{{ of().reason() || ('common.noAnswer' | translate) }}</small>
          </span>
          <button appTryAgain class="btn" [manual]="manualRetry()" (retry)="retry.emit()"></button>
        </div>
      }
    }
  `,
})
export class ListState {
  readonly of = input.required<ListLoad>();
  /** The message of an empty list. `hint` can add where its entries come from. */
  readonly none = input.required<string>();
  readonly hint = input('');
  /** The load makes an entry on the portal, so only a tap repeats it. */
  readonly manualRetry = input(false, { transform: booleanAttribute });
  readonly retry = output();

  constructor() {
    addIcons({ checkmarkDone, cloudOfflineOutline });
  }
}
