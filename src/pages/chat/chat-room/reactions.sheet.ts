/*
 * Filters the reactions of a message by the chosen kind, then splits the result into the user's
 * own and those of others. Everything derives from `msg`, `kind` and `loginAssociateId`, so a
 * change of one updates both groups.
 */
import { Component, computed, input, signal } from '@angular/core';
import { isSameValue } from '@app/common/records';
import type { ChatMessage } from '@app/domain/chat/chat-message';
import type { ChatReaction } from '@app/domain/chat/reactions';
import { NameAbbreviationsPipe } from '@app/pipes/text-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheet } from '@app/providers/ui/sheets';
import { ReactionIcon } from './reaction-icon';

/**
 * Free to mean "no filter", because reactions are numbered from 1.
 */
const ALL = 0;

/** Shows the reactions to a message with their users. Resolves with the reaction that the user removes. */
@Component({
  selector: 'app-chat-reactions',
  imports: [NameAbbreviationsPipe, ReactionIcon, TranslatePipe],
  templateUrl: './reactions.sheet.html',
  styles: `
    .toggles > .btn {
      display: flex;
    }
    .avatar {
      border: 1px solid var(--line);
    }
  `,
})
export class ReactionsSheet extends Sheet<number> {
  readonly msg = input.required<ChatMessage>();
  readonly loginAssociateId = input.required<number>();

  protected readonly all = ALL;
  protected readonly kind = signal(ALL);
  /**
   * A message without a reaction list counts as one with an empty list. With `kind` 2, just the
   * reactions whose option is 2 remain.
   */
  private readonly shown = computed(() =>
    (this.msg().reactionList ?? []).filter(
      ({ reactionOption }) => this.kind() === ALL || isSameValue(reactionOption, this.kind()),
    ),
  );
  protected readonly own = computed(() => this.shown().filter((one) => this.isOwn(one)));
  protected readonly others = computed(() => this.shown().filter((one) => !this.isOwn(one)));

  private isOwn({ associateId }: ChatReaction): boolean {
    return isSameValue(associateId, this.loginAssociateId());
  }
}
