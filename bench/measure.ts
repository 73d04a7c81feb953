import type { Locator, Page } from 'playwright-core';
import type { Bench } from './bench';

declare const scheduler: { postTask<T>(task: () => T, options: { priority: string }): Promise<T> };

export const ROUNDS = 9;
const SCROLL_STEP_PX = 60;
const MAX_SCROLLED_FRAMES = 300;
/** Time for a transition to end, and for what the page loads after it. */
const SETTLE_MS = 800;

export interface Opening {
  tap: Locator;
  /** The end of the path of the request that brings the page's data. */
  request: string;
  /** A CSS selector of something on the page that opens, and on no other. */
  shows: string;
}

/** Milliseconds from the arrival of a page's data to the end of the first frame that shows the page. */
export async function timeToFirstFrame({ tap, request, shows }: Opening): Promise<number> {
  const page = tap.page();
  await tap.waitFor();
  await page.waitForTimeout(SETTLE_MS);
  const time = page.evaluate(watchOpening, { request, shows });
  await tap.tap();
  await time;
  await page.waitForTimeout(SETTLE_MS);
  return time;
}

/** Runs in the page, from before the tap. Reading styles here would do a part of the frame's work twice. */
export async function watchOpening({ request, shows }: Omit<Opening, 'tap'>): Promise<number> {
  performance.clearResourceTimings();
  const deadline = performance.now() + 30_000;
  const isShown = () => document.querySelector(shows)?.matches(':not(.ion-page-invisible *)');
  // Checks right after the paint; a timer could run much later. A check before the paint could miss a page that a later
  // callback of the same frame reveals.
  const checkShown = () => (isShown() || performance.now() > deadline ? performance.now() : 0);
  let end = 0;
  while (!end) {
    await new Promise(requestAnimationFrame);
    end = await scheduler.postTask(checkShown, { priority: 'user-blocking' });
  }
  const loads = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
  const data = loads.find(({ name }) => new URL(name).pathname.endsWith(request));
  if (!data || !isShown()) throw new Error(`${shows} did not open after ${request}.`);
  return end - data.responseEnd;
}

/** Opens a page again and again, in turns with the bare page so that both meet the same load, and prints the times. */
export async function reportOpening(bench: Bench, name: string, opening: Opening): Promise<void> {
  const barePage = await bench.openBare();
  const bare = { tap: barePage.getByRole('button'), request: '/data', shows: 'app-other input' };
  const ours: number[] = [];
  const theirs: number[] = [];
  for (let round = 0; round <= ROUNDS; round++) {
    ours.push(await openAndClose(opening));
    theirs.push(await openAndClose(bare));
  }
  await barePage.context().close();
  const title = `${name}, from its data to its first frame`;
  report(title, 'ms', median(ours.slice(1)), median(theirs.slice(1)));
  report(`${title}, the first time`, 'ms', ours[0], theirs[0]);
}

async function openAndClose(opening: Opening): Promise<number> {
  const time = await timeToFirstFrame(opening);
  const page = opening.tap.page();
  await page.goBack();
  await page.locator(opening.shows).first().waitFor({ state: 'detached' });
  return time;
}

/** The longest frame, in milliseconds, while an `ion-content` or another scrolling element is scrolled down. */
export function longestFrameWhileScrolling(list: Locator): Promise<number> {
  return list.evaluate(
    async (element: Element & { getScrollElement?(): Promise<Element> }, { step, frames }) => {
      const area = (await element.getScrollElement?.()) ?? element;
      const isAtEnd = () => area.scrollTop + area.clientHeight >= area.scrollHeight - 1;
      let longest = 0;
      let last = await new Promise(requestAnimationFrame);
      for (let frame = 0; frame < frames && !isAtEnd(); frame++) {
        area.scrollTop += step;
        const now = await new Promise(requestAnimationFrame);
        longest = Math.max(longest, now - last);
        last = now;
      }
      return longest;
    },
    { step: SCROLL_STEP_PX, frames: MAX_SCROLLED_FRAMES },
  );
}

/** The longest frame, in milliseconds, while something is done on the page. */
export async function longestFrameWhile(page: Page, act: () => Promise<void>): Promise<number> {
  const frames = await page.evaluateHandle(() => {
    const frames = { longest: 0, isOver: false };
    const follow = (last: number) =>
      requestAnimationFrame((now) => {
        frames.longest = Math.max(frames.longest, now - last);
        if (!frames.isOver) follow(now);
      });
    requestAnimationFrame(follow);
    return frames;
  });
  await act();
  return frames.evaluate((frames) => {
    frames.isOver = true;
    return frames.longest;
  });
}

/** Milliseconds from an event to the end of the next frame. */
export async function timeToPaint(target: Locator, event: string, act: () => Promise<void>) {
  await target.page().waitForTimeout(150);
  const watch = await target.evaluateHandle((element, event) => {
    const measure = async (): Promise<number> => {
      await new Promise((resolve) => element.addEventListener(event, resolve, { once: true }));
      const start = performance.now();
      await new Promise(requestAnimationFrame);
      return scheduler.postTask(() => performance.now() - start, { priority: 'user-blocking' });
    };
    return { result: measure() };
  }, event);
  await act();
  return watch.evaluate(({ result }) => result);
}

export function median(values: number[]): number {
  return values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)];
}

/** Prints a figure, as a ratio where the bare page has one from the same run. */
export function report(name: string, unit: string, ours: number, bare?: number): void {
  const figure = `${ours.toFixed(0)} ${unit}`;
  if (bare === undefined) return console.log(`${name}: ${figure}`);
  const figures = `${figure} against ${bare.toFixed(0)} ${unit}`;
  console.log(`${name}: ${(ours / bare).toFixed(2)} times the bare page (${figures})`);
}
