/*
 * Shows the reactions to a post as icons with their numbers. The list row and the reaction bar
 * both use it, so the counts look the same in either place.
 */
import { Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { heart, thumbsUp } from 'ionicons/icons';
import type { NewsPost } from '@app/domain/news/message-board';
import { reactionCounts } from '@app/domain/news/reactions';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** The number of each reaction to a post. */
@Component({
  selector: 'app-reaction-counts',
  imports: [IonIcon, TranslatePipe],
  template: `
    @for (reaction of counts(); track reaction.code) {
      <span role="img" [attr.aria-label]="(reaction.label | translate) + ': ' + reaction.count">
        <ion-icon [name]="reaction.icon" />
        {{ reaction.count }}
      </span>
    }
  `,
  styles: `
    :host {
      display: flex;
      gap: 8px;
    }
    span {
      display: flex;
      gap: 3px;
      align-items: center;
    }
    ion-icon {
      color: var(--accent);
      font-size: 1.15em;
    }
  `,
})
export class ReactionCounts {
  readonly post = input.required<NewsPost>();

  /**
   * Recomputed when the post object is replaced, as after a reaction; a change inside the same
   * object would go unnoticed.
   */
  protected readonly counts = computed(() => reactionCounts(this.post()));

  /**
   * The icons arrive by name from the counts, so they must be registered before they can be drawn.
   */
  constructor() {
    addIcons({ heart, thumbsUp });
  }
}
