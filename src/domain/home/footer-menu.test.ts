/*
 * Covers the footer from the portal's entries to the highlighted tab. Entries become items through
 * `footerItems`, and the route functions then match those items against page addresses. Most cases
 * build their items this way instead of by hand, so they also depend on how ids, labels and paths
 * are derived.
 */
import { footerIcon, toActiveIconSrc } from './footer-icons';
import {
  footerEntries,
  footerItems,
  FooterMenuItem,
  FooterSource,
  pinnedMenuLabel,
  reordered,
} from './footer-menu';
import {
  activeTab,
  footerItemMatchesUrl,
  getModuleSectionForUrl,
  resolveFooterMenuKey,
} from './footer-routes';

/**
 * Gives undefined for an entry that belongs to the profile menu, as such entries are filtered out.
 */
const item = (entry: FooterSource): FooterMenuItem => footerItems([entry])[0];
const ids = (items: readonly FooterMenuItem[]) => items.map(({ id }) => id);

describe('the footer of a user', () => {
  // An entry without a numeric place takes its position, counted from 1 after the filtering. So A
  // at 5, B at 1 and C at its position 3 give B, C, A. The text '1' is no number: B falls back to
  // 2, and A and C, both at 1, keep their order. In the last case Logout is dropped first, so the
  // numbered ids start at 0 with the entry after it.
  it.each<[string, FooterSource[] | null, string[]]>([
    ['nothing', null, []],
    ['no list', { menuId: 'A' } as never, []],
    ['entries, some of them empty', [null as never, { menuId: 'A' }], ['A']],
    [
      'numbers of both names, and places where there are none',
      [{ menuId: 'A', displayOrder: 5 }, { menuId: 'B', order: 1 }, { menuId: 'C' }],
      ['B', 'C', 'A'],
    ],
    [
      'a number that is text',
      [{ menuId: 'A' }, { menuId: 'B', displayOrder: '1' as never }, { menuId: 'C', order: 1 }],
      ['A', 'C', 'B'],
    ],
    [
      'what belongs to the profile menu',
      [{ path: 'Logout' }, { icon: 'Help ' }, { name: 'Settings' }, { menuId: 7 }],
      ['7'],
    ],
    [
      'entries without an id',
      [{ icon: 'Logout' }, { menuId: 0 }, { menuId: 0, iconName: 'TA' }, {}],
      ['footer-menu-0', 'TA', 'footer-menu-2'],
    ],
  ])('is made of %s', (_case, entries, expected) => {
    expect(ids(footerItems(entries))).toEqual(expected);
  });

  // A blank name counts as none, so the label comes from the icon, and failing that from the id.
  it.each<[FooterSource, string, string]>([
    [{ menuName: ' Freezers ', icon: 'Sensors' }, 'Freezers', 'footer-menu/Sensors.svg'],
    [{ name: ' ', icon: 'Ess' }, 'sollant.footer.menu.ess', 'footer-menu/Ess.svg'],
    [{ iconName: 'svg/own.svg' }, 'svg/own.svg', 'assets/svg/own.svg'],
    [{ menuId: 12 }, '12', 'footer-menu/Comms.svg'],
  ])('shows %j as "%s" with %s', (entry, label, icon) => {
    const { labelKey, iconSrc } = item(entry);
    expect(labelKey).toBe(label);
    expect(iconSrc.endsWith(icon)).toBe(true);
  });

  it('goes back to the portal whole, in its new order, with what the user did not see', () => {
    const entries = ['A', 'hidden', 'B', 'C'].map((menuId) => ({ menuId, own: `of ${menuId}` }));
    const items = footerItems(entries);
    // The second item is skipped, as if the user had not seen it. It keeps its place while C, A
    // and B fill the other three in turn.
    const [a, , b, c] = items;
    expect(footerEntries(reordered(items, [c, a, b]))).toEqual([
      { menuId: 'C', own: 'of C', displayOrder: 1 },
      { menuId: 'hidden', own: 'of hidden', displayOrder: 2 },
      { menuId: 'A', own: 'of A', displayOrder: 3 },
      { menuId: 'B', own: 'of B', displayOrder: 4 },
    ]);
  });

  // The limit is 9 letters: "Timesheet" just fits, while "Tareas de hoy" is cut after "Tareas de".
  it('has filled pictures only for its own icons, and cuts long names', () => {
    expect(toActiveIconSrc(footerIcon('Task'), true)).toContain('/Task-active.svg');
    expect(toActiveIconSrc(footerIcon('Task'), false)).toContain('/Task.svg');
    expect(toActiveIconSrc('assets/svg/own.svg', true)).toBe('assets/svg/own.svg');
    expect(pinnedMenuLabel('Timesheet')).toEqual({ text: 'Timesheet' });
    expect(pinnedMenuLabel('Tareas de hoy')).toEqual({
      text: 'Tareas de...',
      title: 'Tareas de hoy',
    });
  });
});

describe('what a place of the footer opens', () => {
  // A path that is itself a module key wins over the icon. Otherwise the page is looked up before
  // the icon, and only `icon` is read here, not `iconName`, so the last report card entry keeps
  // its page name.
  it.each<[FooterSource, string]>([
    [{ footerMenuPath: '/task-manage?tab=2' }, 'Task'],
    [{ footerMenuPath: 'Schedule', icon: 'Task' }, 'Schedule'],
    [{ footerMenuPath: '', icon: 'Comms' }, 'communication'],
    [{ footerMenuPath: 'report-card-list', icon: 'Comms' }, 'communication'],
    [{ footerMenuPath: 'report-card-list', iconName: 'Comms' }, 'report-card-list'],
    [{ path: 'FoodSafety' }, 'Task'],
    [{}, ''],
  ])('%j leads to "%s"', (entry, key) => {
    expect(resolveFooterMenuKey(item(entry))).toBe(key);
  });

  // Only names that end with "-" match as a beginning. Others must equal whole parts of the path,
  // which is why "schedule" matches in /x/schedule/y but not in /schedule-foo.
  it.each([
    ['/ticket-view;n=3', 'tickets-list', true],
    ['/task-manage;n=3', 'ta', false],
    ['/ta-filter', 'ta', true],
    ['/x/schedule/y', 'Schedule', true],
    ['/schedule-foo', 'Schedule', false],
    ['/own-page?a=1', '/own-page', true],
    ['/', '', false],
  ])('the page %s belongs to "%s": %s', (url, footerMenuPath, belongs) => {
    expect(footerItemMatchesUrl(url, item({ footerMenuPath }))).toBe(belongs);
  });

  // Some pages have a section of their own that overrides their module's: hours-and-pay is a page
  // of the time module, yet counts as ess. Journal pages have no section at all.
  it.each([
    ['/widget-main?userInfo=x', 'home'],
    ['/hours-and-pay;n=1', 'ess'],
    ['/report-param', 'taskManagement'],
    ['/report-card-list', 'communication'],
    ['/record-grind', 'ess'],
    ['/journal-list', null],
  ])('the page %s is in the section %s', (url, section) => {
    expect(getModuleSectionForUrl(url)).toBe(section);
  });
});

describe('the place where the bar shows the user to be', () => {
  const items = footerItems(
    ['task-manage', 'own-page', 'tickets-list'].map((menuId) => ({
      menuId,
      footerMenuPath: menuId,
    })),
  );
  // Two items are pinned, so tickets-list is under More. A matching item beats the tapped one,
  // except after a tap on More; the tapped id counts only for pages that match no item, and only
  // if it is pinned.
  it.each([
    ['/task-history;n=9', '', 'task-manage'],
    ['/task-history;n=9', 'own-page', 'task-manage'],
    ['/task-history;n=9', 'more', 'more'],
    ['/ticket-view;n=9', '', 'more'],
    ['/contact-us;n=9', 'own-page', 'own-page'],
    ['/contact-us;n=9', 'tickets-list', 'home'],
    ['/contact-us;n=9', '', 'home'],
  ])('on %s after a tap on "%s" is "%s"', (url, tapped, tab) => {
    expect(activeTab(url, items, tapped)).toBe(tab);
  });
});
