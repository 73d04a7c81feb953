/*
 * Checks how many sensors the card lists in each size, when it offers more or says that the list
 * has ended, and whether a temperature is shown. A helper builds the slice with the app's own
 * function, publishes it and returns the rendered element, so the tests look only at the page and
 * not at the card's fields.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { buildSensorsSlice } from '@app/domain/sensors/sensor-status';
import { providePages } from '@app/providers/navigation/pages.fixture';
import { SollantWidgetDashboardContext } from '@app/widgets/shared/dashboard-context';
import { SensorsCard } from './sensors-card';

async function show(size: string, count: number, status = 1): Promise<HTMLElement> {
  TestBed.configureTestingModule({ providers: [provideTranslateService(), providePages({})] });
  const sensorList = Array.from({ length: count }, (_, deviceId) => ({
    deviceId,
    status,
    latestTemperature: 21.25,
  }));
  const sensors = buildSensorsSlice({ sensorList, useCelsius: true }, 9);
  // Published before the card is created, so its first rendering already has the sensors.
  TestBed.inject(SollantWidgetDashboardContext).publish({ sensors });
  const card = TestBed.createComponent(SensorsCard);
  card.componentRef.setInput('widget', { widgetCode: 'SOLLANT_SENSORS', size });
  await card.whenStable();
  return card.nativeElement as HTMLElement;
}

// The large card is tried around its limit of 4: three rows announce the end, four say nothing,
// and five show four with a link to more. The end is recognised by its translation key, which
// appears as text because no translations are loaded.
it.each([
  ['1x1', 5, { rows: 2, more: false, end: false }],
  ['2x1', 5, { rows: 2, more: true, end: false }],
  ['2x2', 3, { rows: 3, more: false, end: true }],
  ['2x2', 4, { rows: 4, more: false, end: false }],
  ['2x2', 5, { rows: 4, more: true, end: false }],
])('a %s card with %i sensors shows %j', async (size, count, expected) => {
  const card = await show(size, count);
  expect({
    rows: card.querySelectorAll('.row, .stack').length,
    more: !!card.querySelector('.link'),
    end: card.textContent.includes('noMoreSensors'),
  }).toEqual(expected);
});

// The same reading of 21.25 is given both times: status 1 shows it rounded to 21.3°C, status 5
// must hide it.
it.each([
  [1, true],
  [5, false],
])('a sensor of status %i shows its temperature: %s', async (status, isShown) =>
  expect((await show('1x1', 1, status)).textContent.includes('21.3°C')).toBe(isShown),
);
