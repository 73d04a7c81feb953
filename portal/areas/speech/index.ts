import type { SpeechOperations } from '@app/domain/speech/operations';
import type { SpeechCommandReply } from '@app/domain/speech/speech-command';
import { DONE, type Operations } from '../../operations';
import { answerTo } from '../chat/assistant';

/** The spoken commands, and the answer that makes the app carry them out. */
const COMMANDS: [RegExp, SpeechCommandReply][] = [
  [/\bhome\b/i, { cmd: 'NAV_HOME' }],
  [/\bback\b/i, { cmd: 'NAV_BACK' }],
  [/\bcalendar\b/i, { cmd: 'NAV_SYNC_SCH_CAL' }],
  [/\bsettings\b/i, { cmd: 'NAV_PAGE', appPage: 'settings' }],
  [/\bmessages\b/i, { cmd: 'NAV_PAGE', appPage: 'message-list' }],
];

/** Only commands and questions are understood; training with a user's voice has no effect. */
export const speech: Operations<SpeechOperations> = {
  processCommand: ({ paramString1, paramString2 }, { store, session }) => {
    const heard = paramString1 ?? '';
    const cid = paramString2 || String(session.person.id);
    const command = COMMANDS.find(([words]) => words.test(heard))?.[1];
    if (command) return { cid, tesuType: 'NAV', ...command };
    const outputVoice = answerTo(heard, session.person, store).replace(/<[^>]+>/g, ' ');
    return { cid, tesuType: 'QA', outputVoice };
  },
  speechRec: () => DONE,
  queryDefaultSpeechList: () => DONE,
  querySpeechEditInfo: () => DONE,
  addUserVoice: () => DONE,
  editUserVoice: () => DONE,
  delUserVoice: () => DONE,
  conversationInteract: () => DONE,
  saveConversation: () => DONE,
};
