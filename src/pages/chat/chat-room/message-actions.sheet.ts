/*
 * Shows a quote of the held message with the reactions and actions that its reader may use, and
 * resolves with the one tapped. What is on offer is derived from the two inputs, so the sheet
 * decides nothing about sending. The opener tells the results apart by type: a string is an
 * action, a number is a reaction.
 */
import { Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { arrowUndoOutline, createOutline, flag, flagOutline, trashOutline } from 'ionicons/icons';
import type { ChatMessage } from '@app/domain/chat/chat-message';
import { actionsOn, isOwn, type MessageAction, type Reader } from '@app/domain/chat/moderation';
import { REACTION_OPTIONS } from '@app/domain/chat/reactions';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheet } from '@app/providers/ui/sheets';
import { MessageQuote } from './message-quote';
import { ReactionIcon } from './reaction-icon';

/**
 * The Record type requires an entry for each action, so a new MessageAction doesn't compile until
 * it has a label and an icon. The icons are bound as data through [icon], which is why they need
 * no addIcons call.
 */
const LOOKS: Record<MessageAction, { label: string; icon: string }> = {
  reply: { label: 'community.chat.reply', icon: arrowUndoOutline },
  edit: { label: 'community.chat.edit', icon: createOutline },
  delete: { label: 'community.chat.delete', icon: trashOutline },
  flag: { label: 'community.chat.flag', icon: flagOutline },
  unflag: { label: 'community.chat.unflag', icon: flag },
};

/** The sheet that opens with a long press on a message. It resolves with an action or the number of a reaction. */
@Component({
  selector: 'app-message-actions',
  imports: [IonIcon, MessageQuote, ReactionIcon, TranslatePipe],
  template: `
    <section class="actions">
      <h2 class="unseen">{{ 'community.chat.actions' | translate }}</h2>
      <app-message-quote [message]="message()" [reader]="reader()" />
      @if (mayReact()) {
        <div class="choices reactions">
          @for (option of options; track option) {
            <button class="btn" (click)="confirm(option)">
              <app-reaction-icon [option]="option" />
            </button>
          }
        </div>
      }
      @for (action of actions(); track action) {
        <button class="row" [class.error]="action === 'delete'" (click)="confirm(action)">
          <ion-icon [icon]="looks[action].icon" />
          <span>
            <b>{{ looks[action].label | translate }}</b>
          </span>
        </button>
      }
      <div class="choices">
        <button class="btn" (click)="cancel()">{{ 'common.cancel' | translate }}</button>
      </div>
    </section>
  `,
  styles: `
    .reactions {
      --size: 28px;
    }
  `,
})
export class MessageActionsSheet extends Sheet<MessageAction | number> {
  readonly message = input.required<ChatMessage>();
  readonly reader = input.required<Reader>();

  protected readonly looks = LOOKS;
  /**
   * The number itself is the result of the sheet. The opener takes a falsy result for a cancel, so
   * an option numbered 0 would have no effect.
   */
  protected readonly options = REACTION_OPTIONS;
  /**
   * Nobody reacts to a message of their own, so the whole row of reactions is left out there.
   */
  protected readonly mayReact = computed(() => !isOwn(this.message(), this.reader()));
  protected readonly actions = computed(() => actionsOn(this.message(), this.reader()));
}
