/*
 * Presents one attachment entry and offers to view its file or share its URL by mail or in a chat
 * channel. Everything rests on the entry from the page parameters: its URL decides whether there
 * is a file at all and whether any share target remains. Viewing picks one of two viewer calls by
 * the kind of file. Sharing in chat first loads the channels, then lets the user choose one.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { personOutline, storefrontOutline } from 'ionicons/icons';
import { hasPermission } from '@app/common/app-state';
import { Choices } from '@app/components/controls/choices';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { type Attachment, attachmentName } from '@app/domain/attachments/attachment';
import { type FileKind, fileKind } from '@app/domain/attachments/file-kinds';
import { channelsOf } from '@app/domain/chat/channel';
import { ChatContentType } from '@app/domain/chat/chat-message';
import { HtmlPipe } from '@app/pipes/html.pipe';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ChatPages } from '@app/providers/chat/chat-pages';
import { AttachmentViewer } from '@app/providers/devices/attachment-viewer';
import { MailActions } from '@app/providers/messages/mail-actions';
import { MonitorNavService } from '@app/providers/monitor/monitor-nav.service';
import { currentPage } from '@app/providers/navigation/pages';
import { UiTool } from '@app/providers/ui/ui-tool';
import { FilePicture } from '../file-picture';

/**
 * The type admits undefined so that includes accepts a file whose kind is not known. Undefined is
 * not in the list, so such a file is not previewed.
 */
const PREVIEWED: (FileKind | undefined)[] = ['picture', 'pdf', 'word'];

/** One file of a monitored task with its question and answer, to view or to share. */
@Component({
  selector: 'app-monitor-task-file-detail',
  imports: [
    CommonHeader,
    FilePicture,
    HtmlPipe,
    IonContent,
    PageFooter,
    PageHeader,
    IonIcon,
    TranslatePipe,
  ],
  templateUrl: './monitor-task-file-detail.page.html',
  styles: `
    .check {
      min-height: 32px;
      margin: 0;
    }
    .file {
      --fit: contain;
      display: block;
      width: 100%;
      padding: 0;
    }
  `,
})
export class MonitorTaskFileDetailPage {
  protected readonly monitorNav = inject(MonitorNavService);
  private readonly chat = inject(ChatPages);
  private readonly choices = inject(Choices);
  private readonly mail = inject(MailActions);
  private readonly uiTool = inject(UiTool);
  private readonly viewer = inject(AttachmentViewer);
  private readonly load = new ListLoad();
  private readonly parameters = currentPage('monitor-task-file-detail').parameters;

  protected readonly taskName = this.parameters.taskName;
  protected readonly entry = this.parameters.attachmentDetail;
  private readonly url = this.entry.attachment?.url ?? '';
  /**
   * An attachment without a URL is treated as no file.
   */
  protected readonly file = this.url ? this.entry.attachment : null;
  /**
   * Filtered once, when the page is constructed. A target needs all of its permissions, so mail is
   * offered only with both of them, and without a URL the list is empty. The URL field must
   * therefore be initialized first.
   */
  protected readonly shareTargets = [
    {
      label: 'common.mail',
      permissions: ['MODULE_MESSAGE', 'EEM_COMPOSE_MESSAGE_BUTTON'],
      run: () => this.mail.compose({ fileUrl: this.url }),
    },
    {
      label: 'community.channelList.VudadAdir',
      permissions: ['MOBILE_COMMUNITY'],
      run: () => this.shareInChat(),
    },
  ].filter(({ permissions }) => this.url && permissions.every(hasPermission));

  constructor() {
    addIcons({ personOutline, storefrontOutline });
  }

  /**
   * The kind is derived from the attachment's name. A picture, PDF or Word file goes to the viewer
   * as an attachment; anything else is passed on by its URL alone.
   */
  protected view(file: Attachment): Promise<void> {
    const isPreviewed = PREVIEWED.includes(fileKind(attachmentName(file)));
    return isPreviewed ? this.viewer.showAttachment(file) : this.viewer.show(this.url);
  }

  /**
   * Each target in the menu carries its own action, so nothing is decided here.
   */
  protected share(): Promise<void> {
    return this.uiTool.menu('supervisor.fastTask.Attachfile', this.shareTargets);
  }

  /**
   * Runs in three steps, each of which can end it: a failed load returns early, and a choice that
   * matches no channel sends nothing.
   */
  private async shareInChat(): Promise<void> {
    const { ok, reply } = await this.load.call(() => this.chat.findChannels(), { overlay: true });
    if (!ok) return;
    const channels = channelsOf(reply);
    const options = channels.map(({ channelId, channelName }) => ({
      value: channelId,
      label: channelName ?? '',
    }));
    // The options carry only ids and names, with an empty label for a channel that has no name.
    const id = await this.choices.choose(options, null, {
      title: 'monitorTask.channelList',
      search: true,
    });
    // Goes back from the id to the whole channel, which the share call needs. If the user chose
    // none, nothing is found and nothing is shared.
    const channel = channels.find(({ channelId }) => channelId === id);
    if (channel)
      await this.chat.share(channel, { contentType: ChatContentType.Image, content: this.url });
  }
}
