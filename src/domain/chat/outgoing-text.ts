import { escapeHtml } from '@app/common/escape-html';
import { isSameValue } from '@app/common/records';
import type { PortalReply } from '@app/domain/portal/portal-reply';

/** An emoji or word that the company does not allow in chats. */
export interface ChatContentBlacklistItem {
  id: number | string;
  /** 1 an emoji, 2 a word or phrase. */
  type: number | string;
  content: string;
}

export interface ChatContentBlacklist extends PortalReply {
  chatContentBlacklist?: ChatContentBlacklistItem[] | null;
}

export const EMOJI = 1;
export const WORD = 2;

/**
 * Whole words only, with their endings. The ready-made lists were tried: what they refuse a store sells, from cumin and
 * chicken breasts to frijol negro.
 */
const PROFANITY = [
  String.raw`(?:mother)?fuck\p{L}*|(?:bull)?shit(?:s|ty|head)?|bitch(?:es)?|bastards?|assholes?`,
  String.raw`cunts?|dickheads?|whores?|sluts?|faggots?|nigg(?:a|er)s?|wankers?|twats?`,
  String.raw`(?:hijue)?put[ao]s?|mierdas?|pendej[ao]s?|cabr(?:ón|on|ones|onas?)|ching(?:a|ue)\p{L}*`,
  String.raw`culer[ao]s?|vergas?|gilipollas|maric(?:a|ón|on|ones)|coños?`,
].join('|');
const PROFANE = new RegExp(String.raw`(?<![\p{L}\d])(?:${PROFANITY})(?![\p{L}\d])`, 'iu');

export const disallowedWords = (blacklist: ChatContentBlacklist) => listed(blacklist, WORD);
export const disallowedEmojis = (blacklist: ChatContentBlacklist) => listed(blacklist, EMOJI);

function listed({ chatContentBlacklist }: ChatContentBlacklist, wanted: number): string[] {
  return (chatContentBlacklist ?? [])
    .filter(({ type, content }) => isSameValue(type, wanted) && content)
    .map(({ content }) => content);
}

/** An emoji without its skin tone and presentation selector: blocking one blocks all its forms. */
export function baseEmoji(emoji: string): string {
  return emoji.replace(/\p{Emoji_Modifier}|\uFE0F/gu, '').trim();
}

/** Whether a typed text may be sent. A disallowed word also counts as part of a longer one. */
export function isAllowed(text: string, disallowed: readonly string[]): boolean {
  return !PROFANE.test(text) && !disallowed.some((word) => text.includes(word));
}

/** The HTML that is sent for a typed text: escaped, with its web addresses as links. */
export function linkedHtml(text: string): string {
  return escapeHtml(text).replace(/https?:\/\/\S+/g, '<a target="_blank" href="$&">$&</a>');
}
