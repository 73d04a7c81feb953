import { isSameValue } from '@app/common/records';
import { searchTest } from '@app/common/search';
import { type ChatContentBlacklistItem, EMOJI, WORD } from './outgoing-text';

export const CONTENT_TYPES = [
  { value: EMOJI, label: 'community.blacklist.emojis' },
  { value: WORD, label: 'community.blacklist.words' },
];

export const NEW_ENTRY: ChatContentBlacklistItem = { id: '', type: EMOJI, content: '' };

/** The entries that contain the search text, of one type or, without a type, of both. */
export function matchingEntries(
  entries: readonly ChatContentBlacklistItem[],
  type: number | '',
  search: string,
): ChatContentBlacklistItem[] {
  const isFound = searchTest(search);
  return entries.filter(
    (entry) => (!type || isSameValue(entry.type, type)) && isFound(entry.content),
  );
}
