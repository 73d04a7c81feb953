/*
 * Builds the list of ways to unread items and help. The message row is present for everyone; the
 * chat and help rows depend on what the user may open. Each row names the module it leads to, and
 * the counts come from the notification service, so the list is computed again when one changes.
 */
import { Component, computed, inject } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { helpCircleOutline } from 'ionicons/icons';
import { appState, hasPermission } from '@app/common/app-state';
import { isSameValue } from '@app/common/records';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Modules } from '@app/providers/navigation/modules.service';
import { NotificationService } from '@app/providers/messages/notification.service';

interface Row {
  text: string;
  /** The module that the row leads to. */
  leadsTo: string;
  /**
   * Left out for help, which has nothing to count.
   */
  count?: number;
}

const MESSAGE_BOARD = 2;

/** What is unread, and the ways to it. */
@Component({
  selector: 'app-notify-popover',
  imports: [IonIcon, TranslatePipe],
  templateUrl: './notify-popover.html',
})
export class NotifyPopover {
  protected readonly modules = inject(Modules);
  private readonly notifications = inject(NotificationService);

  /**
   * The order of adding is the order of the rows. A user whose currentMobileMsgDftScreen is 2 is
   * led to news-list, otherwise the row leads to message-list.
   */
  protected readonly rows = computed(() => {
    const rows: Row[] = [
      {
        text: 'message.messageDeletedList.title',
        leadsTo: isSameValue(appState.userInfo?.currentMobileMsgDftScreen, MESSAGE_BOARD)
          ? 'news-list'
          : 'message-list',
        count: this.notifications.msgUnreadCount(),
      },
    ];
    if (this.modules.allows('channel-list'))
      rows.push({
        text: 'additionalTranslation.VudadAdir',
        leadsTo: 'channel-list',
        count: this.notifications.chatUnreadCount(),
      });
    // Needs both the permission and the module on offer; either one alone adds no row.
    if (hasPermission('HELP_DESK_ENABLED') && this.modules.isOffered('ContactUS'))
      rows.push({ text: 'additionalTranslation.Help', leadsTo: 'ContactUS' });
    return rows;
  });

  constructor() {
    // Ionic finds an icon by its name only after it has been registered.
    addIcons({ helpCircleOutline });
  }
}
