import { DestroyRef, ElementRef, inject, Injectable } from '@angular/core';
import { UiTool } from '@app/providers/ui/ui-tool';

interface Holder {
  /** The element of the page, sheet or component; the root element for input that is lost only at a logout. */
  host: Element;
  isUnsent: () => boolean;
  /** Asked in place of the usual question. */
  question?: string;
}

/**
 * What the user has entered on open pages and sheets, and not sent yet. Whatever would drop or replace it asks here:
 * Back, the way home, a logout, another role, a tap beside a sheet, another choice on the page, and the browser.
 */
@Injectable({ providedIn: 'root' })
export class Unsaved {
  private readonly uiTool = inject(UiTool);
  private readonly holders = new Set<Holder>();
  private isAsking = false;

  constructor() {
    const keepPage = (event: Event): void => {
      if (this.isHeld()) event.preventDefault();
    };
    addEventListener('beforeunload', keepPage);
    inject(DestroyRef).onDestroy(() => removeEventListener('beforeunload', keepPage));
  }

  /** For `holdsUnsaved`. */
  add(holder: Holder): () => void {
    this.holders.add(holder);
    return () => this.holders.delete(holder);
  }

  /** Whether something is unsent, anywhere or inside an element. */
  isHeld(within?: Element): boolean {
    return !!this.find(within);
  }

  /**
   * Asks if something would be lost; true when nothing is, or when the user lets it go. What is inside `kept` outlives
   * its page.
   */
  async confirmDiscard(within?: Element, kept?: Element): Promise<boolean> {
    const holder = this.find(within, kept);
    if (!holder) return true;
    // A second Back while the question is open changes nothing.
    if (this.isAsking) return false;
    this.isAsking = true;
    try {
      return await this.uiTool.confirm(holder.question ?? 'common.leaveUnsent', { danger: true });
    } finally {
      this.isAsking = false;
    }
  }

  private find(within?: Element, kept?: Element): Holder | undefined {
    return [...this.holders].find(
      ({ host, isUnsent }) =>
        (!within || within.contains(host)) && !kept?.contains(host) && isUnsent(),
    );
  }
}

/**
 * Tells every way out that the calling page, sheet or component may hold unsent input. Call it in a constructor or a
 * field initializer; `askBeforeBack` does it for a page with a Cancel button.
 */
export function holdsUnsaved(isUnsent: () => boolean, question?: string): void {
  const host = inject<ElementRef<Element>>(ElementRef).nativeElement;
  const remove = inject(Unsaved).add({ host, isUnsent, question });
  inject(DestroyRef).onDestroy(remove);
}
