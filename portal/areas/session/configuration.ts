/*
 * Supplies the app with its settings and the locales it can choose from. The settings start as a
 * flat map of texts and leave as a list of code and value pairs. Two kinds get special treatment
 * on the way: site paths become full addresses, and the translation texts are unpacked from JSON
 * into a nested list.
 */
import type { LocaleItem, SystemConfigurationItem } from '@app/domain/session/configuration';
import type { RequestContext } from '../../operations';

const MONEY = { currencyFormat: '$0.00', numberFormat: '0.00' };

export const LOCALES: LocaleItem[] = [
  {
    locale: 'English(US)',
    language: 'en',
    localName: 'English(US)',
    mobileFile: 'en-US',
    standardDateFormat: 'MM/dd/yyyy',
    monthAndDayFormat: 'MM/dd',
    timeOnlyFormat: 'hh:mm a',
    timeOnlyFormatSeconds: 'hh:mm:ss a',
    monthDayFormat: 'MMM dd',
    ...MONEY,
  },
  {
    locale: 'English(UK)',
    // A separate code, since only the language of a credential tells the order of day and month.
    language: 'en-GB',
    localName: 'English(UK)',
    mobileFile: 'en-UK',
    standardDateFormat: 'dd/MM/yyyy',
    monthAndDayFormat: 'dd/MM',
    timeOnlyFormat: 'hh:mm a',
    timeOnlyFormatSeconds: 'hh:mm:ss a',
    monthDayFormat: 'dd MMM',
    ...MONEY,
  },
  {
    locale: 'Spanish(MX)',
    language: 'es',
    localName: 'Español(MX)',
    mobileFile: 'es-MX',
    standardDateFormat: 'dd/MM/yyyy',
    monthAndDayFormat: 'dd/MM',
    timeOnlyFormat: 'HH:mm',
    timeOnlyFormatSeconds: 'HH:mm:ss',
    monthDayFormat: 'dd MMM',
    ...MONEY,
  },
];

export function findSystemConfiguration(
  _request: unknown,
  { configuration, address }: RequestContext,
): SystemConfigurationItem[] {
  return Object.entries(configuration).map(([paraCode, paraValue]) => {
    if (paraCode === 'TRANSLATION') return ownTexts(paraValue);
    // A value with a leading slash is resolved against the address of the portal, so the app gets
    // a complete link; other values pass unchanged.
    const isAddress = paraValue.startsWith('/');
    return { paraCode, paraValue: isAddress ? new URL(paraValue, address).href : paraValue };
  });
}

/**
 * A text such as {"a":"b"} becomes a dataList with the single pair a and b. Malformed JSON makes
 * JSON.parse throw, which fails the whole settings request.
 */
function ownTexts(json: string): SystemConfigurationItem {
  const texts = Object.entries(JSON.parse(json) as Record<string, string>);
  const dataList = texts.map(([paraCode, paraValue]) => ({ paraCode, paraValue }));
  return { paraCode: 'TRANSLATION', paraValue: 'en-US', dataList };
}
