/** In percent. Smaller texts cannot be read, and neither can the way back to larger ones. */
export const SMALLEST_TEXT = 50;

/** The text size in percent that a stored text stands for; what begins with no number counts as 100. */
export function readFontSize(text: string | undefined): number {
  const size = parseInt(text || '100', 10);
  return Number.isNaN(size) ? 100 : Math.max(size, SMALLEST_TEXT);
}

/** Sizes all text of the app: at 100 the root's font is 62.5 %, which makes 1rem ten pixels. */
export function setAppFontSize(percent: number): void {
  document.documentElement.style.fontSize = `${percent * 0.625}%`;
}
