/*
 * Connects the message operations to the functions that carry them out. The four lists share one
 * function and differ only in the box they name, and deleting and archiving are the same move with
 * another destination. Replies and feedback are both sent as answers, whose recipients are read
 * from the draft's text, while a new mail brings picked contacts.
 */
import type { MessageOperations } from '@app/domain/messages/operations';
import { DONE, type Operations, refuse } from '../../operations';
import { GONE, listBox, loadMessage, move, moveSelected, retract, updateStarStatus } from './boxes';
import {
  createFeedback,
  createForward,
  createReply,
  enterCompose,
  sendAnswer,
  sendMail,
} from './compose';
import { findCopy } from './mails';
import { changeOrg, changeOrgLevel, listContacts, search } from './recipients';
import { notifyInfo } from './unread';

/**
 * Not `Partial`, unlike the schedule areas, so the type asks for an entry for each message
 * operation.
 */
export const messages: Operations<MessageOperations> = {
  queryNotifyInfo: (_credential, { store, session }) => notifyInfo(store, session.person),

  // No sample mail is urgent enough to pop up at login.
  loadLoginPopupMessageListUI15: () => ({ message: '', messageListAllUI15: [] }),

  enterMessageListUI15: (credential, context) => listBox('inbox', credential, context),
  enterSendMessageListUI15: (credential, context) => listBox('sent', credential, context),
  enterDeletedMessageListUI15: (credential, context) => listBox('deleted', credential, context),
  enterArchivedMessageListUI15: (credential, context) => listBox('archived', credential, context),
  // Takes the whole list and moves the rows marked as selected; with none marked it is refused.
  deleteMessagesReceive: (box, context) => moveSelected('deleted', box, context),
  archiveMessagesReceive: (box, context) => moveSelected('archived', box, context),

  loadMessage,
  updateStarStatus,
  // A single mail needs no selection mark, so it goes straight to `move` as a list of one.
  deleteMessageSingle: (mail, context) => move('deleted', [mail], context),
  archiveMessageSingle: (mail, context) => move('archived', [mail], context),
  retractMessageNewUI: retract,
  // This portal sends no e-mail.
  forwardMessageSingle: ({ easMessageId }, { store, session }) =>
    findCopy(store, session.person, easMessageId) ? DONE : refuse(GONE),

  enterComposeMessage: enterCompose,
  createReplyMessage: createReply,
  createForwardMessage: createForward,
  createFeedbackMessage: createFeedback,
  getSearchingItemsForUI15: search,
  changeOrgLevelForOrg: changeOrgLevel,
  changeOrgForUI15: changeOrg,
  goContactFromFilter: listContacts,
  sendmessageUI15: sendMail,
  sendReplyMessage: sendAnswer,
  sendFeedBackMessage: sendAnswer,
};
