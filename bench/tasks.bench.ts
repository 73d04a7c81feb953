// The list of tasks, and opening one of them.
import { footerOrders } from '../portal/areas/session/profile/menus';
import type { Bench } from './bench';
import { longestFrameWhileScrolling, report, reportOpening } from './measure';

/**
 * The person must exist in the store, since both the footer entry and the opened page depend on
 * this name.
 */
const USER = 'maya.ortiz';
const TO_DO = { menuId: 'to-do', icon: 'Clipboard', footerMenuPath: 'my-task-todo', name: 'To do' };

export default async function measureTasks(bench: Bench): Promise<void> {
  const { store } = bench.portal;
  // Must run before the page opens: the click below looks for a footer button with the name given
  // here. It replaces whatever footer order was recorded for this person.
  store.records(footerOrders).set(Number(store.person(USER)?.id), [TO_DO]);
  const page = await bench.openAs(USER);
  await page.locator('app-common-footer').getByRole('button', { name: TO_DO.name }).click();
  const list = page.locator('app-my-task-todo');

  await reportOpening(bench, 'A task', {
    tap: list.getByText('label 1001'),
    request: '/findTask',
    shows: 'app-perform .card',
  });
  const longest = await longestFrameWhileScrolling(list.locator('ion-content'));
  report('The list of tasks, longest frame while scrolling', 'ms', longest);
}
