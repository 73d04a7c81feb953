/*
 * Draws a simple SVG figure for a person when the app asks for a photo. The request path is
 * matched against the logins, and the person's position in the company list selects the colours
 * and hair.
 */
import type { ServerResponse } from 'node:http';
import type { Store } from '../../store';

/** The folder in which a portal has the photos of its people: `LOGIN.jpg`. */
export const PORTRAITS = '/2018/img/photos/';

const BACKGROUNDS = ['#ffe9b8', '#d5f0dd', '#fbdde6', '#dfe8ff'];
const SKINS = ['#f1c7a5', '#c98f63', '#8d5a3b', '#e3ad82', '#6b4430'];
const HAIR_COLORS = ['#2b2020', '#5c3a21', '#1c1c22'];
const SHIRTS = ['#1f7a5a', '#b4432f', '#3f4c9c'];
const SHORT_HAIR = 'M19 28a13 14 0 1 1 26 0z';
const LONG_HAIR = 'M17 46V26a15 16 0 0 1 30 0v20z';

/** Sends a drawn figure in place of the photo of a sample person. */
export function sendPortrait(store: Store, path: string, response: ServerResponse): void {
  const index = store.company.people.findIndex(({ login }) => path === `${PORTRAITS}${login}.jpg`);
  // The body is SVG although the path ends in .jpg, so the content type has to say so.
  if (index < 0) response.writeHead(404).end();
  else response.writeHead(200, { 'Content-Type': 'image/svg+xml' }).end(drawPortrait(index));
}

function drawPortrait(index: number): string {
  // The remainder wraps around lists of different lengths. Index 4 takes background 0, skin 4,
  // hair colour 1, shirt 1 and long hair.
  const pick = (choices: string[]) => choices[index % choices.length];
  // Later shapes cover earlier ones, so the hair must come before the face.
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 64 64">
    <rect width="64" height="64" fill="${pick(BACKGROUNDS)}"/>
    <path d="${pick([LONG_HAIR, SHORT_HAIR])}" fill="${pick(HAIR_COLORS)}"/>
    <ellipse cx="32" cy="66" rx="24" ry="21" fill="${pick(SHIRTS)}"/>
    <g fill="${pick(SKINS)}">
      <rect x="27" y="36" width="10" height="14" rx="5"/>
      <ellipse cx="32" cy="30" rx="10.5" ry="12"/>
    </g>
  </svg>`;
}
