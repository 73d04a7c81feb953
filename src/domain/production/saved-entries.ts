import { isSameValue } from '@app/common/records';
import type { ImsRecordItem } from './envelope';
import type { ImsUpcInfo } from './item';

/** The open records of a store, as entries to be sent again, before those that were made without having seen them. */
export function withSavedEntries(
  saved: readonly ImsUpcInfo[],
  made: readonly ImsRecordItem[],
): ImsRecordItem[] {
  const isMade = ({ upc }: ImsUpcInfo) => made.some((entry) => isSameValue(entry.upc, upc));
  const earlier = saved.filter((record) => !isMade(record));
  return [
    ...earlier.map(({ timestamp, itemId, qty, upc, extra = null }) => ({
      ...{ reasonId: null, retail: 0, extra },
      ...{ timestamp, itemId, qty, upc },
    })),
    ...made,
  ];
}
