/*
 * Stores which messages reach a person through which channels. Until a person saves settings, a
 * default built from the list of kinds is returned; after that, the saved record replaces it as a
 * whole.
 */
import type { MessageFilterSettings, MessageOption } from '@app/domain/session/message-filter';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import { DONE, type LoggedInContext } from '../../../operations';

const KINDS = ['Schedule changes', 'Requests', 'Tasks', 'News'];

/** The settings that people have saved, by their id. */
const settings = () => new Map<number, MessageFilterSettings>();

export function enterMessageFilter(
  _credential: unknown,
  { store, session }: LoggedInContext,
): MessageFilterSettings {
  const chosen = store.records(settings).get(session.person.id);
  return (
    chosen ?? { message: '', messageOptList: KINDS.map(option), voiceNotificationEnabled: false }
  );
}

export function saveMessageFilter(
  edited: MessageFilterSettings,
  { store, session }: LoggedInContext,
): PortalReply {
  // Clears the message, so that a later read does not repeat an old one.
  store.records(settings).set(session.person.id, { ...edited, message: '' });
  return DONE;
}

/**
 * Ids follow the order of KINDS from 1, so News gets 4, and inserting a kind would shift the ids
 * after it.
 */
function option(name: string, index: number): MessageOption {
  const channels = { portal: true, dashboard: true, push: true };
  return { id: index + 1, name, text: false, email: false, voice: false, ...channels };
}
