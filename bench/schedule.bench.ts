// The week of a team of 200.
import { plannedDays } from '../portal/areas/schedule/shifts';
import type { Bench } from './bench';
import { longestFrameWhileScrolling, report, timeToFirstFrame } from './measure';

const TEAM = 200;
const FIRST_ID = 7000;

export default async function measureTeam(bench: Bench): Promise<void> {
  const { people } = bench.portal.store.company;
  // The new people are shallow copies of one colleague, with ids 7000 to 7199 and their own login
  // and name. They share everything else with that colleague, nested objects included.
  const colleague = people.find(({ login }) => login === 'luis.herrera') ?? people[0];
  for (let id = FIRST_ID; id < FIRST_ID + TEAM; id++)
    people.push({ ...colleague, id, login: `associate.${id}`, name: `Associate, No. ${id}` });
  // Days that an earlier measurement has planned lack these people.
  bench.portal.store.records(plannedDays).clear();

  const page = await bench.openAs('grace.lindt');
  await page.locator('app-common-footer').getByRole('button', { name: 'More' }).click();
  // Measured a single time, so the figure is that of a first opening. The selector needs a row
  // after the filter; the filter alone does not end the measurement.
  const opening = await timeToFirstFrame({
    tap: page.getByRole('button', { name: 'Team', exact: true }).last(),
    request: '/refreshTeamScheduleData',
    shows: 'app-team-filter ~ .rows .row',
  });
  report('A team of 200, from its data to its first frame', 'ms', opening);

  const content = page.locator('ion-content', { has: page.locator('app-team-filter') });
  for (const view of ['By Employee', 'By Day']) {
    await page.getByRole('radio', { name: view }).check();
    // The change of view gets time to finish, so that its own frames do not count as scrolling.
    await page.waitForTimeout(800);
    const longest = await longestFrameWhileScrolling(content);
    report(`A team of 200 ${view.toLowerCase()}, longest frame while scrolling`, 'ms', longest);
  }
}
