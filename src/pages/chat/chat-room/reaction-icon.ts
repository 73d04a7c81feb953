/*
 * Draws one chat reaction as a coloured icon with a translated label for screen readers. A
 * reaction has no id of its own: its place in `REACTIONS` is its number, so reordering the list
 * would change what the existing numbers show.
 */
import { Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { happy, heart, sad, thumbsUp } from 'ionicons/icons';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** The reactions as drawings, since emojis look different on each device. */
const REACTIONS = [
  { icon: thumbsUp, color: 'var(--teal)', label: 'community.chat.reactionLike' },
  { icon: heart, color: 'var(--red)', label: 'community.chat.reactionLove' },
  { icon: happy, color: 'var(--orange)', label: 'community.chat.reactionHappy' },
  { icon: sad, color: 'var(--grey)', label: 'community.chat.reactionSad' },
];

/** The icon of a reaction, which is numbered from 1 to 4. */
@Component({
  selector: 'app-reaction-icon',
  imports: [IonIcon, TranslatePipe],
  template: `
    @if (reaction(); as reaction) {
      <span role="img" [attr.aria-label]="reaction.label | translate">
        <ion-icon [icon]="reaction.icon" [style.color]="reaction.color" />
      </span>
    }
  `,
  styles: `
    :host,
    span {
      display: inline-flex;
    }
    ion-icon {
      font-size: var(--size, 24px);
    }
  `,
})
export class ReactionIcon {
  readonly option = input.required<number>();

  /**
   * Numbers begin at 1 and indexes at 0, so option 2 finds index 1, the heart. With 0 or 5 nothing
   * matches, and the template then renders nothing.
   */
  protected readonly reaction = computed(() => REACTIONS.find((_, i) => i === this.option() - 1));
}
