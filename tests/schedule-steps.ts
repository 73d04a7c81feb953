import type { Page } from 'playwright-core';
import { clock, mondayOf, type Shift, shiftsOf, weekFrom } from '../portal/areas/schedule/shifts';
import { violationsOf } from '../portal/areas/schedule/violations';
import type { Person } from '../portal/store';
import type { useApp } from './app';
import { chooseInSheet, idle, screen, tap } from './screen-steps';

type App = ReturnType<typeof useApp>;

export const person = ({ portal }: App, login: string) => portal.store.person(login) as Person;
const monday = ({ portal }: App) => mondayOf(portal.store.day(0));
export const nextWeek = (app: App) => weekFrom(monday(app), 1);
export const shiftsNextWeek = (app: App, login: string) =>
  nextWeek(app).flatMap((day) => shiftsOf(app.portal.store, person(app, login), day));

/** The hour as a schedule shows it: 12 is "12:00p". */
const short = (hour: number) =>
  clock(hour).replace(/ (.)M/, (_, half: string) => half.toLowerCase());
export const timesOf = ({ start, end }: Pick<Shift, 'start' | 'end'>) =>
  `${short(start)} - ${short(end)}`;
/** Matches the row of this shift in a schedule. */
export const rowOf = (shift: Pick<Shift, 'date' | 'start' | 'end'>) =>
  new RegExp(`\\b${shift.date.getDate()}\\s+${timesOf(shift)}`);

/** Opens the page where a supervisor chooses whose schedule to change. */
export async function openFilter(app: App, user: string): Promise<Page> {
  const page = await app.openAs(user);
  await tap(page, /Quick Links|Accesos/);
  await page.getByRole('button', { name: /Edit Schedule|Editar horario/ }).click();
  await page.waitForURL('**/schedule-edit-filter;*');
  return page;
}

/** Opens an employee's week as a supervisor who can change it: by default, next week in the front end. */
export async function openWeek(app: App, employee: string, options?: WeekOptions): Promise<Page> {
  const page = await openFilter(app, 'grace.lindt');
  await chooseWeek(app, page, employee, options);
  return page;
}

interface WeekOptions {
  department?: string;
  day?: Date;
}

/** Does the same from the page where the supervisor chooses the employee. */
export async function chooseWeek(
  app: App,
  page: Page,
  employee: string,
  { department = 'Front end', day = nextWeek(app)[0] }: WeekOptions = {},
): Promise<void> {
  const [thisSunday, sunday] = [monday(app), mondayOf(day)].map((first) => weekFrom(first)[6]);
  await screen(page).locator('app-week-field button').click();
  const calendar = page.locator('ion-modal');
  if (sunday.getMonth() !== thisSunday.getMonth())
    await calendar.getByRole('button', { name: /Next month|Mes siguiente/ }).click();
  const days = calendar.locator('[role=gridcell]:not(.is-out)');
  await days.filter({ hasText: new RegExp(`^\\s*${sunday.getDate()}\\s*$`) }).click();
  await calendar.getByRole('button', { name: /Apply|Aplicar/ }).click();
  await calendar.waitFor({ state: 'detached' });

  await chooseInSheet(page, /^(Department|Departamento)/, department);
  await screen(page).getByLabel(employee).check();
  await tap(page, /^(View|Ver)$/);
  await page.waitForURL('**/schedule-edit;*');
}

/** Opens the associate's schedule from the home screen. Late in the week, the card leads to the next week. */
export async function openThisWeek(page: Page): Promise<void> {
  await page.locator('app-widget-next-shifts .head').click();
  await page.locator('app-week-strip').waitFor();
  await idle(page);
  if (!(await screen(page).locator('.row[aria-current=date]').count()))
    await step(page, /Week before|Semana anterior/);
}

export async function openOwnWeek(app: App, login: string): Promise<Page> {
  const page = await app.openAs(login);
  await openThisWeek(page);
  await step(page, 'Week after');
  return page;
}

async function step(page: Page, name: string | RegExp): Promise<void> {
  const loaded = page.waitForResponse('**/findScheduleDataMultipleWeeks');
  await tap(page, name);
  await loaded;
  await idle(page);
}

/** Loads the associate's own week again, and returns its text. */
export async function readAgain(page: Page): Promise<string> {
  await step(page, 'Week before');
  await step(page, 'Week after');
  return screen(page).locator('ion-content > .rows').innerText();
}

/** Begins a request about an associate's own shift. */
export async function askFor(page: Page, shift: Shift, kind: string): Promise<void> {
  const day = screen(page)
    .locator('.with-button')
    .filter({ hasText: rowOf(shift) });
  await day.getByRole('button', { name: /^New request/ }).click();
  const sheet = page.locator('ion-modal');
  await sheet.getByRole('button', { name: kind, exact: true }).click();
  await sheet.waitFor({ state: 'detached' });
}

export async function openShift(page: Page, shift: Shift): Promise<void> {
  await tap(page, rowOf(shift));
  await page.waitForURL('**/master-schedule-details;*');
}

export async function done(page: Page, toast: string): Promise<void> {
  await page.locator('ion-toast').getByText(toast).last().waitFor();
  await page.waitForURL('**/schedule-edit;*');
  await idle(page);
}

export async function allowAll(page: Page): Promise<void> {
  for (const box of await screen(page).locator('app-violation-list input').all()) await box.check();
}

export const answer = (page: Page, button: string) =>
  page.locator('ion-alert, ion-modal').getByRole('button', { name: button, exact: true }).click();

/** True if a supervisor can allow every violation that the shift would cause. */
export const canWork = (app: App, login: string, shift: Shift, instead?: Shift) =>
  violationsOf(app.portal.store, person(app, login), shift, instead).every((one) => one.needAction);
