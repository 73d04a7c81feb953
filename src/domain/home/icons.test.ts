/*
 * Checks that an icon text resolves to a picture of the app or an icon name, and that outside,
 * climbing, encoded and data addresses give each function's own default picture.
 */
import { expect, it } from 'vitest';
import { footerIcon } from './footer-icons';
import { quickLinkIcon } from './quick-links';

/**
 * 'other' is no known target and the link has no group, so the icon text alone decides.
 */
const linkIcon = (icon: string) => quickLinkIcon({ name: '', quickLinkPath: 'other', icon });

it.each([
  'https://elsewhere.example/x.svg',
  '//elsewhere.example/x.svg',
  '/documents/x.svg',
  'assets/../documents/x.svg',
  'assets/%2e%2e/documents/x.svg',
  '..\\..\\..\\..\\documents\\x',
  'data:image/svg+xml;utf8,<svg onload="alert(1)"/>',
])('shows a picture of the app in place of %s', (icon) => {
  expect(footerIcon(icon)).toBe('assets/svg/sollant30/footer-menu/Comms.svg');
  expect(linkIcon(icon)).toBe('assets/svg/v20/Quick-Links.svg');
});

it("keeps the app's own pictures and the names of icons", () => {
  expect(footerIcon('svg/v20/Home.svg')).toBe('assets/svg/v20/Home.svg');
  expect(linkIcon('assets/svg/v20/Home.svg')).toBe('assets/svg/v20/Home.svg');
  expect(linkIcon('mail-outline')).toBe('mail-outline');
});
