export interface NumberPadKey {
  /** A digit, "point", "delete" or "sign". */
  number: string;
  /** Shown in place of a text. */
  icon?: string;
}

export const buttonsArray: readonly NumberPadKey[] = [
  ...['1', '2', '3', '4', '5', '6', '7', '8', '9', 'point', '0'].map((number) => ({ number })),
  { number: 'delete', icon: 'backspace-outline' },
];

/** Shown beside the number, not among the digits: it changes the sign at any time. */
export const signKey: NumberPadKey = { number: 'sign' };

/** The typed text after one more key. The caller decides whether it is a number. */
export function typeKey(text: string, { number }: NumberPadKey): string {
  if (number === 'delete') return text.slice(0, -1);
  if (number === 'sign') return text.startsWith('-') ? text.slice(1) : `-${text}`;
  return text + (number === 'point' ? '.' : number);
}

/** The key of the pad that a key of a keyboard stands for. */
export function keyOf(keyboardKey: string): NumberPadKey | undefined {
  const names: Partial<Record<string, string>> = {
    '.': 'point',
    ',': 'point',
    Backspace: 'delete',
    '-': 'sign',
  };
  return [...buttonsArray, signKey].find(
    ({ number }) => number === (names[keyboardKey] ?? keyboardKey),
  );
}
