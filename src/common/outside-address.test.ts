import { withScheme } from './outside-address';

it.each([
  [' www.kerova.example/plan ', 'https://www.kerova.example/plan'],
  ['http://intranet/plan', 'http://intranet/plan'],
  ['mailto:help@kerova.example', 'mailto:help@kerova.example'],
])('completes the web address "%s"', (written, address) => {
  expect(withScheme(written)).toBe(address);
});
