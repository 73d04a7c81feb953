import { inject, Injectable } from '@angular/core';
import { ModalController } from '@ionic/angular/modal-controller';
import { AppDataService } from '@app/providers/app-data.service';
import type { IlvoOrigin } from './ilvo-sheet';

/** The footer and its quick links are not shown while the body has this class. */
const OPEN = 'ilvo-voice-chat-open';

/** Opens the assistant, one at a time. Its code comes with its first use. */
@Injectable({ providedIn: 'root' })
export class IlvoOpenerService {
  private readonly appData = inject(AppDataService);
  private readonly modals = inject(ModalController);
  private isPresenting = false;

  /** Whether to show what leads to the assistant. */
  isEnabled(): boolean {
    return this.appData.getBoolean('ILVO_ENABLED');
  }

  /** Resolves when the assistant starts to close. */
  async open(origin: IlvoOrigin = 'footer'): Promise<void> {
    if (this.isPresenting || !this.isEnabled()) return;
    this.isPresenting = true;
    document.body.classList.add(OPEN);
    try {
      const { IlvoSheetComponent } = await import('./ilvo-sheet');
      const modal = await this.modals.create({
        component: IlvoSheetComponent,
        componentProps: { origin },
        cssClass: 'ilvo-voice-chat-modal',
        breakpoints: [0, 1],
        initialBreakpoint: 1,
      });
      const closing = modal.onWillDismiss();
      await modal.present();
      await closing;
    } finally {
      document.body.classList.remove(OPEN);
      this.isPresenting = false;
    }
  }
}
