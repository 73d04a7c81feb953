/*
 * Checks that a code is matched whole, then without its last letter, else shows the sun.
 */
import { weatherPicture } from './weather-pictures';

it.each([
  ['01n', 'noun_mont_1688102'],
  ['04n', 'Cloudy'],
  ['50d', 'noun_fog_214864'],
  ['99x', 'noun_sun_1705977'],
  [undefined, 'noun_sun_1705977'],
])('shows the weather of the code %s', (code, name) => {
  expect(weatherPicture(code)).toBe(`assets/svg/${name}.svg`);
});
