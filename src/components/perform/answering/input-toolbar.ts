import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  ElementRef,
  inject,
} from '@angular/core';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { KeyboardInset } from './keyboard-inset';
import { TextEdit } from './text-edit';

/** Long enough for the second half of a double tap. */
const FOOTER_PAUSE_MS = 400;

/**
 * Cancel and Done of a typed answer; the page's footer shows it in place of its buttons. While it is there, it keeps
 * itself and the field above the keyboard and holds back taps on the rest of the page. Scrolling stays free.
 */
@Component({
  selector: 'app-input-toolbar',
  imports: [TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { class: 'choices', style: 'flex: 1' },
  template: `
    <button type="button" class="btn" (click)="cancel()">{{ 'common.cancel' | translate }}</button>
    <button type="button" class="btn primary" (click)="done()">
      {{ 'common.Done' | translate }}
    </button>
  `,
})
export class InputToolbar {
  private readonly edit = inject(TextEdit);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private footer: HTMLElement | null = null;

  constructor() {
    const { space } = inject(KeyboardInset);
    afterRenderEffect(() => {
      this.footer = this.element.closest('ion-footer');
      this.footer?.style.setProperty('margin-bottom', `${space().covered}px`);
      const field = this.edit.field();
      field?.style.setProperty('scroll-margin', '12px');
      field?.scrollIntoView({ block: 'nearest' });
    });

    const guard = new AbortController();
    const options = { capture: true, signal: guard.signal };
    document.addEventListener('mousedown', (event) => this.keepFocus(event), options);
    document.addEventListener('click', (event) => this.blockTap(event), options);
    document.addEventListener('keydown', (event) => this.endByKey(event), options);
    inject(DestroyRef).onDestroy(() => {
      guard.abort();
      this.footer?.style.removeProperty('margin-bottom');
    });
  }

  protected done(): void {
    this.swallowNextFooterClick();
    this.edit.done();
  }

  protected cancel(): void {
    this.swallowNextFooterClick();
    this.edit.cancel();
  }

  /** A press beside the field keeps the keyboard open, also on the toolbar: Done would move from under the finger. */
  private keepFocus(event: Event): void {
    if (this.isBesideField(event)) event.preventDefault();
  }

  private blockTap(event: Event): void {
    if (!this.isBesideField(event) || event.composedPath().includes(this.element)) return;
    event.preventDefault();
    event.stopPropagation();
    this.edit.keepCurrentTextInput();
  }

  private endByKey(event: KeyboardEvent): void {
    if (event.target !== this.edit.field() || event.isComposing) return;
    if (event.key === 'Escape') this.edit.cancel();
    if (event.key === 'Enter' && event.target instanceof HTMLInputElement) this.edit.done();
  }

  /** Alerts and sheets lie outside the page and stay usable. */
  private isBesideField(event: Event): boolean {
    const path = event.composedPath();
    const page = this.element.closest('.ion-page');
    return !!page && path.includes(page) && !path.some((target) => target === this.edit.field());
  }

  /** Ignores the second half of a double tap on Done: Save and Complete appear in its place. */
  private swallowNextFooterClick(): void {
    const style = this.footer?.style;
    style?.setProperty('pointer-events', 'none');
    setTimeout(() => style?.removeProperty('pointer-events'), FOOTER_PAUSE_MS);
  }
}
