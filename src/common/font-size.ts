/** In percent. Any smaller, the user could not read the setting that makes the text larger again. */
export const MIN_FONT_SIZE = 50;

/** Reads a stored text size in percent. An invalid one counts as 100. */
export function readFontSize(text: string | undefined): number {
  const size = parseInt(text || '100', 10);
  return Number.isNaN(size) ? 100 : Math.max(size, MIN_FONT_SIZE);
}

/** Sizes all text of the app: at 100 the root's font is 62.5 %, which makes 1rem ten pixels. */
export function setAppFontSize(percent: number): void {
  document.documentElement.style.fontSize = `${percent * 0.625}%`;
}
