/** The cases of meat that the local portal knows. */
export const SAMPLE_GTINS = {
  groundBeef: '90200123000007',
  chuck: '90200456000002',
  /** The portal has no establishment number for it until somebody saves one. */
  trim: '90200789000007',
};

function packed(daysAgo: number): { year: string; monthAndDay: string } {
  const day = new Date();
  day.setDate(day.getDate() - daysAgo);
  const [year, month, date] = [day.getFullYear() % 100, day.getMonth() + 1, day.getDate()].map(
    (part) => String(part).padStart(2, '0'),
  );
  return { year, monthAndDay: month + date };
}

/** A GS1-128 case label as a scanner reads it. A label without a serial number or without a date is one of a pair. */
export function caseLabel(
  gtin: string,
  weight: number,
  fields: { daysAgo?: number; serial?: string; lot?: string; inKg?: boolean },
): string {
  const { daysAgo, serial, lot, inKg } = fields;
  const date = daysAgo === undefined ? undefined : packed(daysAgo);
  return [
    `01${gtin}`,
    (inKg ? '3102' : '3202') + String(Math.round(weight * 100)).padStart(6, '0'),
    date && `13${date.year}${date.monthAndDay}`,
    serial ? `21${serial}` : lot && `10${lot}`,
  ].join('');
}

export function sampleCaseLabels(): { name: string; text: string; format: string }[] {
  const { groundBeef, chuck, trim } = SAMPLE_GTINS;
  const { year, monthAndDay } = packed(3);
  const labels = {
    'Case of beef': caseLabel(groundBeef, 12.5, { daysAgo: 2, serial: '12345678' }),
    'Case of chuck': caseLabel(chuck, 61.4, { daysAgo: 4, serial: '40771203' }),
    'Two labels, first': caseLabel(chuck, 58.25, { daysAgo: 5, lot: '7731' }),
    'Two labels, second': caseLabel(chuck, 58.25, { serial: '40771188' }),
    'Case without Est#': caseLabel(trim, 40, { daysAgo: 1, serial: '90210455' }),
    'Case in kg': caseLabel(chuck, 27.2, { daysAgo: 6, serial: '55010032', inKg: true }),
  };
  return [
    ...Object.entries(labels).map(([name, text]) => ({ name, text, format: 'CODE_128' })),
    { name: 'Case, ITF', text: `01${chuck.slice(0, 13)}${monthAndDay}${year}4875`, format: 'ITF' },
  ];
}
