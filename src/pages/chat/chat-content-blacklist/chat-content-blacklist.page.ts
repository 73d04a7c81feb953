/*
 * Lists blacklist entries by type, with a search over what has been loaded. The first load, a
 * return to the page, a pull or a deletion all lead to showType, which asks the portal and
 * replaces the held entries on success. The visible rows are computed from those entries, the
 * chosen type and the search text, so typing needs no request. Adding and editing happen on
 * another page, and the reload on return brings in their result.
 */
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { searchOutline } from 'ionicons/icons';
import { requestCredential } from '@app/common/credential';
import { text } from '@app/common/text';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { ListState } from '@app/components/controls/list-state/list-state';
import { ListEnd, longList } from '@app/components/controls/long-list/long-list';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { PullRefresh } from '@app/components/controls/pull-refresh/pull-refresh';
import { recordActions } from '@app/components/controls/record-actions';
import { SearchField } from '@app/components/controls/search-field/search-field';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { CONTENT_TYPES, matchingEntries, NEW_ENTRY } from '@app/domain/chat/blacklist';
import type { ChatContentBlacklistItem } from '@app/domain/chat/outgoing-text';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ChatService } from '@app/providers/chat/chat.service';
import { onReturn } from '@app/providers/navigation/page-lifecycle';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { LoadedChoice } from '@app/providers/portal/loaded-choice';
import { Portal } from '@app/providers/portal/portal';
import { UiTool } from '@app/providers/ui/ui-tool';

/** The words and emojis that are not allowed in chat messages. */
@Component({
  selector: 'app-chat-content-blacklist',
  imports: [
    ChoiceBar,
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    IonIcon,
    IonToolbar,
    ListEnd,
    ListState,
    PullRefresh,
    SearchField,
    TranslatePipe,
  ],
  templateUrl: './chat-content-blacklist.page.html',
  styles: '.row b { overflow-wrap: anywhere; }',
})
export class ChatContentBlackListPage {
  private readonly chatService = inject(ChatService);
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);
  /**
   * The entries of the last successful load. A failed one leaves them in place.
   */
  private readonly loaded = signal<readonly ChatContentBlacklistItem[]>([]);

  protected readonly page = currentPage('chat-content-blacklist');
  /**
   * Reads its signals through a function, because type is assigned only further down.
   */
  protected readonly load = new ListLoad(() => [this.loaded, this.type.kept]);
  /**
   * The empty value stands for all types. Its literal type keeps the values at number or ''
   * instead of widening them to string.
   */
  protected readonly types = [{ value: '' as const, label: 'common.all' }, ...CONTENT_TYPES].map(
    ({ value, label }) => ({ value, label: text(label) }),
  );
  protected readonly type = new LoadedChoice<number | ''>('');
  protected readonly isSearching = signal(false);
  /**
   * Can be written while the user types, but falls back to empty whenever isSearching changes.
   * Closing the search therefore leaves no hidden text that still filters the list.
   */
  protected readonly search = linkedSignal({ source: this.isSearching, computation: () => '' });
  protected readonly entries = computed(() =>
    matchingEntries(this.loaded(), this.type.value(), this.search()),
  );
  protected readonly list = longList(this.entries, () => [this.type.value(), this.search()]);

  constructor() {
    addIcons({ searchOutline });
    // Works here although refresh is declared below, because field initializers run before the
    // constructor body.
    void this.refresh();
    onReturn(this.refresh);
  }

  /**
   * Loads the current type again. As an arrow function it can be passed to onReturn without losing
   * this.
   */
  protected readonly refresh = (): Promise<boolean> => this.showType(this.type.value());

  /**
   * The parameter has the name of the request slot, so it goes into the credential as it is.
   * Without an argument all types are loaded.
   */
  protected showType(paramInt1: number | '' = ''): Promise<boolean> {
    return this.type.choose(paramInt1, async () => {
      const { ok, reply } = await this.load.call(() =>
        this.chatService.getChatContentBlacklist(requestCredential({ paramInt1 })),
      );
      // A successful reply without a list means no entries and empties the page.
      if (ok) this.loaded.set(reply.chatContentBlacklist ?? []);
      // Tells choose whether the load for the new type succeeded.
      return ok;
    });
  }

  protected offerActions(entry: ChatContentBlacklistItem): Promise<void> {
    return this.uiTool.menu(
      `“${entry.content}”`,
      recordActions(
        () => this.edit(entry),
        () => this.delete(entry),
        { remove: 'common.delete' },
      ),
    );
  }

  /**
   * Without an argument it opens the form for a new entry. The form itself tells the two cases
   * apart by a blank id.
   */
  protected async edit(editChatContent = NEW_ENTRY): Promise<void> {
    await this.pages.open('chat-content-blacklist-add', { editChatContent });
  }

  private async delete({ id }: ChatContentBlacklistItem): Promise<void> {
    // A result that is not ok reloads the list only if its error is a string. With any other error
    // the rows stay, and no deletion is reported.
    const { ok, error } = await this.portal.call(() =>
      this.chatService.deleteChatContentFromBlacklist(requestCredential({ paramLong1: id })),
    );
    if (ok) this.uiTool.toast('community.blacklist.deleted');
    // After a refusal, somebody else may have deleted the entry.
    if (ok || typeof error === 'string') await this.refresh();
  }
}
