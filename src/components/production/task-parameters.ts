/*
 * Shows the user and the store of a draft in a card that folds, with the page's own fields
 * projected below the store. While folded, the header names the store too, since its field is then
 * hidden. The store itself lives in the draft: a tap opens a list of the draft's stores, the draft
 * is asked to change, and the parent hears of it only if the draft agreed.
 */
import { booleanAttribute, Component, computed, inject, input, model, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronDownOutline } from 'ionicons/icons';
import { appState } from '@app/common/app-state';
import { Choices } from '@app/components/controls/choices';
import { MAX_OPTIONS_WITHOUT_SEARCH } from '@app/components/controls/form-field/choice-field';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ProductionDraft } from '@app/providers/production/production-draft';

/** The collapsible card with the user, the store and the page's own fields. */
@Component({
  selector: 'app-task-parameters',
  imports: [IonIcon, TranslatePipe],
  host: { class: 'card' },
  template: `
    <button type="button" class="row" [attr.aria-expanded]="open()" (click)="open.set(!open())">
      <span>
        <b>{{ 'record.yield.parameters' | translate }}</b>
        <small>
          @if (!open() && draft().store(); as store) {
            {{ store.orgName }} ·
          }
          {{ userLabel() | translate }} {{ userName() }}
        </small>
      </span>
    </button>
    @if (open()) {
      <div class="field">
        <span>{{ storeLabel() | translate }}</span>
        <button
          type="button"
          [disabled]="disabled() || !draft().stores().length"
          [attr.aria-label]="(storeLabel() | translate) + ' ' + storeName()"
          (click)="chooseStore()"
        >
          <span>{{ storeName() }}</span>
          <ion-icon name="chevron-down-outline" />
        </button>
      </div>
      <ng-content />
    }
  `,
  styles: `
    :host {
      padding-block: 8px;
    }
    :host:has(> .field) {
      padding-bottom: 14px;
    }
    button.row[aria-expanded]::after {
      rotate: 135deg;
    }
    button.row[aria-expanded='true']::after {
      rotate: -45deg;
    }
  `,
})
export class TaskParameters {
  private readonly choices = inject(Choices);

  /**
   * Only these three members are used, so any object that has them will do. As long as `stores` is
   * empty, the store button is disabled.
   */
  readonly draft = input.required<Pick<ProductionDraft, 'stores' | 'store' | 'changeStore'>>();
  /** Text keys. */
  readonly storeLabel = input('ImsTask.label.Store');
  readonly userLabel = input('ImsTask.label.Recordedby');
  readonly open = model(true);
  /** The store cannot be changed now. */
  readonly disabled = input(false, { transform: booleanAttribute });
  /** The draft has another store, and no records: load what belongs to it. */
  readonly storeChanged = output<number>();

  protected readonly userName = computed(() => appState.userInfo?.associateName || '-');
  protected readonly storeName = computed(() => this.draft().store()?.orgName ?? '-');

  constructor() {
    addIcons({ chevronDownOutline });
  }

  protected async chooseStore(): Promise<void> {
    // Held in a constant so that the answer goes to the draft whose stores were offered, even if
    // the input changes while the list is open.
    const draft = this.draft();
    const options = draft.stores().map(({ orgId, orgName }) => ({ value: orgId, label: orgName }));
    // Without a current store, null is passed as the selected value. The search is offered only
    // when there are more options than the limit; exactly at the limit there is none.
    const orgId = await this.choices.choose(options, draft.store()?.orgId ?? null, {
      title: this.storeLabel(),
      search: options.length > MAX_OPTIONS_WITHOUT_SEARCH,
    });
    // Undefined means that nothing was chosen. The comparison is explicit so that an id of 0 would
    // still count as a choice. `changeStore` is awaited first, and a falsy result keeps
    // `storeChanged` from being sent.
    if (orgId !== undefined && (await draft.changeStore(orgId))) this.storeChanged.emit(orgId);
  }
}
