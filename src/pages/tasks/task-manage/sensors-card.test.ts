/*
 * Renders the sensors card with a replaced sensor service and checks its counts, its list of
 * alerts and its buttons. The helper sets up the user, the portal's level and the service before
 * it creates the card, because the card starts loading in its constructor. The tests then read the
 * rendered figures, where the two counts come before the alerts.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { provideTranslateService } from '@ngx-translate/core';
import { appState } from '@app/common/app-state';
import type { UserInfo } from '@app/domain/session/user-info';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { SensorService } from '@app/providers/sensors/sensor.service';
import { SensorsCard } from './sensors-card';

/**
 * Twelve, so that two remain hidden behind the link when the first ten are shown.
 */
const alerts = Array.from({ length: 12 }, (_, index) => ({
  deviceId: index,
  alertType: 1,
  alertNumber: index,
  label: `Sensor ${index}`,
  startTime: '01/05/2024 02:05 PM',
  orgType: 'Dairy',
}));
/**
 * The index becomes the device id. Status 2 occurs both as a number and as a text.
 */
const sensorList = [2, '2', 3, 1].map((status, deviceId) => ({ deviceId, status }));

async function open(level: number, currentOrgLevel: number) {
  appState.userInfo = {
    credential: {},
    currentOrgLevel,
    unitOrgLevel: 5,
    deptOrgLevel: 6,
  } as UserInfo;
  const readingAlertListForView = alerts;
  // The reply for users above store level has alerts but no sensor list, so a card that uses it
  // has nothing to count.
  const service = {
    getSensorList: async () => ({ message: '', sensorList, readingAlertListForView }),
    getSensorDataForAboveStore: async () => ({ message: '', readingAlertListForView }),
  };
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      provideRouter([]),
      { provide: SensorService, useValue: service },
    ],
  });
  // Has to follow the configuration of the test bed, as inject creates the services, and precede
  // the card, which loads at once.
  TestBed.inject(AppDataService).set('NEED_SEVER_CODE_VERSION', String(level));
  const card = TestBed.createComponent(SensorsCard);
  await card.whenStable();
  const element = card.nativeElement as HTMLElement;
  const figures = () => [...element.querySelectorAll('.tag')].map((tag) => tag.textContent?.trim());
  return { card, element, figures };
}
// The state is shared by the whole module, so a user left in it would reach the next test.
afterEach(() => (appState.userInfo = null));

// Only the district user (3) on a portal of level 25 sees dashes instead of counts. On level 8 the
// same user gets the counts.
it.each([
  [25, 5, ['2', '1']],
  [25, 3, ['-', '-']],
  [8, 3, ['2', '1']],
])('a portal of level %i tells a user of level %i %j', async (level, orgLevel, counts) => {
  const { figures } = await open(level, orgLevel);
  expect(figures().slice(0, 2)).toEqual(counts);
});

it('shows ten alerts, then the others', async () => {
  const { card, element, figures } = await open(25, 5);
  // Two counts and ten of the twelve alerts; after the click all twelve are there and the link is
  // gone.
  expect(figures()).toHaveLength(2 + 10);
  element.querySelector<HTMLElement>('.link')?.click();
  await card.whenStable();
  expect(figures()).toHaveLength(2 + 12);
  expect(element.querySelector('.link')).toBeNull();
});

it('leads on from its heading, both counts and every alert', async () => {
  const { element } = await open(25, 5);
  // The three are the heading and the two counts, and the ten are the alerts shown at first. The
  // link for more is left out.
  expect(element.querySelectorAll('button:not(.link)')).toHaveLength(3 + 10);
});
