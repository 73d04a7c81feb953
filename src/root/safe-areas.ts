/*
 * Sets up the system bars and tells the style sheets, through CSS variables, how much room they
 * take. `configureNativeChrome` arranges the bars first and then measures; on Android it measures
 * again after two delays and at each resize. Errors end as console warnings, so the caller goes
 * on.
 */
import { appState } from '@app/common/app-state';
import * as bars from '@app/device/system-bars';

interface Insets {
  top: number;
  bottom: number;
}

/** In CSS pixels, except that some devices give `screenHeight` in device pixels. */
export interface Viewport {
  screenHeight: number;
  innerHeight: number;
  pixelRatio: number;
}

/** How much of the bottom inset covers the web view: the system may already have made the web view shorter. */
export function androidNavOverlap(
  bottom: number,
  top: number,
  isOverlaid: boolean,
  { screenHeight, innerHeight, pixelRatio }: Viewport = currentViewport(),
): number {
  if (bottom <= 0) return 0;
  // Without both heights nothing shows that the system took a share, so the whole inset counts.
  if (!screenHeight || !innerHeight) return bottom;
  // Near 1 means device pixels: 2400 / 800 / 3 is 1, whereas a height of 800 in CSS pixels gives
  // 0.33. The margin allows for a web view that the bars have shortened.
  const ratio = screenHeight / innerHeight / pixelRatio;
  const isInDevicePixels = pixelRatio > 1 && ratio > 0.75 && ratio < 1.25;
  const height = isInDevicePixels ? screenHeight / pixelRatio : screenHeight;
  const taken = Math.max(0, height - innerHeight);
  // A status bar that is not overlaid accounts for part of the missing height: of 800 - 728 = 72,
  // 24 are its share, and the other 48 use up a bottom inset of 48.
  const statusBarShare = isOverlaid ? 0 : Math.max(0, top);
  return Math.max(0, Math.round(bottom - Math.max(0, taken - statusBarShare)));
}

function currentViewport(): Viewport {
  return {
    screenHeight: window.screen.height,
    innerHeight: window.innerHeight,
    pixelRatio: window.devicePixelRatio,
  };
}

/** Draws the web view under the status bar, and sets the CSS variables for the system bars. */
export async function configureNativeChrome(): Promise<void> {
  try {
    await bars.setStyle('light');
    if (appState.isAndroid) {
      await bars.edgeToEdge.disable();
      await bars.overlay(true);
      await bars.setStyle('light');
      // Caught here, so that a failure does not skip the timers and the listener below.
      await bars.appearance
        .apply()
        .catch((error: unknown) => console.warn('SystemBarAppearance.apply failed', error));
      for (const delay of [300, 1200]) setTimeout(() => void applySollant30SafeAreas(), delay);
      addEventListener('resize', () => void applySollant30SafeAreas());
    }
    await applySollant30SafeAreas();
  } catch (error) {
    console.warn('configureNativeChrome failed', error);
  }
}

export async function applySollant30SafeAreas(): Promise<void> {
  try {
    const insets = appState.isAndroid ? await androidInsets() : { top: 0, bottom: 0 };
    // If the status bar cannot be read, it counts as overlaid and without height.
    const { height = 0, overlays = true } = await bars.statusBar().catch(() => ({}) as StatusBar);
    const top = Math.max(insets.top, height);
    const { style } = document.documentElement;
    // A top of 0 leaves the variable as it was.
    if (top > 0) style.setProperty('--s30-safe-area-top', `${top}px`);
    style.setProperty('--s30-safe-area-bottom', `${insets.bottom}px`);
    if (!appState.isAndroid) return;
    const overlap = androidNavOverlap(insets.bottom, top, overlays);
    style.setProperty('--s30-nav-overlap', `${overlap}px`);
  } catch (error) {
    console.warn('applySollant30SafeAreas failed', error);
  }
}

type StatusBar = Awaited<ReturnType<typeof bars.statusBar>>;

/** The appearance plug-in returns CSS pixels, its fallback device pixels. */
async function androidInsets(): Promise<Insets> {
  const read = async (source: () => Promise<Partial<Insets>>, ratio: number): Promise<Insets> => {
    const { top = 0, bottom = 0 } = await source();
    return { top: Math.max(0, top) / ratio, bottom: Math.max(0, bottom) / ratio };
  };
  // The ratio turns the fallback's 144 device pixels at ratio 3 into 48.
  return read(bars.appearance.insets, 1)
    .catch(() => read(bars.edgeToEdge.insets, window.devicePixelRatio || 1))
    .catch(() => ({ top: 0, bottom: 0 }));
}
