import { inject, Injectable } from '@angular/core';
import { ToastController } from '@ionic/angular/toast-controller';
import { escapeHtml } from '@app/common/escape-html';

export type ToastPosition = 'top' | 'bottom';

/** A toast outlives pages and sheets, and so has to follow their bars. */
const FOLLOW_MS = 100;
/** With less room above a sheet, the toast stands inside it. */
const ROOM_FOR_TOAST = 120;

/** Draws the toasts of `UiTool`, clear of the header, the footer and the buttons of a sheet. */
@Injectable({ providedIn: 'root' })
export class Toasts {
  private readonly controller = inject(ToastController);
  private readonly shown: Partial<Record<ToastPosition, HTMLIonToastElement>> = {};

  async show(message: string, duration: number, position: ToastPosition): Promise<void> {
    const toast = await this.controller.create({
      message: escapeHtml(message),
      duration,
      position,
      mode: 'md',
    });
    // Two toasts in one position would hide each other.
    void this.shown[position]?.dismiss();
    this.shown[position] = toast;
    place(toast, position);
    const following = setInterval(() => place(toast, position), FOLLOW_MS);
    void toast.onDidDismiss().then(() => {
      clearInterval(following);
      if (this.shown[position] === toast) this.shown[position] = undefined;
    });
    await toast.present();
  }
}

/** Limits the toast's element to the area at whose edge its message is shown. */
function place({ style }: HTMLElement, position: ToastPosition): void {
  const modal = [...document.querySelectorAll('ion-modal:not(.overlay-hidden)')].at(-1);
  const isTop = position === 'top';
  const bars = isTop ? boxes(modal ?? document, 'ion-header') : bottomBars(modal);
  if (isTop) style.top = `${Math.max(0, ...bars.map(({ bottom }) => bottom))}px`;
  else style.height = `${Math.min(innerHeight, ...bars.map(({ top }) => top))}px`;
  // A bar has the notch or the home indicator on its other side.
  style.setProperty(`--ion-safe-area-${position}`, bars.length ? '0px' : null);
}

function bottomBars(modal: Element | undefined): DOMRect[] {
  if (!modal) return boxes(document, 'ion-router-outlet ion-footer, ion-footer.places');
  const [sheet] = boxes(modal, ':scope > .ion-page');
  if (sheet?.top >= ROOM_FOR_TOAST) return [sheet];
  return boxes(modal, 'ion-footer, .choices:last-child:has(> .btn), .btn:last-child').filter(
    ({ top }) => top > innerHeight / 2,
  );
}

function boxes(root: ParentNode, selector: string): DOMRect[] {
  const all = [...root.querySelectorAll(selector)].map((one) => one.getBoundingClientRect());
  return all.filter(({ height }) => height > 0);
}
