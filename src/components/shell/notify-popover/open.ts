import { Injectable, Injector } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import { PopoverController } from '@ionic/angular/popover-controller';
import { filter, take } from 'rxjs';
import { text } from '@app/common/text';
import { NotifyPopover } from './notify-popover';

@Injectable({ providedIn: 'root' })
class Popovers extends PopoverController {}

/** Shows beside the tapped bell what is unread; resolves when it is closed. Whoever leaves the page closes it too. */
export async function openNotifyPopover(injector: Injector, tap: Event): Promise<void> {
  const router = injector.get(Router);
  const { url } = router;
  const popover = await injector.get(Popovers).create({
    component: NotifyPopover,
    event: tap,
    cssClass: 'notify',
    htmlAttributes: { role: 'dialog', 'aria-label': text('home.home.Message') },
  });
  const leaving = router.events
    .pipe(
      filter((event) => event instanceof NavigationStart),
      take(1),
    )
    .subscribe(() => void popover.dismiss());
  const closed = popover.onDidDismiss();
  await popover.present();
  // On a slow device, the user can have left the page before the popover is there.
  if (router.url !== url) void popover.dismiss();
  await closed;
  leaving.unsubscribe();
}
