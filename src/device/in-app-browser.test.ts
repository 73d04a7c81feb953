/*
 * Stubs for the warning, the link click and `window.open` each add one word to `outcomes`, which
 * shows the way an address took without opening or saving anything.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { openStoreLink, openSystemBrowser, openWindow } from './in-app-browser';

let outcomes: string[];

beforeEach(() => {
  outcomes = [];
  vi.spyOn(console, 'warn').mockImplementation(() => outcomes.push('refused'));
  vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(() => outcomes.push('saved'));
  vi.spyOn(window, 'open').mockImplementation(() => {
    outcomes.push('opened');
    return null;
  });
});
afterEach(() => vi.restoreAllMocks());

// Only active files of the app's own origin are saved: the path `plan.%68tml` decodes to
// `plan.html`, while `plan.pdf` opens.
it.each([
  ['https://dunvale.example/plan.html', 'opened'],
  ['mailto:maya@dunvale.example', 'opened'],
  ['tel:5550100', 'opened'],
  [`${location.origin}/documents/plan.pdf`, 'opened'],
  [`${location.origin}/documents/plan.SVG?size=1`, 'saved'],
  [`${location.origin}/documents/plan.%68tml#top`, 'saved'],
  [' java\nscript:alert(1)', 'refused'],
  ['data:text/html,<script>alert(1)</script>', 'refused'],
  [`blob:${location.origin}/1`, 'refused'],
  ['file:///etc/hosts', 'refused'],
  ['market://details?id=other', 'refused'],
  ['documents/plan.html', 'refused'],
  [`${location.protocol}documents/plan.html`, 'refused'],
])('%j is %s', (address, outcome) => {
  // Both functions go through the same check, so the word must appear twice.
  openSystemBrowser(address);
  openWindow(address);
  expect(outcomes).toEqual([outcome, outcome]);
});

// `openStoreLink` skips that check, so the scheme refused above opens here.
it("opens the app's own page in a store", () => {
  openStoreLink('market://details?id=com.kerova.zorvi');
  expect(outcomes).toEqual(['opened']);
});
