/** The picture for each icon number of the weather service. The letter after the number (day or night) is ignored. */
const PICTURES: Partial<Record<string, string>> = {
  '01d': 'noun_sun_1705977',
  '01n': 'noun_mont_1688102',
  '02d': 'MostlySunnyOrClear',
  '02n': 'noun_Moon_1705978',
  '03': 'Cloudy',
  '04': 'Cloudy',
  '09': 'Showers',
  '10': 'Showers',
  '11': 'Thunderstorms',
  '13': 'Snow',
  '50': 'noun_fog_214864',
};

export function weatherPicture(code = ''): string {
  const name = PICTURES[code] ?? PICTURES[code.replace(/[dn]$/, '')] ?? PICTURES['01d'];
  return `assets/svg/${name}.svg`;
}
