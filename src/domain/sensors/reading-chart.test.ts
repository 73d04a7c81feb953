/*
 * Checks the chart options built from a sensor's reading history: the order and selection of
 * points, the band of allowed temperatures, the thinning of long histories and the labels of the
 * time axis. The tests read the options directly, without drawing a chart.
 */
import { paging } from '@app/common/records';
import { readingChart } from './reading-chart';
import type { SensorDetail } from './sensor';

const at = (day: number, hour: number, minute = 0) =>
  new Date(2024, 0, day, hour, minute).getTime();
/**
 * The series holds its data as one flat run of numbers, so it is cut into pairs of time and
 * temperature.
 */
const points = (detail: SensorDetail): number[][] =>
  paging([...(readingChart(detail).series as { data: Iterable<number> }).data], 2);

it('draws the readings in the order of time, also where days and times repeat', () => {
  const times = [
    '01/06/2024 03:15 PM',
    '01/06/2024 12:00 AM',
    '01/05/2024 03:15 PM',
    '01/05/2024 12:00 AM',
  ];
  // The index serves as temperature, so the expected 3, 2, 1, 0 shows that the newest-first input
  // was reversed.
  const readingListForView = times.map((savedTime, temperature) => ({ savedTime, temperature }));
  expect(points({ readingListForView })).toEqual([
    [at(5, 0), 3],
    [at(5, 15, 15), 2],
    [at(6, 0), 1],
    [at(6, 15, 15), 0],
  ]);
});

it('draws no 0 for a missing temperature, and takes the allowed range as text too', () => {
  const detail = {
    lowTemp: '33' as never,
    highTemp: 41,
    readingListForView: [
      { savedTime: '01/05/2024 03:15 PM', temperature: null },
      { savedTime: '', temperature: 38 },
      { savedTime: '01/05/2024 03:30 PM', temperature: 0 },
    ],
  };
  // The readings without a temperature or a time are dropped, while a real 0 stays.
  expect(points(detail)).toEqual([[at(5, 15, 30), 0]]);
  expect(readingChart(detail).series).toMatchObject({
    markArea: { data: [[{ yAxis: 33 }, { yAxis: 41 }]] },
  });
});

it('draws every peak of a long history, in few enough points for a phone', () => {
  // Readings are two minutes apart from midnight to 11:58 AM, 360 a day for 25 days.
  const readingListForView = Array.from({ length: 9000 }, (_, n) => {
    const day = 1 + Math.floor(n / 360);
    const hour = Math.floor(n / 30) % 12;
    const clock = `${String(hour || 12).padStart(2, '0')}:${String((n % 30) * 2).padStart(2, '0')}`;
    return { savedTime: `01/${String(day).padStart(2, '0')}/2024 ${clock} AM`, temperature: 38 };
  });
  // The first and last readings and two opposite extremes side by side are the ones that thinning
  // could easily lose.
  const peaks = { 0: 20, 4321: 90, 4322: 10, 8999: 60 };
  for (const [n, temperature] of Object.entries(peaks))
    readingListForView[Number(n)].temperature = temperature;
  const data = points({ readingListForView });
  expect(data.length).toBeLessThan(2500);
  expect(data).toEqual(data.toSorted(([one], [other]) => one - other));
  const temperatures = data.map(([, temperature]) => temperature);
  expect(temperatures.filter((temperature) => temperature !== 38)).toEqual([20, 90, 10, 60]);
});

it.each([
  ['01/06/2024 09:00 AM', ['12:00 a', '3:15 p']],
  ['02/05/2024 09:00 AM', ['01/06', '3:15 p']],
])('a period until %s has the labels %j', (endTimeForViewReadingHistory, labels) => {
  const { xAxis } = readingChart({
    startTimeForViewReadingHistory: '01/05/2024 09:00 AM',
    endTimeForViewReadingHistory,
  });
  // Over one day midnight is labelled as a time, over 31 days as a date; other times keep their
  // clock label.
  const { formatter } = (xAxis as { axisLabel: { formatter(millis: number): string } }).axisLabel;
  expect([at(6, 0), at(5, 15, 15)].map(formatter)).toEqual(labels);
});
