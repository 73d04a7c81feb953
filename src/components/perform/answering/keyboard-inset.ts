import { DestroyRef, inject, Injectable, signal } from '@angular/core';
import { appState } from '@app/common/app-state';
import * as keyboard from '@app/device/keyboard';

export interface ScreenHeights {
  window: number;
  viewportBottom: number;
  /** The height of the window without a keyboard. */
  full: number;
  /** The height of the keyboard as the device reports it; 0 in a browser. */
  keyboard: number;
}

/** Smaller changes are toolbars of the browser or the device. */
const MIN_SHRINK_PX = 80;
const MIN_KEYBOARD_PX = 40;

/** How much of the window the keyboard covers: web views shrink their viewport, their layout, or nothing. */
export function coveredHeight({ window, viewportBottom, full, keyboard }: ScreenHeights): number {
  if (window - viewportBottom >= MIN_SHRINK_PX) return window - viewportBottom;
  const hasLayoutShrunk = full - window >= MIN_SHRINK_PX;
  return hasLayoutShrunk || keyboard <= MIN_KEYBOARD_PX ? 0 : keyboard;
}

/** Follows the on-screen keyboard, for what has to stay in view above it. */
@Injectable({ providedIn: 'root' })
export class KeyboardInset {
  private keyboardHeight = 0;
  private full = { width: 0, height: 0 };

  /** A new record with each resize, so that a field can be scrolled back into view also when nothing is covered. */
  readonly space = signal({ covered: 0, free: innerHeight });

  constructor() {
    const measure = () => this.measure();
    const report = (height: number) => {
      this.keyboardHeight = height;
      measure();
    };
    const stops = appState.isNative
      ? [keyboard.onDidShow(report), keyboard.onWillHide(() => report(0))]
      : [];
    const listening = new AbortController();
    addEventListener('resize', measure, { signal: listening.signal });
    window.visualViewport?.addEventListener('resize', measure, { signal: listening.signal });
    window.visualViewport?.addEventListener('scroll', measure, { signal: listening.signal });
    inject(DestroyRef).onDestroy(() => {
      listening.abort();
      for (const stop of stops) stop();
    });
    measure();
  }

  private measure(): void {
    const wasTurned = this.full.width !== innerWidth;
    this.full = {
      width: innerWidth,
      height: Math.max(innerHeight, wasTurned ? 0 : this.full.height),
    };
    const viewport = window.visualViewport;
    // Pinching shrinks the viewport too.
    const isUnzoomed = viewport?.scale === 1;
    const covered = coveredHeight({
      window: innerHeight,
      viewportBottom: isUnzoomed ? viewport.offsetTop + viewport.height : innerHeight,
      full: this.full.height,
      keyboard: this.keyboardHeight,
    });
    this.space.set({ covered, free: innerHeight - covered });
  }
}
