/*
 * Checks the choice of singular or plural together with the insertion of parameters.
 */
import { TextsParser } from './texts-parser';

const TASKS = '{{count}} {{count|task|tasks}}';

// The last row inserts a value that looks like a plural pattern and must stay unchanged.
it.each([
  [TASKS, { count: 1 }, '1 task'],
  [TASKS, { count: '1' }, '1 task'],
  [TASKS, { count: 0 }, '0 tasks'],
  [TASKS, { count: 1.5 }, '1.5 tasks'],
  ['{{count|Task|Tasks}}', undefined, 'Tasks'],
  ['{{d}} {{d|day|days}}, {{h}} {{h|hour|hours}}', { d: 2, h: 1 }, '2 days, 1 hour'],
  ['Hi {{name}}', { name: '{{a|b|c}}' }, 'Hi {{a|b|c}}'],
])('"%s" with %j reads "%s"', (text, parameters, shown) =>
  expect(new TextsParser().interpolate(text, parameters)).toBe(shown),
);
