import { Component, computed, inject, input, signal } from '@angular/core';
import { toggled } from '@app/common/records';
import { searchTest } from '@app/common/search';
import { SearchField } from '@app/components/controls/search-field/search-field';
import type { ChatModerationReason, Explanation } from '@app/domain/chat/moderation';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ChatService } from '@app/providers/chat/chat.service';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { Sheet } from '@app/providers/ui/sheets';

/** More reasons than this get a search field. */
const MAX_VISIBLE = 8;

/** Asks a moderator for the reasons to edit or delete somebody else's message, and whether to notify its author. */
@Component({
  selector: 'app-chat-moderation',
  imports: [SearchField, TranslatePipe],
  templateUrl: './moderation.sheet.html',
  styles: `
    .field {
      margin-block: 8px;
    }
  `,
})
export class ModerationSheet extends Sheet<Explanation> {
  readonly reasons = input.required<readonly ChatModerationReason[]>();

  private readonly chatService = inject(ChatService);

  protected readonly search = signal('');
  protected readonly chosen = signal<ReadonlySet<number>>(new Set());
  protected readonly other = signal('');
  protected readonly isNotify = signal(true);

  protected readonly hasSearch = computed(() => this.reasons().length > MAX_VISIBLE);
  protected readonly shown = computed(() => {
    const isFound = searchTest(this.search());
    return this.reasons().filter(({ label, code }) => isFound(label ?? code));
  });

  constructor() {
    super();
    holdsUnsaved(() => !!this.other().trim());
  }

  protected toggle({ id }: ChatModerationReason): void {
    this.chosen.update((ids) => toggled(ids, id));
  }

  protected submit(): void {
    // The connection can be lost while the sheet is open: the reasons stay until they can be sent.
    if (!this.chatService.checkConnection()) return;
    const ids = this.reasons().map(({ id }) => id);
    const reasonIds = ids.filter((id) => this.chosen().has(id));
    this.confirm({ reasonIds, additionalInput: this.other(), isNotify: this.isNotify() });
  }
}
