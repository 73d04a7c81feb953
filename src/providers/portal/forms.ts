import { inject, Injectable } from '@angular/core';
import { Pages } from '@app/providers/navigation/pages';
import { CallOptions, Portal } from './portal';
import { UiTool } from '@app/providers/ui/ui-tool';

interface FormOptions extends CallOptions {
  /** Closes the screen with an answer for its opener: `() => page.answer(true)`. */
  close?: () => Promise<void>;
}

/** Sends a filled-in form the way every screen does. */
@Injectable({ providedIn: 'root' })
export class Forms {
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);

  /**
   * After a success, shows `successText` and closes the screen. A refusal is shown, leaves the form as it was and
   * returns false.
   */
  async send(
    request: () => Promise<unknown>,
    successText: string,
    { close, ...options }: FormOptions = {},
  ): Promise<boolean> {
    const formPage = this.pages.current();
    const { ok } = await this.portal.call(request, options);
    if (!ok) return false;
    this.uiTool.toast(successText);
    if (close) await close();
    // The browser's Back may have closed the form while the portal answered.
    else if (this.pages.current() === formPage) await this.pages.back();
    return true;
  }
}
