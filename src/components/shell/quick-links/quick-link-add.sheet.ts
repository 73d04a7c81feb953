/*
 * Offers the links the user has not added yet, each with a tick box and an order number, and saves
 * the ticked ones. The inputs write straight into cloned links, so the service's own objects stay
 * untouched while the user chooses. Saving sends one list, the links already added followed by the
 * chosen ones, and the sheet closes with a result only if that succeeded.
 */
import { Component, inject } from '@angular/core';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { QuickLinks } from '@app/providers/home/quick-links.service';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { Sheet } from '@app/providers/ui/sheets';

/** Picks from the links that the user does not have yet. */
@Component({
  selector: 'app-quick-link-add',
  imports: [TranslatePipe],
  template: `
    <h2>{{ 'additionalTranslation.QuickLinks' | translate }}</h2>
    <div class="options ion-content-scroll-host">
      @for (link of links; track link.quickLinkPath) {
        <div class="row">
          <label class="check">
            <input
              #box
              type="checkbox"
              [checked]="link.checked"
              (change)="link.checked = box.checked"
            />
            {{ link.name | translate }}
          </label>
          <label class="field">
            <input
              #order
              type="number"
              inputmode="numeric"
              [placeholder]="'quickLink.enterOrder' | translate"
              [attr.aria-label]="
                ('quickLink.enterOrder' | translate) + ', ' + (link.name | translate)
              "
              [value]="link.displayOrder ?? ''"
              (input)="link.displayOrder = order.value ? order.valueAsNumber : undefined"
            />
          </label>
        </div>
      } @empty {
        <p>{{ 'common.noResults' | translate }}</p>
      }
    </div>
    <div class="choices">
      <button class="btn" (click)="cancel()">{{ 'common.cancel' | translate }}</button>
      <button class="btn primary" (click)="saveQuickLinks()">
        {{ 'common.save' | translate }}
      </button>
    </div>
  `,
  styles: `
    .check {
      flex: 1;
    }
    .check > input {
      flex: none;
    }
    .field {
      width: 12rem;
    }
  `,
})
export class QuickLinkAddSheet extends Sheet<{ saved: true }> {
  private readonly quickLinks = inject(QuickLinks);

  /** Copies: what the user chooses here counts only once the portal has it. */
  protected readonly links = structuredClone(this.quickLinks.unAdded()).filter((link) =>
    this.quickLinks.isOffered(link),
  );

  /**
   * Kept as text because the inputs change the link objects in place, which a comparison of
   * references would miss. An order that is typed and then cleared becomes undefined, which JSON
   * leaves out, so a link that began without one counts as unchanged again.
   */
  private readonly begun = JSON.stringify(this.links);

  constructor() {
    super();
    holdsUnsaved(() => JSON.stringify(this.links) !== this.begun);
  }

  protected async saveQuickLinks(): Promise<void> {
    // An order number typed beside an unticked box is not sent.
    const chosen = this.links.filter(({ checked }) => checked);
    const added = [...this.quickLinks.added(), ...chosen];
    // After a failed save the sheet stays open with the choices as they were.
    if (await this.quickLinks.saveQuickLink(added)) this.confirm({ saved: true });
  }
}
