/*
 * Answers the store chat's requests, with most of the work done in the neighbouring modules and
 * only short handlers written out here. Handlers that touch a channel look it up for the person of
 * the session first. What they change, such as a mute or a cleared conversation, lives in the
 * store that comes with the request.
 */
import type { ChatOperations } from '@app/domain/chat/operations';
import { DONE, type Operations } from '../../operations';
import { keepUpload } from '../../uploads';
import { AGENTS } from './assistant';
import { blacklistOperations } from './blacklist';
import { channelList } from './channel-list';
import { findChannel, membership, readableChannels } from './channels';
import { conversation } from './conversations';
import { flaggedHistory, historyPage, NOT_A_MEMBER } from './history';
import { sendNotice } from './moderation';

/**
 * Serves both as the list of accepted extensions and as the source of the data URL's type. The
 * lookup is exact, so ".mp4" is found while ".MP4" or "mp4" is refused.
 */
const VIDEO_TYPES = new Map([
  ['.mp4', 'video/mp4'],
  ['.mov', 'video/quicktime'],
  ['.webm', 'video/webm'],
]);

export const chat: Operations<ChatOperations> = {
  ...blacklistOperations,
  getMychannelList: ({ paramBool2: allChannels }, { store, session: { person } }) => {
    const channels = readableChannels(store, person);
    return channelList(
      store,
      person,
      allChannels ? channels : channels.filter((channel) => channel.hasMember(person)),
    );
  },
  muteAssociateChannel: ({ paramLong1, paramBool1: wasEnabled }, { store, session }) => {
    const channel = findChannel(store, session.person, paramLong1);
    if (!channel) return NOT_A_MEMBER;
    // A missing flag counts as false and so unmutes the channel.
    membership(store, session.person, channel.id).isMuted = !!wasEnabled;
    return { message: '', success: true };
  },
  pullChatHistory: historyPage,
  pullOldFlagHistorys: flaggedHistory,
  sendNotificationForDelete: sendNotice,
  uploadVideoFile: ({ paramString1: data, paramString2: extension }, { store, address }) => {
    const type = VIDEO_TYPES.get(extension);
    if (!type) return { errorMSG: 'Only MP4, MOV and WebM videos can be sent.' };
    const path = keepUpload(store, `data:${type};base64,${data}`, `video${extension}`);
    return { errorMSG: '', videoURL: address + path };
  },
  // Empties the array in place, so anything else that holds the same array sees it empty too.
  clearChatHistoryByChannelId: (_credential, { store, session }) => {
    conversation(store, session.person).length = 0;
    return DONE;
  },
  getAiAgentList: () => ({ message: '', aiAgentList: AGENTS }),
};
