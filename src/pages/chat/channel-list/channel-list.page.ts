/*
 * Shows the channels held by ListedChannels, narrowed by a search on the page. That service owns
 * the channels and the current sort and filter; the page reads them as signals and passes new
 * choices back. The search stays here and works on the channels already loaded, so it needs no
 * request. The list on display follows from both, while the unread total ignores the search.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import {
  banOutline,
  funnelOutline,
  notificationsOffOutline,
  notificationsOutline,
  searchOutline,
  swapVertical,
} from 'ionicons/icons';
import { hasPermission } from '@app/common/app-state';
import { ChannelRow } from '@app/components/chat/channel-row';
import { Choices } from '@app/components/controls/choices';
import { ListState } from '@app/components/controls/list-state/list-state';
import { ListEnd, longList } from '@app/components/controls/long-list/long-list';
import { PageHeader } from '@app/components/controls/page-bars';
import { SearchField } from '@app/components/controls/search-field/search-field';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { CommonFooter } from '@app/components/shell/footer-bar/common-footer';
import { type ChatChannel, unreadOf } from '@app/domain/chat/channel';
import { channelsNamed } from '@app/domain/chat/channel-list';
import { AmPmStrPipe } from '@app/pipes/time-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Pages } from '@app/providers/navigation/pages';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { filterOptions } from './channel-filters';
import { ListedChannels } from './listed-channels';

/** The user's channels; a moderator can also sort, filter and search them. */
@Component({
  selector: 'app-channel-list',
  imports: [
    AmPmStrPipe,
    ChannelRow,
    CommonFooter,
    CommonHeader,
    IonContent,
    PageHeader,
    IonIcon,
    IonToolbar,
    ListEnd,
    ListState,
    SearchField,
    TranslatePipe,
  ],
  providers: [ListedChannels],
  templateUrl: './channel-list.page.html',
  styles: `
    .with-button > .icon {
      margin-inline-end: -12px;
    }
    .with-button > .row:only-child {
      padding-inline-end: 36px;
    }
  `,
})
export class ChannelListPage {
  private readonly choices = inject(Choices);
  /**
   * Provided by this component, so each instance of the page has its own channels and conditions,
   * which end with it.
   */
  protected readonly listed = inject(ListedChannels);
  protected readonly pages = inject(Pages);

  protected readonly mayManage = hasPermission('MOBILE_COMMUNITY_MANAGE');
  /**
   * Needs both the permission and the setting. It is read once, so a change of either shows only
   * when the page is created again.
   */
  protected readonly showFlag =
    this.mayManage && inject(AppDataService).getBoolean('FLAG_STORE_TALK_MESSAGES');
  /**
   * Computed on first use and then kept, so the labels and both choosers share the same options.
   */
  private readonly options = computed(() => filterOptions({ showFlag: this.showFlag }));
  /**
   * A label is undefined if the current value is not among the options that this user is offered.
   */
  protected readonly labels = computed(() => {
    const { sortFilter, channelFilter } = this.listed.conditions();
    return {
      sort: this.options().sortFilters.find(({ value }) => value === sortFilter)?.label,
      channels: this.options().channelFilters.find(({ value }) => value === channelFilter)?.label,
    };
  });

  protected readonly showSearchInput = signal(false);
  protected readonly search = signal('');
  protected readonly found = computed(() => channelsNamed(this.listed.channels(), this.search()));
  protected readonly list = longList(this.found, () => [this.search(), this.listed.conditions()]);
  /**
   * Counts over all listed channels and not the found ones, so typing a search doesn't change the
   * total. Unread counts of 2, 0 and 3 give 5; no channels give 0.
   */
  protected readonly unread = computed(() =>
    this.listed.channels().reduce((sum, channel) => sum + unreadOf(channel), 0),
  );

  constructor() {
    addIcons({
      banOutline,
      funnelOutline,
      notificationsOffOutline,
      notificationsOutline,
      searchOutline,
      swapVertical,
    });
  }

  protected timeOf(channel: ChatChannel): string {
    // Takes the first date that is filled: last message, last reading, then creation. With `||` an
    // empty text is skipped like a missing date, which `??` would not do.
    return channel.lastMsgDate || channel.lastReadedMsgDate || channel.channelCreateDate || '';
  }

  protected toggleSearchInput(): void {
    this.showSearchInput.update((isShown) => !isShown);
    // Cleared when the field closes as well as when it opens; otherwise a hidden search would go
    // on narrowing the list.
    this.search.set('');
  }

  protected async chooseSort(): Promise<void> {
    const { sortFilter } = this.listed.conditions();
    const title = 'community.channelList.sortFilter';
    const chosen = await this.choices.choose(this.options().sortFilters, sortFilter, { title });
    // Closing the chooser without a choice leaves the order as it is. A new order is applied
    // without waiting, unlike a new filter, which has to reload.
    if (chosen) this.listed.sortBy(chosen);
  }

  protected async chooseChannels(): Promise<void> {
    const { channelFilter: now } = this.listed.conditions();
    const title = 'community.channelList.channelFilter';
    const chosen = await this.choices.choose(this.options().channelFilters, now, { title });
    // A different filter can include channels that were not loaded, so reordering the present ones
    // would not do.
    if (chosen) await this.listed.reload(chosen, { overlay: true });
  }
}
