/*
 * Builds the sort and channel options, with their labels, for the channel list. Sorting by flags
 * and listing flagged channels need showFlag; listing all channels needs a permission as well.
 * Without showFlag, two sort options and the user's own channels remain.
 */
import { hasPermission } from '@app/common/app-state';
import { text } from '@app/common/text';
import { ChannelFilter, ChannelSort } from '@app/domain/chat/channel-list';

const option = <V>(value: V, key: string) => ({ value, label: text(key) });

/** The options of both filters. Moderators who see flags have more of them. */
export function filterOptions({ showFlag }: { showFlag: boolean }) {
  // The permission alone is not enough: with showFlag false, the option for all channels is left
  // out too.
  const mayListAll = showFlag && hasPermission('STORE_TALKS_ALL_CHANNELS');
  return {
    sortFilters: [
      option(ChannelSort.LastMessage, 'community.channelList.lastMessage'),
      option(ChannelSort.Unread, 'additionalTranslation.unread'),
      ...(showFlag ? [option(ChannelSort.Flagged, 'community.channelList.flagged')] : []),
    ],
    channelFilters: [
      ...(mayListAll ? [option(ChannelFilter.All, 'community.channelList.allChannels')] : []),
      ...(showFlag ? [option(ChannelFilter.FlaggedOnly, 'community.channelList.flaggedOnly')] : []),
      option(ChannelFilter.Mine, 'community.channelList.myChannels'),
    ],
  };
}
