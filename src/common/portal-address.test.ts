/*
 * Feeds tables of addresses to the two functions that reduce an address to a portal's root.
 * `autoFixUrl` completes a missing scheme with http, `readPortalAddress` with https, and the
 * latter gives null for unusable text. Both end in the same trimming, so a change there can break
 * rows in either table.
 */
import { BuildConfig } from './build-config';
import { autoFixUrl, readPortalAddress } from './portal-address';

describe('autoFixUrl', () => {
  // `autoFixUrl` reads this shared setting at each call, so setting it here, after the table is
  // built, still reaches the rows.
  beforeAll(() => (BuildConfig.secure_portal_domain = 'portals.example'));
  afterAll(() => (BuildConfig.secure_portal_domain = ''));

  it.each([
    ['', ''],
    ['store.example', 'http://store.example/'],
    ['http://store.example', 'http://store.example/'],
    ['http://a.portals.example/', 'https://a.portals.example/'],
    ['https://store.example/portal/login?x=1', 'https://store.example/portal/'],
    ['https://store.example/ews/portal/home', 'https://store.example/ews/'],
    ['https://store.example/myportal/index.html', 'https://store.example/myportal/'],
  ])('%s becomes %s', (address, fixed) => expect(autoFixUrl(address)).toBe(fixed));
});

describe('readPortalAddress', () => {
  it.each([
    ['store.example', 'https://store.example/'],
    [' store.example/portal ', 'https://store.example/portal/'],
    ['localhost:8100', 'https://localhost:8100/'],
    ['http://store.example', 'http://store.example/'],
    ['HTTPS://STORE.EXAMPLE', 'https://STORE.EXAMPLE/'],
    ['http://localhost:8100/', 'http://localhost:8100/'],
    ['https://store.example/ews/home.xhtml?id=5#top', 'https://store.example/ews/'],
    ['store.example?lang=en', 'https://store.example/'],
    ['http://localhost:8100/widget-main', 'http://localhost:8100/'],
    ['http://localhost:8100/task-manage;n=1798401527858', 'http://localhost:8100/'],
    ['', null],
    [null, null],
    ['kerova', null],
    ['https://', null],
    ['https://my store.example', null],
    ['javascript:alert(1)', null],
    ['ftp://store.example', null],
  ])('reads %s as %s', (typed, address) => expect(readPortalAddress(typed)).toBe(address));
});
