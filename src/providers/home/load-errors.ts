import { inject, Injectable } from '@angular/core';
import { errorText } from '@app/common/error-text';
import { isRefusal, SessionEnded } from '@app/domain/portal/reply-check';
import { isCovered } from '@app/providers/navigation/page-lifecycle';
import { onSessionEnd } from '@app/providers/session/session-end';
import { UiTool } from '@app/providers/ui/ui-tool';

const HOME_PAGE_SELECTOR = 'app-widget-main, app-dashboard-main';

/**
 * Shows each error of the home page once, because its requests often fail together: an outage once per load, a refusal
 * only once, since the card goes on showing it as the reason.
 */
@Injectable({ providedIn: 'root' })
export class LoadErrors {
  private readonly uiTool = inject(UiTool);
  private readonly outages = new Set<string>();
  private readonly refusals = new Set<string>();

  constructor() {
    onSessionEnd(() => this.startOver());
  }

  /** Call it before the home page reloads by itself, or one of its cards on request. */
  nextLoad(): void {
    this.outages.clear();
  }

  /** Call it for a new user, and when the user asks for a reload. */
  startOver(): void {
    this.nextLoad();
    this.refusals.clear();
  }

  /** For a card that says itself why it failed: without this question, its Try Again would get nowhere. */
  askToLogIn(error: unknown): void {
    if (error instanceof SessionEnded) this.showOnce(error);
  }

  showOnce(error: unknown): void {
    // The home also loads while the user works on another page.
    if (isCovered(document.querySelector(HOME_PAGE_SELECTOR))) return;
    // The text of a transport error contains the request's address, so these errors are told apart by their status.
    const { status } = (error ?? {}) as { status?: number };
    const kind = String(status ?? errorText(error, { offline: !UiTool.connected }));
    const isRefused = typeof error === 'string' || isRefusal(error);
    const told = isRefused ? this.refusals : this.outages;
    if (told.has(kind)) return;
    told.add(kind);
    this.uiTool.showError(error);
  }
}
