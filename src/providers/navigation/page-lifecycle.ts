import { afterNextRender, ApplicationRef, DestroyRef, ElementRef, inject } from '@angular/core';
import type { Unsubscribable } from 'rxjs';
import { onBackButton } from '@app/device/app';
import { quietly } from '@app/providers/portal/portal';
import { UiTool } from '@app/providers/ui/ui-tool';
import { onEvent } from './events.service';
import { Unsaved } from './unsaved';

/*
 * A covered page stays alive, so what it runs must end when it is left, not only when it is destroyed. Call these
 * functions in the constructor of a page, of a service in its `providers`, or of a component inside it.
 */

type Stop = (() => void) | Unsubscribable;

/** Above the app's own Back, below that of menus and overlays. */
const BACK_PRIORITY = 20;

const SHOWN_PAGE = 'ion-router-outlet > .ion-page:not(.ion-page-invisible, .ion-page-hidden)';

/** Whether another page lies on top of the one with this element. A page that is just closing does not count. */
export function isCovered(element: Element | null | undefined): boolean {
  return !!element?.closest('.ion-page-hidden');
}

/**
 * Runs `start` each time that the page is entered. What it returns, a function or a subscription, is stopped when the
 * page is covered, closed or destroyed, before the next page starts.
 *
 *     whileShown(() => interval(60_000).subscribe(() => this.refresh()));
 */
export function whileShown(start: () => Stop | void): void {
  const host = inject<ElementRef<Element>>(ElementRef).nativeElement;
  let running: { stop: Stop | void } | undefined;
  const enter = (): void => {
    running ??= { stop: start() };
  };
  const leave = (): void => {
    const stop = running?.stop;
    running = undefined;
    if (typeof stop === 'function') stop();
    else if (stop) stop.unsubscribe();
  };
  onPageEvent('ionViewWillEnter', enter);
  onPageEvent('ionViewWillLeave', leave);
  inject(DestroyRef).onDestroy(leave);
  // A component can be created after its page has entered.
  afterNextRender(() => {
    if (host.closest(SHOWN_PAGE)) enter();
  });
}

/** What the device's Back key does while the page is shown. Where it is called several times, the last call counts. */
export function onDeviceBack(goBack: () => Promise<void> | void): void {
  whileShown(() => onBackButton(BACK_PRIORITY, goBack));
}

interface Returns {
  /** Leaves out the reload on return from this page: it changes nothing here, or answers with its change. */
  withoutReload<T>(opening: Promise<T>): Promise<T>;
}

/**
 * Loads a page again each time that the user comes back: from a page on top of it, but not when it first opens, and from
 * another app or a new login (`userReturned`). It also runs when entries that waited on the device have reached the
 * portal. The browser's Back can leave a page that still sends: then
 * it runs after that, or a reload would miss what was sent. It does not run while the page holds unsent input, which
 * it would replace.
 */
export function onReturn(reload: () => unknown): Returns {
  const host = inject<ElementRef<Element>>(ElementRef).nativeElement;
  const app = inject(ApplicationRef);
  const uiTool = inject(UiTool);
  const unsaved = inject(Unsaved);
  const destroyRef = inject(DestroyRef);
  let wasLeft = false;
  let isSkipped = false;
  const run = (): void => {
    const page = host.closest('.ion-page') ?? host;
    if (!destroyRef.destroyed && !unsaved.isHeld(page)) reload();
  };
  const runIfShown = (): void => {
    if (isCovered(host)) {
      // By now there is something new to load when the page on top closes, whatever that one does.
      isSkipped = false;
      return;
    }
    quietly(run);
    // A failed list is loading by now: this removes its Try Again, which would ask for it a second time.
    app.tick();
  };
  onEvent('outboxArrived', () => uiTool.whenIdle(runIfShown));
  onEvent('userReturned', () => uiTool.whenIdle(runIfShown));
  onPageEvent('ionViewWillLeave', () => (wasLeft = true));
  onPageEvent('ionViewWillEnter', () => {
    if (wasLeft && !isSkipped) uiTool.whenIdle(run);
    isSkipped = false;
  });
  return {
    withoutReload(opening) {
      isSkipped = true;
      return opening.catch((error: unknown) => {
        // Without a network the page's code may be missing. Then no page has opened, and there is no return to skip.
        isSkipped = false;
        throw error;
      });
    },
  };
}

/** Runs each time that the page has entered and its animation is over. */
export function afterEntering(run: () => unknown): void {
  onPageEvent('ionViewDidEnter', run);
}

function onPageEvent(name: string, run: () => unknown): void {
  const host = inject<ElementRef<Element>>(ElementRef).nativeElement;
  const listener = ({ target }: Event): void => {
    if (target instanceof Element && target.contains(host)) run();
  };
  // Ionic's page events do not bubble, and a component does not know its page yet while it is constructed.
  document.addEventListener(name, listener, true);
  inject(DestroyRef).onDestroy(() => document.removeEventListener(name, listener, true));
}
