import { inject, Injectable } from '@angular/core';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { Sheets } from '@app/providers/ui/sheets';
import type { IlvoOrigin } from './ilvo.sheet';

/** The footer and its quick links are not shown while the body has this class. */
const OPEN = 'ilvo-voice-chat-open';

/** Opens the assistant, one at a time. Its code comes with its first use. */
@Injectable({ providedIn: 'root' })
export class IlvoOpenerService {
  private readonly appData = inject(AppDataService);
  private readonly sheets = inject(Sheets);
  private isPresenting = false;

  /** Whether to show what leads to the assistant. */
  isEnabled(): boolean {
    return this.appData.getBoolean('ILVO_ENABLED');
  }

  /** Resolves when the assistant is closed. */
  async open(origin: IlvoOrigin = 'footer'): Promise<void> {
    if (this.isPresenting || !this.isEnabled()) return;
    this.isPresenting = true;
    document.body.classList.add(OPEN);
    try {
      const { IlvoSheet } = await import('./ilvo.sheet');
      await this.sheets.open(IlvoSheet, { origin });
    } finally {
      document.body.classList.remove(OPEN);
      this.isPresenting = false;
    }
  }
}
