import { recordsIn } from '@app/domain/portal/reply-check';

/** One code of the portal's system configuration. */
export interface SystemConfigurationItem {
  paraCode: string;
  paraValue: string | null;
  /** The portal's own texts by translation key. Only the code "TRANSLATION" has them. */
  dataList?: { paraCode: string; paraValue: string }[] | null;
}

/** The portal's own texts by translation key. Whatever is no text is left out. */
export function ownTexts({ dataList }: SystemConfigurationItem): Record<string, string> {
  const texts = recordsIn(dataList).filter(({ paraValue }) => typeof paraValue === 'string');
  return Object.fromEntries(texts.map(({ paraCode, paraValue }) => [paraCode, paraValue]));
}

/** A language with its formats, as the portal's locale list gives it. */
export interface LocaleItem {
  locale: string;
  language: string;
  localName?: string | null;
  mobileFile: string;
  currencyFormat?: string | null;
  numberFormat?: string | null;
  standardDateFormat?: string | null;
  monthAndDayFormat?: string | null;
  timeOnlyFormat?: string | null;
  timeOnlyFormatSeconds?: string | null;
  monthDayFormat?: string | null;
}
