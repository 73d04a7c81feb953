import { inject, Injectable } from '@angular/core';
import { errorText } from '@app/common/error-text';
import { Refusal, SessionEnded } from '@app/domain/portal/reply-check';
import { isCovered } from '@app/providers/navigation/page-lifecycle';
import { onSessionEnd } from '@app/providers/session/session-end';
import { UiTool } from '@app/providers/ui/ui-tool';

const HOMES = 'app-widget-main, app-dashboard-main';

/**
 * The home's requests go out together, and often they fail together. An outage is told once a load, a refusal once for
 * all: the card gives it as the reason for as long as it holds.
 */
@Injectable({ providedIn: 'root' })
export class LoadErrors {
  private readonly uiTool = inject(UiTool);
  private readonly outages = new Set<string>();
  private readonly refusals = new Set<string>();

  constructor() {
    onSessionEnd(() => this.startOver());
  }

  /** The home loads again by itself. */
  nextLoad(): void {
    this.outages.clear();
  }

  /** Somebody else is here, or the user asks for another load. */
  startOver(): void {
    this.nextLoad();
    this.refusals.clear();
  }

  tell(error: unknown): void {
    // The home also loads while the user works on another page.
    if (isCovered(document.querySelector(HOMES))) return;
    // Other than its text, the status of a transport error names no address.
    const { status } = (error ?? {}) as { status?: number };
    const kind = String(status ?? errorText(error, { offline: !UiTool.connected }));
    const told = isRefusal(error) ? this.refusals : this.outages;
    if (told.has(kind)) return;
    told.add(kind);
    this.uiTool.showError(error);
  }
}

function isRefusal(error: unknown): boolean {
  return (
    typeof error === 'string' || (error instanceof Refusal && !(error instanceof SessionEnded))
  );
}
