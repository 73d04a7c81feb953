/*
 * Carries the live conversation between a person and the assistant over socket.io and keeps it for
 * later reading. A message passes from the socket through the session lookup to the receiver,
 * which enters or leaves a room, or stores and sends the text. The assistant's answer takes the
 * same path after a short delay, so both sides end up in the history in the order sent.
 */
import type { Server, Socket } from 'socket.io';
import { ILVO_CHANNEL_ID } from '@app/domain/chat/assistant';
import {
  CHAT_EVENT,
  type ChatMessage,
  ChatMessageType,
  newChatMessage,
} from '@app/domain/chat/chat-message';
import { sessionToken } from '../../http';
import type { Sessions } from '../../sessions';
import type { Person, Store } from '../../store';
import { answerTo } from './assistant';

const ASSISTANT = { associateId: ILVO_CHANNEL_ID, associateName: 'Ilvo' };
const THINKING_MS = 500;

/** The conversations with the assistant, by the id of the person. */
const conversations = () => new Map<number, ChatMessage[]>();
const lastMessage = () => ({ id: 7000 });

/**
 * Returns the stored array itself, so pushing to it extends the history.
 */
export function conversation(store: Store, { id }: Person): ChatMessage[] {
  const all = store.records(conversations);
  const own = all.get(id) ?? [];
  all.set(id, own);
  return own;
}

/** Answers whoever connects. The cookie of the session identifies the person, whatever a message claims. */
export function openChat(server: Server, store: Store, sessions: Sessions): void {
  server.on('connection', (socket) => {
    socket.on(CHAT_EVENT, (message: ChatMessage) => {
      // The session is looked up for each message, not once per connection, so an open socket gets
      // no further than its session.
      const person = sessions.find(sessionToken(socket.request))?.person;
      if (person && Number(message.channelId) === ILVO_CHANNEL_ID) receive(message, person, socket);
    });
  });

  const receive = (message: ChatMessage, person: Person, socket: Socket): void => {
    // The room is the person's own: all their sockets that entered it get the messages, and nobody
    // else's.
    const room = `${ILVO_CHANNEL_ID}-${person.id}`;
    const say = (said: ChatMessage): void => {
      // One counter serves all conversations, so ids rise within each of them, as paging by id
      // requires. The first is 7001.
      const kept = { ...said, chatHistoryId: ++store.records(lastMessage).id };
      conversation(store, person).push(kept);
      server.to(room).emit(String(ILVO_CHANNEL_ID), kept);
    };
    if (message.messageType === ChatMessageType.EnterRoom) void socket.join(room);
    if (message.messageType === ChatMessageType.LeaveRoom) void socket.leave(room);
    // Entering and leaving end here. The content is checked because the declared type does not
    // bind what a client sends.
    if (message.messageType !== ChatMessageType.New || typeof message.content !== 'string') return;
    // The sender's fields come after the spread, so they replace whatever the message claimed.
    say({ ...message, associateId: person.id, associateName: person.name });
    const content = answerTo(message.content, person, store);
    const answer = { messageType: ChatMessageType.New, toAssociateId: person.id, content };
    setTimeout(() => say(newChatMessage(ILVO_CHANNEL_ID, ASSISTANT, answer)), THINKING_MS);
  };
}
