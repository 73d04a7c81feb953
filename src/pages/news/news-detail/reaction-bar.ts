/*
 * Lets the user give or take back a reaction, and shows the counts beside the button. It changes
 * no post itself: a tap emits a code, the parent sends it, and the result comes back through
 * `post`. Meanwhile the parent can pass the code as `reacting`, which takes precedence over the
 * stored one. The list of choices is open or shut locally and closes when a new post object
 * arrives.
 */
import { Component, computed, input, linkedSignal, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { happyOutline, heart, thumbsUp } from 'ionicons/icons';
import type { NewsPost } from '@app/domain/news/message-board';
import {
  type NewsReactionCode,
  NO_REACTION,
  ownReaction,
  REACTIONS,
} from '@app/domain/news/reactions';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ReactionCounts } from '../reaction-counts';

/** The reaction button of a post, and everybody's reactions. */
@Component({
  selector: 'app-reaction-bar',
  imports: [IonIcon, ReactionCounts, TranslatePipe],
  template: `
    <div class="bar">
      @let own = canReact() ? ownReaction() : undefined;
      @if (own === 'none') {
        <button
          class="btn"
          [disabled]="disabled()"
          [attr.aria-label]="'news.react' | translate"
          [attr.aria-expanded]="isPicking()"
          (click)="isPicking.set(!isPicking())"
        >
          <ion-icon name="happy-outline" />
        </button>
      } @else if (own) {
        <button
          class="btn primary"
          aria-pressed="true"
          [disabled]="disabled()"
          [attr.aria-label]="own.label | translate"
          (click)="reacted.emit(none)"
        >
          <ion-icon [name]="own.icon" />
        </button>
      }
      @if (canAnswer()) {
        <button class="btn" (click)="answered.emit()">
          {{ 'task.taskMessage.Feedback' | translate }}
        </button>
      }
      <app-reaction-counts [post]="post()" />
    </div>
    @if (isPicking()) {
      <div class="choices">
        @for (reaction of reactions; track reaction.code) {
          <button class="btn" [disabled]="disabled()" (click)="reacted.emit(reaction.code)">
            <ion-icon [name]="reaction.icon" />
            {{ reaction.label | translate }}
          </button>
        }
      </div>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: 8px;
    }
    .bar {
      display: flex;
      flex-wrap: wrap;
      gap: 8px;
      align-items: center;
    }
    .bar > .btn {
      min-width: 54px;
      padding-block: 0;
    }
    app-reaction-counts {
      margin-inline-start: auto;
    }
  `,
})
export class ReactionBar {
  readonly post = input.required<NewsPost>();
  /**
   * If false, the button for the user's own reaction is left out, whatever the post says. The
   * counts remain visible.
   */
  readonly canReact = input.required<boolean>();
  /**
   * Controls the feedback button independently of `canReact`, so a post can offer either one, both
   * or neither.
   */
  readonly canAnswer = input.required<boolean>();
  readonly disabled = input(false);
  /** Stands in place of the post's own reaction while it is being sent. */
  readonly reacting = input<NewsReactionCode>();
  /**
   * Emits the code picked from the list, or `NO_REACTION` when the button of the present reaction
   * is tapped, which takes it back.
   */
  readonly reacted = output<NewsReactionCode>();
  readonly answered = output();

  protected readonly reactions = REACTIONS;
  protected readonly none = NO_REACTION;
  /**
   * The template tells three cases apart: `'none'` gives the button that opens the choices, a
   * reaction gives a pressed button with its icon, and undefined gives no button. `??` falls back
   * to the post only if nothing is being sent, so a code that happens to be falsy would still
   * count.
   */
  protected readonly ownReaction = computed(() =>
    ownReaction({ reactionId: this.reacting() ?? this.post().reactionId }),
  );
  /** Whether the reactions are open. Reset when the post changes, which also happens after a reaction. */
  protected readonly isPicking = linkedSignal({ source: this.post, computation: () => false });

  constructor() {
    // The template names its icons as strings, and `ion-icon` finds those only if they are
    // registered.
    addIcons({ happyOutline, heart, thumbsUp });
  }
}
