/*
 * Pins how portal and login become a photo address: trimmed, encoded, joined by one slash, and
 * empty when either is missing.
 */
import { buildAvatarUrl } from './avatar';

it.each([
  [
    'https://portal.example',
    ' maya.ortiz ',
    'https://portal.example/2018/img/photos/maya.ortiz.jpg',
  ],
  ['https://portal.example/', 'a/b', 'https://portal.example/2018/img/photos/a%2Fb.jpg'],
  ['https://portal.example/', '', ''],
  ['', 'maya.ortiz', ''],
])('on the portal "%s" the photo of "%s" is at "%s"', (portal, login, address) =>
  expect(buildAvatarUrl(portal, login)).toBe(address),
);
