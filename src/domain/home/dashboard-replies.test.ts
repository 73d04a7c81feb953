import type { DashboardSectionContainer, Landing } from './dashboard';
import { isValidLanding } from './dashboard-replies';

const landing = (...kinds: unknown[]): Landing => ({
  sectionContainerList: [kinds.map((xhtml) => ({ xhtml }) as DashboardSectionContainer)],
});

it.each([
  ['none', null, false],
  ['an empty one', landing(), true],
  ['one whose containers have no readable kind', landing(7, null), false],
  ['one with a readable container', landing(7, 'News'), true],
])('judges a landing: %s', (_name, reply, isValid) => {
  expect(isValidLanding(reply)).toBe(isValid);
});
