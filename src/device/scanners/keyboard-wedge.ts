import type { CameraScan } from './camera-scanner';
import type { Stop } from '../plug-ins';

type Listener = (scan: CameraScan) => void;

/** Nobody types this fast for a whole code. */
const LONGEST_PAUSE_MS = 50;
const SHORTEST_CODE = 4;

/** Such a scanner does not tell the symbology: the length of a number does. */
const FORMATS: Partial<Record<number, string>> = { 8: 'EAN_8', 12: 'UPC_A', 13: 'EAN_13' };

/** The newest one gets the scans, as the screen that lies on top. */
const listeners = new Set<Listener>();
let text = '';
let lastKey = 0;
let restoreField: () => void;

/** Hears scanners that type their codes and press Enter, whatever has the focus. */
export function onKeyboardScan(listener: Listener): Stop {
  if (!listeners.size) document.addEventListener('keydown', onKey, { capture: true });
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
    if (!listeners.size) document.removeEventListener('keydown', onKey, { capture: true });
  };
}

function onKey(event: KeyboardEvent): void {
  if (event.timeStamp - lastKey > LONGEST_PAUSE_MS) begin(event.target);
  lastKey = event.timeStamp;
  if (event.key.length === 1) text += event.key;
  if (event.key === 'Enter' && text.length >= SHORTEST_CODE) end(event);
}

function begin(target: EventTarget | null): void {
  text = '';
  restoreField = () => undefined;
  if (!(target instanceof HTMLInputElement || target instanceof HTMLTextAreaElement)) return;
  const { value } = target;
  restoreField = () => {
    target.value = value;
    target.dispatchEvent(new Event('input', { bubbles: true }));
  };
}

/** The code is for who listens: the field that it was typed into becomes what it was, and Enter presses nothing. */
function end(event: KeyboardEvent): void {
  event.preventDefault();
  event.stopImmediatePropagation();
  restoreField();
  const format = (/^\d+$/.test(text) && FORMATS[text.length]) || 'CODE_128';
  [...listeners].at(-1)?.({ text, format });
  text = '';
}
