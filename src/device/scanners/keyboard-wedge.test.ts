/*
 * Sends made-up keydown events to a field and checks what the listeners hear and what the field
 * keeps. All tests share one clock. Its jump of 1000 ms before each code exceeds the listener's
 * limit of 50 ms, so the first key begins a new code and saves the field's value.
 */
import { onKeyboardScan } from './keyboard-wedge';

describe('a scanner that types', () => {
  let now = 0;
  const scans: string[] = [];
  const stop = onKeyboardScan(({ text, format }) => scans.push(`${format} ${text}`));
  const field = document.createElement('input');

  beforeEach(() => {
    scans.length = 0;
    field.value = 'kept';
    document.body.append(field);
  });
  afterAll(() => {
    stop();
    field.remove();
  });

  /** Types like a keyboard: each key writes into the field unless a listener has prevented it. */
  function type(text: string, pause: number): boolean {
    const keys = [...text, 'Enter'].map((key) => {
      const event = new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true });
      // The listener measures pauses by `timeStamp`, so a fixed value makes the typing speed
      // independent of the test run.
      Object.defineProperty(event, 'timeStamp', { value: (now += pause) });
      if (field.dispatchEvent(event) && key.length === 1) field.value += key;
      return event;
    });
    return !!keys.at(-1)?.defaultPrevented;
  }

  it.each([
    ['4006381333931', 'EAN_13'],
    ['411800001010', 'UPC_A'],
    ['A-4711', 'CODE_128'],
  ])('is heard, and the field that has the focus stays as it was: %s', (text, format) => {
    now += 1000;
    expect(type(text, 15)).toBe(true);
    expect(scans).toEqual([`${format} ${text}`]);
    expect(field.value).toBe('kept');
  });

  it('is told from a person by its speed', () => {
    now += 1000;
    // Each pause of 90 ms begins a new code, so the text is empty at Enter and the key keeps its
    // effect.
    expect(type('12345', 90)).toBe(false);
    expect(scans).toEqual([]);
    expect(field.value).toBe('kept12345');
  });

  it('speaks to the newest listener alone', () => {
    const sheet: string[] = [];
    const close = onKeyboardScan(({ text }) => sheet.push(text));
    now += 1000;
    type('1111', 10);
    close();
    now += 1000;
    type('2222', 10);
    expect(sheet).toEqual(['1111']);
    expect(scans).toEqual(['CODE_128 2222']);
  });
});
