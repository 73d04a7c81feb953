// A chat room of 2,000 messages.
import type { Page } from 'playwright-core';
import type { Bench } from './bench';
import { median, report, ROUNDS, timeToFirstFrame } from './measure';

const MESSAGES = 2000;
const DAIRY = 11802;
const AUTHORS = ['luis.herrera', 'maya.ortiz', 'grace.lindt'];
const LINES = [
  'On my way.',
  'The yogurt truck is late again, so start with the milk wall and leave the end cap for later.',
  'Two cases of eggs came broken.',
  'The plan is at <a target="_blank" href="https://example.com/plan">https://example.com/plan</a>',
  'Cooler 3 is free if you need the space.',
];

export default async function measureRoom(bench: Bench): Promise<void> {
  const say = (n: number) =>
    bench.portal.chat.say(AUTHORS[n % AUTHORS.length], DAIRY, LINES[n % LINES.length]);
  // The room is filled before the login, so these messages are history when it opens and none of
  // them arrives during the first measurement.
  for (let n = 0; n < MESSAGES; n++) say(n);

  const page = await bench.openAs('maya.ortiz');
  const opening = await timeToFirstFrame({
    tap: page.locator('app-widget-sollant-store-talk').getByRole('button', { name: /Dairy/ }),
    request: '/pullChatHistory',
    shows: 'app-message-row',
  });
  report('A chat room, from its data to its first messages, the first time', 'ms', opening);
  report(
    'A chat room, longest frame while scrolling back',
    'ms',
    await longestFrame(page, 300, -60),
  );

  // Jumps up 1,000 pixels a frame, 100 frames at a time, until the log holds no `.link`. The
  // figures below count on the whole history being loaded by then.
  while (await page.locator('[role=log] .link').count()) await longestFrame(page, 100, -1000);
  const title = 'A chat room with 2,000 messages loaded, longest frame';
  report(`${title} while scrolling`, 'ms', await longestFrame(page, 300, 60));

  // Back at the end, 30 frames pass unrecorded, so that the jump itself does not count as the cost
  // of a new message.
  await page.locator('.to-end').tap();
  await longestFrame(page, 30);
  const frames: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    // The timer runs here while the page follows its frames. At 60 frames a second, 40 frames last
    // about 670 ms, so a message sent after 200 ms falls among them.
    setTimeout(() => say(round), 200);
    frames.push(await longestFrame(page, 40));
  }
  report(`${title} when one more comes`, 'ms', median(frames));
}

/** The longest of a number of frames, each of which scrolls the room by `step` pixels. */
function longestFrame(page: Page, frames: number, step = 0): Promise<number> {
  return page.evaluate(
    async ({ frames, step }) => {
      const area = document.querySelector('[role=log]');
      let longest = 0;
      // The first frame only gives the starting time. Frames at 0, 16 and 66 ms then count as 16
      // and 50, and the result is 50. A step of 0 watches without scrolling, and a negative one
      // scrolls up.
      let last = await new Promise(requestAnimationFrame);
      for (let frame = 0; frame < frames; frame++) {
        if (step) area?.scrollBy(0, step);
        const now = await new Promise(requestAnimationFrame);
        longest = Math.max(longest, now - last);
        last = now;
      }
      return longest;
    },
    { frames, step },
  );
}
