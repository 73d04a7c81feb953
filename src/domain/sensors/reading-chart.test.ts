import { readingChart } from './reading-chart';

const at = (day: number, hour: number, minute = 0) =>
  new Date(2024, 0, day, hour, minute).getTime();
const pairs = (...points: [time: number, temperature: number][]) => new Float64Array(points.flat());

it('draws the readings in the order of time, also where days and times repeat', () => {
  const times = [
    '01/06/2024 03:15 PM',
    '01/06/2024 12:00 AM',
    '01/05/2024 03:15 PM',
    '01/05/2024 12:00 AM',
  ];
  const readingListForView = times.map((savedTime, temperature) => ({ savedTime, temperature }));
  expect(readingChart({ readingListForView }).series).toMatchObject({
    data: pairs([at(5, 0), 3], [at(5, 15, 15), 2], [at(6, 0), 1], [at(6, 15, 15), 0]),
  });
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
  expect(readingChart(detail).series).toMatchObject({
    data: pairs([at(5, 15, 30), 0]),
    markArea: { data: [[{ yAxis: 33 }, { yAxis: 41 }]] },
  });
});

it.each([
  ['01/06/2024 09:00 AM', ['12:00 a', '3:15 p']],
  ['02/05/2024 09:00 AM', ['01/06', '3:15 p']],
])('a period until %s has the labels %j', (endTimeForViewReadingHistory, labels) => {
  const { xAxis } = readingChart({
    startTimeForViewReadingHistory: '01/05/2024 09:00 AM',
    endTimeForViewReadingHistory,
  });
  const { formatter } = (xAxis as { axisLabel: { formatter(millis: number): string } }).axisLabel;
  expect([at(6, 0), at(5, 15, 15)].map(formatter)).toEqual(labels);
});
