import type { CameraScan } from './camera-scanner';
import type { Stop } from '../plug-ins';

type Listener = (scan: CameraScan) => void;

/** Nobody types a whole code this fast. */
const MAX_KEY_PAUSE_MS = 50;
const MIN_CODE_LENGTH = 4;

/** Keyboard scanners do not report the symbology, so it follows from the length of a number. */
const FORMATS: Partial<Record<number, string>> = { 8: 'EAN_8', 12: 'UPC_A', 13: 'EAN_13' };

/** Only the newest listener gets the scans: it belongs to the screen on top. */
const listeners = new Set<Listener>();
let text = '';
let lastKey = 0;
let restoreField: () => void;

/** Listens for scanners that type their codes and press Enter, whatever has the focus. */
export function onKeyboardScan(listener: Listener): Stop {
  if (!listeners.size) document.addEventListener('keydown', onKey, { capture: true });
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
    if (!listeners.size) document.removeEventListener('keydown', onKey, { capture: true });
  };
}

function onKey(event: KeyboardEvent): void {
  if (event.timeStamp - lastKey > MAX_KEY_PAUSE_MS) begin(event.target);
  lastKey = event.timeStamp;
  if (event.key.length === 1) text += event.key;
  if (event.key === 'Enter' && text.length >= MIN_CODE_LENGTH) end(event);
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

/** Only the listener gets the code: the field into which it was typed is restored, and Enter has no effect. */
function end(event: KeyboardEvent): void {
  event.preventDefault();
  event.stopImmediatePropagation();
  restoreField();
  const format = (/^\d+$/.test(text) && FORMATS[text.length]) || 'CODE_128';
  [...listeners].at(-1)?.({ text, format });
  text = '';
}
