import { Directive, ElementRef, inject, Injectable, InputSignal, Type } from '@angular/core';
import { Router } from '@angular/router';
import { filter, startWith } from 'rxjs';
import { Pages } from '@app/providers/navigation/pages';
import { Unsaved } from '@app/providers/navigation/unsaved';
import { closeOnBack } from './close-on-back';
import { Modals } from './modals';
import { UiTool } from './ui-tool';

/** What open sheets will return, keyed by their class: only one sheet of a class is open at a time. */
const results = new Map<unknown, unknown>();

/**
 * The base of bottom sheets: the user confirms a record, or cancels. The host class tells Ionic that the sheet scrolls,
 * or a drag down would close it from any scroll position.
 */
@Directive({ host: { class: 'ion-content-scroll-host' } })
export abstract class Sheet<R> {
  private readonly modals = inject(Modals);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private isConfirmed = false;

  protected confirm(record: R): void {
    // The second half of a double tap hits another row while the sheet slides away.
    if (this.isConfirmed) return;
    this.isConfirmed = true;
    this.keep(record);
    this.close(record, 'confirm');
  }

  /** For a record that the portal has saved already: the opener gets it however the sheet is closed. */
  protected keep(record: R): void {
    results.set(this.constructor, record);
  }

  protected cancel(): void {
    this.close(undefined, 'cancel');
  }

  /** Names the sheet by its id: a second tap would otherwise close the one below. */
  private close(record: R | undefined, role: string): void {
    // Back has closed it while it was sending.
    if (!this.element.isConnected) return;
    const id = this.element.closest('ion-modal')?.id;
    void this.modals.dismiss(record, role, id).catch(() => false);
  }
}

type ResultOf<S> = S extends Sheet<infer R> ? R : never;
type InputsOf<S> = {
  [K in keyof S as S[K] extends InputSignal<infer _> ? K : never]?: InputOf<S[K]>;
};
type InputOf<I> = I extends InputSignal<infer V> ? V : never;

/** The roles with which a sheet closes when the user does not confirm it. */
const DISMISS_ROLES = ['', 'cancel', 'backdrop', 'gesture'];

/** Opens bottom sheets and brings back what the user confirmed. */
@Injectable({ providedIn: 'root' })
export class Sheets {
  private readonly modals = inject(Modals);
  private readonly pages = inject(Pages);
  private readonly router = inject(Router);
  private readonly uiTool = inject(UiTool);
  private readonly unsaved = inject(Unsaved);
  /** The sheets that are open, and the one that is about to be, which has no element yet. */
  private readonly shown = new Map<Type<unknown>, HTMLIonModalElement | undefined>();

  /**
   * Resolves with the record that was confirmed, and with nothing when the sheet was closed in any other way. Back can
   * close a sheet while it sends: then the portal's answer counts all the same.
   */
  async open<S extends Sheet<unknown>>(
    sheet: Type<S>,
    inputs: InputsOf<S> = {},
  ): Promise<ResultOf<S> | undefined> {
    if (this.isShown(sheet) || this.isOpening()) return undefined;
    this.shown.set(sheet, undefined);
    // A logout removes a sheet without closing it, so an old result may be left.
    results.delete(sheet);
    try {
      const closed = await this.present(sheet, inputs);
      const { role } = await closed();
      // A sheet that was closed while it was sending sets its result after the loading overlay has gone.
      if (role !== 'confirm')
        await new Promise<void>((heard) => this.uiTool.whenIdle(() => setTimeout(heard)));
      return results.get(sheet) as ResultOf<S> | undefined;
    } finally {
      this.shown.delete(sheet);
      results.delete(sheet);
    }
  }

  /** A logout or a role switch takes a sheet off the screen without closing it. */
  private isShown(sheet: Type<unknown>): boolean {
    return this.shown.has(sheet) && this.shown.get(sheet)?.isConnected !== false;
  }

  /** The page takes taps until the sheet that was asked for covers it. */
  private isOpening(): boolean {
    return [...this.shown.values()].some(
      (modal) => !modal || (modal.isConnected && modal.classList.contains('overlay-hidden')),
    );
  }

  private async present(sheet: Type<unknown>, inputs: object) {
    const { url } = this.router;
    const modal: HTMLIonModalElement = await this.modals.create({
      component: sheet,
      componentProps: inputs,
      cssClass: 'sheet',
      breakpoints: [0, 1],
      initialBreakpoint: 1,
      handleBehavior: 'none',
      // Asks before typed input is lost. A logout or a scan closes the sheet with another role, and asks nothing.
      canDismiss: async (_record, role) =>
        !DISMISS_ROLES.includes(role ?? '') || this.unsaved.confirmDiscard(modal),
    });
    this.shown.set(sheet, modal);
    const closed = modal.onDidDismiss();
    closeOnBack(modal, this.pages.browserBack);
    await modal.present();
    describeDialog(modal);
    // A tap just before the sheet covered its page can close that page, or open another one.
    const isLeft = () => this.router.url !== url;
    closeOnBack(modal, this.router.events.pipe(startWith(undefined), filter(isLeft)));
    return () => closed;
  }
}

/** Screen readers hear the sheet's heading when it opens, and nothing of the handle, which is there for a finger. */
function describeDialog(modal: HTMLIonModalElement): void {
  modal.shadowRoot?.querySelector('[part=handle]')?.setAttribute('aria-hidden', 'true');
  const heading = modal.querySelector('h2')?.textContent?.trim();
  const dialog = modal.shadowRoot?.querySelector('[role=dialog]');
  if (heading) dialog?.setAttribute('aria-label', heading);
}
