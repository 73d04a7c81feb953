import { inject, Injectable } from '@angular/core';
import { errorText } from '@app/common/error-text';
import { UiTool } from '@app/providers/ui/ui-tool';

/** The home's requests go out together, and without a network they fail together: each error is told once a load. */
@Injectable()
export class LoadErrors {
  private readonly uiTool = inject(UiTool);
  private readonly told = new Set<string>();

  startOver(): void {
    this.told.clear();
  }

  tell(error: unknown): void {
    // Other than its text, the status of a transport error names no address.
    const { status } = (error ?? {}) as { status?: number };
    const kind = String(status ?? errorText(error, { offline: !UiTool.connected }));
    if (this.told.has(kind)) return;
    this.told.add(kind);
    this.uiTool.showError(error);
  }
}
