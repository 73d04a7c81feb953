// A sensor's chart of 10,000 readings, opened and closed 50 times.
import type { CDPSession } from 'playwright-core';
import type { SensorDetail } from '@app/domain/sensors/sensor';
import { dateTimeText, MINUTE_MS } from '../portal/dates';
import type { Person } from '../portal/store';
import type { Bench } from './bench';
import { report, reportOpening } from './measure';

const READINGS = 10_000;
const OPENINGS = 50;
const USER = 'grace.lindt';
const HISTORY = '/mobileSensorServer/getSelectedSensorHistory';
const CHART = 'app-reading-chart canvas';

export default async function measureChart(bench: Bench): Promise<void> {
  const person = bench.portal.store.person(USER);
  if (!person) throw new Error(`There is no user ${USER}.`);
  // The history is built once, before the login, so its times count back from this moment and not
  // from each opening.
  bench.portal.fail(HISTORY, { reply: longHistory(person) });
  const page = await bench.openAs(USER);
  await page.locator('app-widget-sollant-sensors').getByRole('button').first().tap();
  const tap = page.locator('app-temperature-sensors .with-button > .row').first();
  await reportOpening(bench, 'A chart of 10,000 readings', { tap, request: HISTORY, shows: CHART });

  const devTools = await page.context().newCDPSession(page);
  // Opens and closes the chart the given number of times, then reads the memory. It starts and
  // ends on the list of sensors, so calls can follow one another.
  const memoryAfter = async (openings: number) => {
    for (let round = 0; round < openings; round++) {
      await tap.tap();
      await page.locator(CHART).waitFor();
      await page
        .locator('app-temperature-sensor-detail')
        .getByRole('button', { name: 'Back' })
        .tap();
      // Without this wait the next round could find the old canvas and go on before the new chart
      // is there.
      await page.locator(CHART).waitFor({ state: 'detached' });
    }
    // A closed page is freed only after its transition.
    await page.waitForTimeout(1000);
    return memoryOf(devTools);
  };
  // One opening comes before the first reading, so that what is created once and kept does not
  // count as left behind. The difference then covers 50 openings: 51,200 more bytes print as 50
  // KB, about 1 KB for each.
  const before = await memoryAfter(1);
  const after = await memoryAfter(OPENINGS);
  const title = `Left behind by ${OPENINGS} more openings of that chart`;
  report(`${title}, heap`, 'KB', (after.usedSize - before.usedSize) / 1024);
  report(`${title}, nodes`, 'nodes', after.nodes - before.nodes);
  report(`${title}, listeners`, 'listeners', after.jsEventListeners - before.jsEventListeners);
}

/**
 * Garbage is collected before the counters are read, so that the figures show what is still held
 * and not what merely awaits collection.
 */
async function memoryOf(devTools: CDPSession) {
  await devTools.send('HeapProfiler.collectGarbage');
  await devTools.send('HeapProfiler.collectGarbage');
  return {
    ...(await devTools.send('Runtime.getHeapUsage')),
    ...(await devTools.send('Memory.getDOMCounters')),
  };
}

/** A reading every five minutes, the newest first. */
function longHistory(person: Person): SensorDetail {
  // Index 0 is now and index 12 an hour ago. The 10,000 readings reach back almost 35 days.
  const timeText = (index: number) =>
    dateTimeText(new Date(Date.now() - index * 5 * MINUTE_MS), person);
  // Two sine waves make a slow swing with a fast ripple. The rounded sum stays between 345 and
  // 395, so temperatures run from 34.5 to 39.5 in steps of a tenth, inside the limits of 33 and
  // 41.
  return {
    historyTitle: 'Cold room 2',
    startTimeForViewReadingHistory: timeText(READINGS),
    endTimeForViewReadingHistory: timeText(0),
    readingListForView: Array.from({ length: READINGS }, (_, index) => ({
      savedTime: timeText(index),
      temperature: Math.round(370 + 20 * Math.sin(index / 46) + 5 * Math.sin(index / 3)) / 10,
    })),
    lowTemp: 33,
    highTemp: 41,
  };
}
