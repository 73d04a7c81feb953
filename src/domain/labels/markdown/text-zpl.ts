import { readNumber } from '../numbers';
import { cmToDots, type PrintTextPosition, type PrintTextWrap } from './print-config';

/** The largest length that ZPL takes. */
export const MAX_DOTS = 32_000;

/** The width of a character of font 0, as a share of the font's width. */
const CHARACTER_WIDTHS: [characters: RegExp, share: number][] = [
  [/[ .,:;'!|()/Iijlft]/, 0.3],
  [/[MWmw@%-]/, 0.85],
  [/[A-Z&]/, 0.6],
];
const USUAL_WIDTH = 0.5;

interface FittedText {
  text: string;
  height: number;
  width: number;
}

/** Rounds a value and keeps it between `min` and `max`. */
export function zplInteger(value: unknown, min: number, max: number, fallback: number): number {
  return Math.min(max, Math.max(min, Math.round(readNumber(value) ?? fallback)));
}

/**
 * Removes command prefixes, control characters and the backslash, which is an escape character in a text block. Accents
 * are removed too: the label sets no character encoding, so the printer would misread them.
 */
function sanitizeZplText(text: unknown): string {
  return String(text ?? '')
    .normalize('NFD')
    .replace(/\p{Mark}/gu, '')
    .replace(/[\^~\\\p{Control}]/gu, ' ');
}

export function buildPositionedTextZpl(text: unknown, position: PrintTextPosition): string {
  const height = fontDots(position.fontSize, 1);
  const font = `^A0N,${height},${printFontWidth(position, height)}`;
  return `${origin(position)}${font}^FD${sanitizeZplText(text)}^FS`;
}

export function buildWrappedTextZpl(
  text: unknown,
  position: PrintTextPosition,
  wrap: PrintTextWrap,
): string {
  const blockWidth = Math.max(1, cmToDots(wrap.maxWidth));
  const lines = zplInteger(wrap.maxLines, 1, 10, 3);
  const alignment = ['L', 'R'].includes(wrap.alignment) ? wrap.alignment : 'C';
  const fitted = fitWrappedText(sanitizeZplText(text), position, wrap, blockWidth, lines);
  const block = `^FB${blockWidth},${lines},0,${alignment},0`;
  return `${origin(position)}^A0N,${fitted.height},${fitted.width}${block}^FD${fitted.text}^FS`;
}

/** Reduces the font dot by dot until the text fits. At the smallest size, the text is cut. */
function fitWrappedText(
  text: string,
  position: PrintTextPosition,
  wrap: PrintTextWrap,
  blockWidth: number,
  lines: number,
): FittedText {
  const fullHeight = fontDots(position.fontSize, 1);
  const fullWidth = printFontWidth(position, fullHeight);
  const leastHeight = Math.min(fullHeight, fontDots(wrap.minFontSize, 1));
  for (let height = fullHeight; ; height--) {
    const width = Math.max(1, Math.round((fullWidth * height) / fullHeight));
    const fits = (candidate: string) => wrappedTextLineCount(candidate, width, blockWidth) <= lines;
    if (fits(text)) return { text, height, width };
    if (height === leastHeight) return { text: cutToFit(text, fits), height, width };
  }
}

function cutToFit(text: string, fits: (candidate: string) => boolean): string {
  let low = 0;
  let high = text.length;
  let longest = '...';
  while (low <= high) {
    const kept = Math.floor((low + high) / 2);
    const candidate = `${text.slice(0, kept).trimEnd()}...`;
    if (fits(candidate)) [longest, low] = [candidate, kept + 1];
    else high = kept - 1;
  }
  return longest;
}

/** An estimate of how the printer wraps a block: at blanks, and within a word that is wider than the block. */
function wrappedTextLineCount(text: string, fontWidth: number, blockWidth: number): number {
  const widthOf = (piece: string) => estimatedTextWidth(piece, fontWidth);
  let lines = 1;
  let used = 0;
  const place = (width: number, gap: number): void => {
    if (used && used + gap + width > blockWidth) [lines, used] = [lines + 1, width];
    else used += used ? gap + width : width;
  };
  for (const word of text.split(/\s+/).filter(Boolean)) {
    if (widthOf(word) <= blockWidth) place(widthOf(word), widthOf(' '));
    else for (const character of word) place(widthOf(character), 0);
  }
  return lines;
}

function estimatedTextWidth(text: string, fontWidth: number): number {
  const share = (character: string) =>
    CHARACTER_WIDTHS.find(([characters]) => characters.test(character))?.[1] ?? USUAL_WIDTH;
  return [...text].reduce((sum, character) => sum + share(character), 0) * fontWidth;
}

function printFontWidth(position: PrintTextPosition, height: number): number {
  return position.separateFontDimensions ? fontDots(position.fontWidth, height) : height;
}

function fontDots(size: unknown, fallback: number): number {
  return zplInteger(size, 1, MAX_DOTS, fallback);
}

export function origin({ x, y }: Pick<PrintTextPosition, 'x' | 'y'>): string {
  return `^FO${cmToDots(x)},${cmToDots(y)}`;
}
