// The clipboard with 1,000 cards: opened, searched while typing, and scrolled.
import { KINDS } from '../portal/areas/tasks/kinds';
import { addTask, storeTasks } from '../portal/areas/tasks/records';
import { HOUR_MS } from '../portal/dates';
import type { Bench } from './bench';
import {
  longestFrameWhileScrolling,
  median,
  report,
  reportOpening,
  timeToFirstFrame,
  timeToPaint,
} from './measure';

const USER = 'maya.ortiz';
const CARDS = 1000;
/** Each of these keys changes which cards are found. */
const KEYS = [...'e 123', ...Array<string>(5).fill('Backspace')];

export default async function measureClipboard(bench: Bench): Promise<void> {
  const { store } = bench.portal;
  const owner = Number(store.person(USER)?.id);
  // The cards are added before the login, so the home screen and the clipboard find all of them
  // from the start.
  const tasks = store.records(storeTasks);
  for (let aisle = 1; aisle <= CARDS; aisle++) {
    // Due times lie a hundredth of an hour apart: card 1 is due in 36 seconds, card 100 in one
    // hour and card 1,000 in ten.
    const due = new Date(Date.now() + (aisle / 100) * HOUR_MS);
    addTask(tasks, { kind: KINDS.price, store: 118, owner, name: `Tags of aisle ${aisle}`, due });
  }
  const page = await bench.openAs(USER);
  const card = page.locator('app-widget-sollant-clipboard');
  const opening = {
    tap: card.getByRole('button', { name: 'Clipboard', exact: true }),
    request: '/findTaskWorkflowListV15',
    shows: 'app-scheduled-row',
  };
  await card.getByRole('radio').first().waitFor();
  await reportOpening(bench, 'A clipboard of 1,000 cards', opening);

  // Each round of `reportOpening` ends by going back, so the clipboard is opened once more here
  // and stays open for the typing and scrolling.
  await timeToFirstFrame(opening);
  const clipboard = page.locator('app-clipboard-v30');
  const field = clipboard.getByRole('searchbox');
  // Key presses go to the element with the focus, so the field needs it before the first key.
  await field.tap();
  const letters: number[] = [];
  // Five characters and five Backspaces leave the field empty again, so the second pass repeats
  // the first from the same state. That makes 20 samples.
  for (const key of [...KEYS, ...KEYS])
    letters.push(await timeToPaint(field, 'keydown', () => page.keyboard.press(key)));
  report('1,000 cards, a typed letter', 'ms', median(letters));
  report('1,000 cards, the slowest letter', 'ms', Math.max(...letters));
  await field.blur();
  const longest = await longestFrameWhileScrolling(clipboard.locator('ion-content'));
  report('1,000 cards, longest frame while scrolling', 'ms', longest);
}
