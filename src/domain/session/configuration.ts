import { recordsIn } from '@app/domain/portal/reply-check';

/** One code of the portal's system configuration. */
export interface SystemConfigurationItem {
  paraCode: string;
  paraValue: string | null;
  /** The portal's own texts by translation key. Only the code "TRANSLATION" has them. */
  dataList?: { paraCode: string; paraValue: string }[] | null;
}

const afterWord = (text: string) => `{{word}} ${text}`;

/** Texts that hold a value, for which portals know the words alone: where the value then stands. */
const WITH_VALUE = new Map<string, (text: string) => string>([
  ['sollant.clipboard30.ago', (text) => `{{time}} ${text}`],
  ['supervisor.SupBbRequestView.ApproveBidBy', (text) => `${text}<br>{{name}}`],
  ['schedule.viewSurrenderRequest.SurrenderSchedule', afterWord],
  ['schedule.viewSurrenderRequest.SurrenderStartTime', afterWord],
  ['schedule.viewSurrenderRequest.SurrenderendTime', afterWord],
]);

/** The portal's own texts by translation key. Whatever is no text is left out. */
export function ownTexts({ dataList }: SystemConfigurationItem): Record<string, string> {
  const texts = recordsIn(dataList).filter(({ paraValue }) => typeof paraValue === 'string');
  return Object.fromEntries(
    texts.map(({ paraCode, paraValue }) => [paraCode, withValue(paraCode, paraValue)]),
  );
}

function withValue(key: string, text: string): string {
  const complete = WITH_VALUE.get(key);
  return complete && !text.includes('{{') ? complete(text) : text;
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
