/*
 * Holds one chat room together by providing the room, its draft, pending messages, message actions
 * and video posters at page level. The components in its template therefore share these instances
 * and work together through them. The page adds two derived flags and ties the room's session to
 * the time in which it is shown.
 */
import { Component, computed, inject } from '@angular/core';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ChannelIcon } from '@app/components/chat/channel-icon';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { ChatContentType } from '@app/domain/chat/chat-message';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ChatDraft, ChatDrafts } from '@app/providers/chat/chat-drafts';
import { whileShown } from '@app/providers/navigation/page-lifecycle';
import { ChatRoom } from './chat-room';
import { Composer } from './composer';
import { FlaggedBar } from './flagged-bar';
import { MessageActions } from './message-actions';
import { MessageList } from './message-list';
import { PendingMessages } from './pending-messages';
import { VideoPosters } from './video-posters';

/** The page of one channel's chat room. */
@Component({
  selector: 'app-chat',
  imports: [
    ChannelIcon,
    CommonHeader,
    Composer,
    FlaggedBar,
    PageFooter,
    PageHeader,
    IonToolbar,
    MessageList,
    TranslatePipe,
  ],
  providers: [
    ChatRoom,
    MessageActions,
    PendingMessages,
    VideoPosters,
    {
      provide: ChatDraft,
      // The draft is looked up by channel id, so the room has to know its channel as soon as it is
      // created. Components below inject ChatDraft without knowing the channel.
      useFactory: () => inject(ChatDrafts).of(inject(ChatRoom).channel.channelId),
    },
  ],
  templateUrl: './chat.page.html',
  styles: `
    .channel {
      display: flex;
      gap: 12px;
      align-items: center;
      margin: 0 10px;
      font-size: min(2.1rem, 26px);
      line-height: 1.2;
    }
    .note {
      display: flex;
      flex: 100%;
      gap: 12px;
      align-items: center;
      justify-content: space-between;
    }
  `,
})
export class ChatPage {
  protected readonly actions = inject(MessageActions);
  protected readonly room = inject(ChatRoom);
  private readonly pending = inject(PendingMessages);

  /**
   * Needs an admin whose flag display is on and at least one flagged id, so it turns false again
   * when the last flag goes.
   */
  protected readonly hasFlags = computed(() => {
    const { isAdmin, showFlag } = this.room.reader();
    return isAdmin && showFlag && this.room.flaggedIds().length > 0;
  });
  protected readonly videoUploading = computed(() =>
    this.pending
      .shown()
      .some(
        ({ contentType, status }) => contentType === ChatContentType.Video && status === 'pending',
      ),
  );

  constructor() {
    // The returned function is the counterpart that pauses the session when the page is no longer
    // shown. Resuming is not awaited.
    whileShown(() => {
      void this.room.resumeSession();
      return () => this.room.pauseSession();
    });
  }
}
