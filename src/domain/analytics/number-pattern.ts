/** Signs of a pattern that stand for the number itself; what comes before them is written as it is. */
const PREFIX = /^[^#0.,%]*/;

/** A number as a pattern such as "$#,##0.00" or "0.0%" wants it. What is no number stays as the portal wrote it. */
export function formatNumber(text: string, pattern: string | null | undefined): string {
  if (!pattern?.trim()) return text;
  const [prefix] = PREFIX.exec(pattern) ?? [''];
  const body = pattern.slice(prefix.length);
  const digits = text.replace(/[^\d.-]/g, '');
  const amount = Number(digits.replaceAll('-', '') || 0);
  if (Number.isNaN(amount)) return text;

  const isPercent = body.includes('%');
  const decimals = (body.split('.')[1] ?? '').replace(/[^0]/g, '').length;
  const number = new Intl.NumberFormat(undefined, {
    useGrouping: body.includes(','),
    minimumFractionDigits: decimals,
    maximumFractionDigits: decimals,
  }).format(isPercent ? amount * 100 : amount);
  const sign = digits.startsWith('-') && amount ? '-' : '';
  return `${sign}${prefix}${number}${isPercent ? '%' : ''}`;
}
