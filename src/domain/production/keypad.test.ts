/*
 * Runs the keypad's functions over tables of texts, each row giving an input and what must come
 * out of it. The tables follow a quantity from the keys pressed, through the result on closing and
 * the step buttons, to the value that a scan reads from an open field. The last table checks which
 * devices are listed as doing without the keypad.
 */
import {
  backspace,
  calculateExpression,
  formatQuantity,
  isConfiguredNativeKeyboardDevice,
  pressKey,
  readQuantity,
  stepped,
} from './keypad';

describe('the keypad', () => {
  it.each([
    ['12', '3', '3'],
    ['12', '+5', '12+5'],
    ['0', '.5', '0.5'],
    ['', '.5', '0.5'],
    ['0', '05', '05'],
    ['0', '1.25+2.50', '1.25+2.50'],
    ['0', '1.5.2', '1.52'],
    ['2.50', '.75', '0.75'],
    ['125', '<6', '126'],
    ['7', '<4', '4'],
    ['1', '25<', '2'],
  ])('opened on "%s", makes of the keys %s the text %s', (text, keys, typed) => {
    // Feeds the keys in one at a time, with "<" as backspace. Going back from "125" leaves "12",
    // which is no longer fresh, so 6 is appended; going back from "7" leaves a fresh "0", which 4
    // replaces.
    const end = [...keys].reduce(
      (state, key) => (key === '<' ? backspace(state) : pressKey(state, key)),
      { text, isFresh: true },
    );
    expect(end.text).toBe(typed);
  });

  it.each([
    ['2*3+4', '10'],
    ['8-2-1', '5'],
    ['8/2/2', '2'],
    ['7-9', '-2'],
    ['2/3', '0.67'],
    ['0.125', '0.13'],
    ['1.005', '1.00'],
    ['2.999', '3.00'],
    ['5+', '5'],
    ['5*', '0'],
    ['5--3', '8'],
    ['5*-3', '-15'],
    ['0*-3', '0'],
    ['2(3)4', '24'],
    ['1..2.3', '1.23'],
    ['007', '7'],
    [' ', '0'],
    ['alert(1)', '1'],
    ['5/', 'DivisionByZero'],
    ['5**3', 'SyntaxError'],
    ['5*--3', 'SyntaxError'],
    ['(5', 'SyntaxError'],
    ['1.2.3.4', 'SyntaxError'],
    ['9'.repeat(400), 'InvalidExpression'],
  ])('closes on "%s" with %s', (text, shown) => {
    // An expected text with a leading capital is the end of an error key; the others are formatted
    // values.
    const { value, error } = calculateExpression(text);
    expect(value === undefined ? error : formatQuantity(value)).toBe(
      /^[A-Z]/.test(shown) ? `ImsTask.Keypad.${shown}` : shown,
    );
  });

  it.each([
    ['0.4', -1, '0'],
    ['2.5', 1, '3.50'],
    ['0.333', 1, '1.33'],
    ['', 1, '1'],
    ['12 kg', 1, '13'],
    ['5+', 1, undefined],
  ] as const)('steps from "%s" by %i to %s', (text, step, result) => {
    expect(stepped(text, step)).toBe(result);
  });

  it('gives a scan the value of what is being typed, but guesses at no comma', () => {
    expect(['12+6', '1.255', '', '5/', '1,5'].map(readQuantity)).toEqual([
      18,
      1.255,
      0,
      undefined,
      undefined,
    ]);
  });

  it.each([
    [' zebra ', true],
    ['Honeywell; zebra : tc52', true],
    ['ZEBRA TECHNOLOGIES:TC52', true],
    ['ZEBRA:TC21', false],
    ['ZEBRA:', false],
    [';', false],
    [undefined, false],
  ])('with the list "%s" gives way on a TC52: %s', (list, isListed) => {
    // The maker also matches the plain "ZEBRA", since its name starts with that. "ZEBRA:" has an
    // empty model, which differs from TC52.
    const device = { manufacturer: 'Zebra Technologies', model: 'TC52' };
    expect(isConfiguredNativeKeyboardDevice(list, device)).toBe(isListed);
  });
});
