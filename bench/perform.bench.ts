// The list of tasks, and the task screen with 10 questions and with 500.
import type { Page } from 'playwright-core';
import { footerOrders } from '../portal/areas/session/profile/menus';
import { type StoreTask, storeTasks } from '../portal/areas/tasks/records';
import type { Bench } from './bench';
import {
  longestFrameWhileScrolling,
  median,
  report,
  reportOpening,
  ROUNDS,
  timeToFirstFrame,
  timeToPaint,
} from './measure';

const USER = 'maya.ortiz';
const TO_DO = { menuId: 'to-do', icon: 'Clipboard', footerMenuPath: 'my-task-todo', name: 'To do' };
const SMALL = 'Spot check of one aisle';
const LARGE = 'Quarterly shelf audit';
const ROW = 'app-question-row';

export default async function measurePerform(bench: Bench): Promise<void> {
  const { store } = bench.portal;
  // Gives the user a footer with the one entry "To do". It is set before the login, and its name
  // is what the button is found by below.
  store.records(footerOrders).set(Number(store.person(USER)?.id), [TO_DO]);
  // At the top of the list "To do".
  const tasks = store.records(storeTasks);
  const isMeasured = ({ name }: StoreTask) => [SMALL, LARGE].includes(name);
  for (const task of tasks.filter(isMeasured)) task.onDemand = true;
  // Sorts in place, with the two measured tasks first: an unmeasured `one` against a measured
  // `other` gives 1 - 0 = 1, which puts `other` ahead. The sort is stable, so the remaining tasks
  // keep their order.
  tasks.sort((one, other) => Number(isMeasured(other)) - Number(isMeasured(one)));
  const page = await bench.openAs(USER);
  await page.locator('app-common-footer').getByRole('button', { name: TO_DO.name }).tap();
  const list = page.locator('app-my-task-todo');
  // Both tasks open from the same list with the same request, so only the text to tap differs. The
  // list must be on the screen before each use.
  const opening = (name: string) => ({
    tap: list.getByText(name),
    request: '/findTask',
    shows: ROW,
  });

  await reportOpening(bench, 'A task', opening(SMALL));

  const times = { [SMALL]: [] as number[], [LARGE]: [] as number[] };
  // The two sizes take turns within a round, so that a change in the machine's load meets both
  // alike.
  for (let round = 0; round < ROUNDS; round++) {
    for (const name of [SMALL, LARGE] as const) {
      times[name].push(await timeToFirstFrame(opening(name)));
      await leave(page);
    }
  }
  compare('from the data to the first questions', median(times[LARGE]), median(times[SMALL]));

  // `measureAnswers` works on an open task, so each size is opened once more without using its
  // time. The small task has to be left before the large one can be tapped in the list.
  await timeToFirstFrame(opening(SMALL));
  const small = await measureAnswers(page);
  await leave(page);
  await timeToFirstFrame(opening(LARGE));
  const large = await measureAnswers(page);
  compare('an answer', large.answer, small.answer);
  compare('a typed letter', large.letter, small.letter);

  // Chosen by the question row inside it, since the list that stays in the DOM has an
  // `ion-content` too.
  const content = page.locator('ion-content', { has: page.locator(ROW) });
  const scrolling = await longestFrameWhileScrolling(content);
  report('500 questions, longest frame while scrolling', 'ms', scrolling);
  await leave(page);
  // The list loads again when it is shown again.
  await page.waitForTimeout(1000);
  const longest = await longestFrameWhileScrolling(list.locator('ion-content'));
  report('The list of tasks, longest frame while scrolling', 'ms', longest);
}

/**
 * Expects an open task and leaves it open, so the caller can scroll it or go back. Both figures
 * are medians of 18 samples.
 */
async function measureAnswers(page: Page): Promise<{ answer: number; letter: number }> {
  const answers: number[] = [];
  const letters: number[] = [];
  const row = page.locator(ROW).first();
  for (let round = 0; round < 2 * ROUNDS; round++) {
    // The answers alternate, "Yes" in even rounds and "Not applicable" in odd ones, so that each
    // tap after the first changes the choice instead of repeating it.
    const radio = row.getByRole('radio', { name: round % 2 ? 'Not applicable' : 'Yes' });
    answers.push(await timeToPaint(radio, 'click', () => radio.tap()));
  }
  const field = page.locator(ROW).getByRole('textbox').first();
  await field.tap();
  for (let round = 0; round < 2 * ROUNDS; round++)
    letters.push(await timeToPaint(field, 'keydown', () => page.keyboard.press('a')));
  await page.getByRole('button', { name: 'Done' }).tap();
  return { answer: median(answers), letter: median(letters) };
}

/**
 * Waits until the question rows are gone from the DOM; otherwise the next opening could take the
 * old rows for the new page.
 */
async function leave(page: Page): Promise<void> {
  await page.goBack();
  await page.locator(ROW).first().waitFor({ state: 'detached' });
}

/**
 * Medians of 120 and 100 ms print as "1.20 times 10 (120 ms against 100 ms)", where 10 stands for
 * the task with ten questions.
 */
function compare(name: string, large: number, small: number): void {
  const figures = `${large.toFixed(0)} ms against ${small.toFixed(0)} ms`;
  console.log(`500 questions, ${name}: ${(large / small).toFixed(2)} times 10 (${figures})`);
}
