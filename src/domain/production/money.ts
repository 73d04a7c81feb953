import { configurationText } from '@app/common/app-state';
import { isNullOrEmpty } from '@app/common/records';

/** An amount with two decimals and the currency sign of the user's locale; a dash for none. */
export function formatMoney(amount: unknown): string {
  if (isNullOrEmpty(amount) || !Number.isFinite(Number(amount))) return '-';
  const pattern = configurationText('CURRENCY_FORMAT') || '$0.00';
  return pattern.replace(/[#0][#0.,]*/, Number(amount).toFixed(2));
}
