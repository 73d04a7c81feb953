const MAX_DIGITS = 10;

/** What the pad can ask for: an administrator's id, that administrator's PIN, an associate's PIN, a transition code. */
export const PAD_MODES = {
  MA: { prompt: 'clock.adminID', isSecret: false },
  MAP: { prompt: 'clock.enterPIN', isSecret: true },
  MP: { prompt: 'clock.enterPIN', isSecret: true },
  MTC: { prompt: 'clock.transitionCode', isSecret: false },
};

export type PadMode = keyof typeof PAD_MODES;

/** The state of the pad. An error replaces the digits until the next key is pressed. */
export interface Pad {
  mode: PadMode;
  digits: string;
  error?: string;
}

export function emptyPad(mode: PadMode, error?: string): Pad {
  return { mode, digits: '', error };
}

export function withDigit({ mode, digits }: Pad, digit: string): Pad {
  return { mode, digits: (digits + digit).slice(0, MAX_DIGITS) };
}

/** Deletes the last digit. If there is none, the pad returns to the administrator's id. */
export function erased({ mode, digits }: Pad): Pad {
  return digits ? { mode, digits: digits.slice(0, -1) } : emptyPad('MA');
}

export function shownDigits({ mode, digits }: Pad): string {
  return PAD_MODES[mode].isSecret ? '*'.repeat(digits.length) : digits;
}
