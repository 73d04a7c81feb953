/*
 * Each page shows its depth and can open or replace itself with the next depth. Opening waits for
 * the upper page's answer and shows it here, while replacing expects none. A counter of returns
 * and a note field let one watch what the stack does on the way back.
 */
import { Component, ElementRef, inject, signal, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { onReturn } from '@app/providers/navigation/page-lifecycle';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';

/** Opens itself on top of itself, to try the page stack: parameters, answers, Back, unsaved input. */
@Component({
  selector: 'app-stack',
  imports: [CommonHeader, IonContent, PageFooter, PageHeader],
  template: `
    <ion-header><app-common-header [title]="'Page ' + depth" /></ion-header>
    <ion-content>
      <p>Answer: {{ answer() }}</p>
      <p>Returns: {{ returns() }}</p>
      <button class="btn" (click)="replace()">Replace by the next</button>
      <input aria-label="Note" #note />
    </ion-content>
    <ion-footer>
      <button class="btn" (click)="openNext()">Open the next</button>
      <button class="btn primary" (click)="page.answer(depth)">Answer</button>
    </ion-footer>
  `,
})
export class StackPage {
  private readonly pages = inject(Pages);
  private readonly note = viewChild.required<ElementRef<HTMLInputElement>>('note');

  protected readonly page = currentPage('developer-stack');
  /**
   * Opened without parameters, the page counts as the first.
   */
  protected readonly depth = this.page.parameters.depth ?? 1;
  protected readonly answer = signal('not asked');
  protected readonly returns = signal(0);

  constructor() {
    // The note is read when the function is called, not now: the required view child throws if it
    // is read before the view exists.
    holdsUnsaved(() => !!this.note().nativeElement.value);
    onReturn(() => this.returns.update((count) => count + 1));
  }

  protected async openNext(): Promise<void> {
    // Goes on only when the page above has given its result. From page 1, it opens page 2; its
    // Answer button passes 2, and this page shows `from page 2`. A result without a depth shows
    // `none`.
    const depth = await this.pages.open('developer-stack', { depth: this.depth + 1 });
    this.answer.set(depth ? `from page ${depth}` : 'none');
  }

  /**
   * Passes on the next depth as `openNext` does, but leaves `answer` alone.
   */
  protected replace(): void {
    void this.pages.replace('developer-stack', { depth: this.depth + 1 });
  }
}
