import {
  afterNextRender,
  booleanAttribute,
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  Injector,
  input,
  output,
  signal,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { MenuController } from '@ionic/angular/menu-controller';
import { TranslatePipe } from '@ngx-translate/core';
import { addIcons } from 'ionicons';
import { arrowBack, barcodeOutline, notificationsOutline, timeOutline } from 'ionicons/icons';
import { appState } from '@app/common/app-state';
import { Avatar } from '@app/components/avatar/avatar';
import { UserInfo } from '@app/domain/session/user-info';
import { EventsService } from '@app/providers/events.service';
import { HomeActions } from '@app/providers/home-actions';
import { NotificationService } from '@app/providers/notification.service';
import { Pages } from '@app/providers/pages.service';

/**
 * The first row of nearly every screen; what belongs to one page stands in a second row of its own. Without a user
 * there are only Back and the title.
 */
@Component({
  selector: 'app-common-header',
  imports: [Avatar, IonIcon, IonToolbar, TranslatePipe],
  templateUrl: './common-header.html',
})
export class CommonHeader {
  readonly title = input.required<string>();
  /** Small print over the title. */
  readonly greeting = input('');
  readonly showBackButton = input(true, { transform: booleanAttribute });
  /** Back only tells the page, which decides where to go. */
  readonly customBack = input(false, { transform: booleanAttribute });
  /** The header of a sheet: Back closes it, and nothing leads elsewhere. */
  readonly isModal = input(false, { transform: booleanAttribute });
  readonly showUserBadge = input(true, { transform: booleanAttribute });
  readonly haveEndButton = input(true, { transform: booleanAttribute });
  readonly showClock = input(false, { transform: booleanAttribute });
  readonly backEvent = output();
}
