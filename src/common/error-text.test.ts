/*
 * Pins what `errorText` makes of each kind of value handed to it. The table runs with the
 * defaults, English and online, and null marks errors that stay silent; the other tests pass the
 * options.
 */
import { errorText, NobodyLoggedIn } from './error-text';

describe('errorText', () => {
  const unknown = 'Unknown Error. Please try it again later.';

  // Six breaks in a row become two, since one match takes at most five. "Error 001" silences a
  // bare text, but not the body of a failed server's answer.
  it.each([
    ['nothing', '', unknown],
    ['a script error', new TypeError('x is not a function'), unknown],
    ['a text', 'The task is gone.', 'The task is gone.'],
    ['line breaks of the portal', 'a\\n\\n\\nb\\n\\n\\n\\n\\n\\nc', 'a<br>b<br><br>c'],
    ['an error for no one', 'java Error 001 at', null],
    ['what a logout has overtaken', new NobodyLoggedIn(), null],
    ['a failed server that says the same', { status: 500, error: 'Error 001' }, 'Error 001'],
    ['a failed server', { status: 500, error: 'No disk', message: 'Http failure' }, 'No disk'],
    [
      'a web server’s own page',
      { status: 502, error: '<html>…</html>', message: 'Http failure response for http://…' },
      `${unknown} (502)`,
    ],
    ['a record in the body', { status: 500, error: { message: 'No disk' } }, 'No disk'],
    ['another record', { code: 5 }, '{"code":5}'],
    [
      'a time-out',
      { name: 'TimeoutError', message: 'Timeout has occurred' },
      'Timeout has occurred',
    ],
  ])('words %s', (_, error, text) => expect(errorText(error)).toBe(text));

  it('words the transport in the user’s language', () => {
    expect(errorText({ status: 0 })).toContain('Unable to connect to the server.');
    // A status given as text finds the same entry as the number, because object keys are strings.
    expect(errorText({ status: '503' }, { language: 'es' })).toContain('mantenimiento');
    expect(errorText({ name: 'TimeoutError', message: 'x' }, { language: 'es' })).toBe(
      'Se ha agotado el tiempo de espera',
    );
  });

  // Being offline is looked at before the error's own text, so even a message fit to show gives
  // way.
  it('blames the network for every error while there is none', () => {
    expect(errorText('The task is gone.', { offline: true })).toBe(
      'Please check your network connection.',
    );
  });
});
