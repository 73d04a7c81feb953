/** The value of an expression, or the key of an error message. */
export type Result = { value: number; error?: undefined } | { value?: undefined; error: string };

const SYNTAX = 'ImsTask.Keypad.SyntaxError';
/**
 * The last alternative takes any other character, even a space, so nothing is skipped silently: "1
 * 2" leaves tokens over and is a syntax error.
 */
const TOKENS = /\d+\.?\d*|\.\d+|[^]/g;

/** Numbers, the four operators with their usual precedence, one sign before a factor, and parentheses. */
export function evaluate(expression: string): Result {
  const tokens: string[] = expression.match(TOKENS) ?? [];
  let isMalformed = false;
  let dividesByZero = false;
  const take = (...wanted: string[]) => (wanted.includes(tokens[0]) ? tokens.shift() : undefined);

  function sum(): number {
    let value = product();
    // Working from left to right makes 8-3-2 equal 3.
    for (let sign; (sign = take('+', '-'));) value += sign === '+' ? product() : -product();
    return value;
  }

  function product(): number {
    let value = factor();
    for (let operator; (operator = take('*', '/'));) {
      const operand = factor();
      // Noted at once, since the final value may hide it: 1/(1/0) ends as 0.
      dividesByZero ||= operator === '/' && operand === 0;
      value = operator === '*' ? value * operand : value / operand;
    }
    return value;
  }

  function factor(): number {
    const sign = take('+', '-') === '-' ? -1 : 1;
    if (take('(')) {
      const value = sum();
      if (!take(')')) isMalformed = true;
      return sign * value;
    }
    const number = tokens.shift() ?? '';
    // `Number('')` is 0, so a missing operand must be caught here. A second sign, as in "--3",
    // fails here too.
    isMalformed ||= !/\d/.test(number);
    return sign * Number(number);
  }

  const value = sum();
  // Leftover tokens, such as the bracket in "2)", are an error as well.
  if (isMalformed || tokens.length) return { error: SYNTAX };
  if (dividesByZero) return { error: 'ImsTask.Keypad.DivisionByZero' };
  return Number.isFinite(value) ? { value } : { error: 'ImsTask.Keypad.InvalidExpression' };
}
