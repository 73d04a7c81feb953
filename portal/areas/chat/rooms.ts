/*
 * Carries the live chat over Socket.IO. Each incoming message is tied to the person of the session
 * and to a channel they can find, then handled as entering, leaving, a new message or an action on
 * an existing one. New messages, including those written through say, go through publish, which
 * stores the post before sending it out. Who is present is read from the Socket.IO rooms, while
 * posts and unread counts are kept in the store.
 */
import type { Server, Socket } from 'socket.io';
import { ILVO_CHANNEL_ID } from '@app/domain/chat/assistant';
import { isPerUserChannel } from '@app/domain/chat/channel';
import {
  CHANNEL_MESSAGE_EVENT,
  CHAT_EVENT,
  type ChatAnswer,
  ChatContentType,
  type ChatMessage,
  ChatMessageType,
} from '@app/domain/chat/chat-message';
import { sessionToken } from '../../http';
import type { Sessions } from '../../sessions';
import type { Person, Store } from '../../store';
import { keepUpload } from '../../uploads';
import { ACTIONS } from './actions';
import { type Channel, findChannel, isModerator, membership } from './channels';
import { flaggedIds, messageOf, newPost, type Post, postsOf, roomOf, summaryOf } from './messages';
import { recordModeration } from './moderation';

const MAX_TEXT_LENGTH = 4000;
/**
 * With 60 unread messages, the newest 50 are sent on entering and the count still drops to 0.
 */
const MAX_UNREAD_SENT = 50;
const MODERATED: string[] = [ChatMessageType.Edited, ChatMessageType.Deleted];

/** Somebody in a channel, on one of their connections. */
interface Visit {
  socket: Socket;
  person: Person;
  channel: Channel;
}

/** The rooms of the store chat. The cookie of the session identifies the person, whatever a message claims. */
export class ChatRooms {
  constructor(
    private readonly server: Server,
    private readonly store: Store,
    private readonly sessions: Sessions,
  ) {
    server.on('connection', (socket) => {
      socket.on(CHAT_EVENT, (message?: ChatMessage) => message && this.receive(socket, message));
    });
  }

  /** Writes in a channel as somebody who has no app open. */
  say(login: string, channelId: number, content: string): void {
    // There is no connection to answer here, so an unknown login or a channel that the person
    // cannot find throws an error instead.
    const author = this.store.person(login);
    const channel = author && findChannel(this.store, author, channelId);
    if (!channel) throw new Error(`${login} cannot write in channel ${channelId}.`);
    this.publish(channel, author, { content });
  }

  private receive(socket: Socket, message: ChatMessage): void {
    const person = this.personOn(socket);
    // Messages without a living session, and those for this one channel, are dropped without an
    // answer.
    if (!person || Number(message.channelId) === ILVO_CHANNEL_ID) return;
    const channel = findChannel(this.store, person, message.channelId);
    const answer = channel
      ? this.handle({ socket, person, channel }, message)
      : { content: 'You are not a member of this channel.' };
    // Answers go to an event named channel first, then person. The waiting messages in enter use
    // the reverse order, so the two names must not be swapped.
    if (answer) socket.emit(`${message.channelId}_${person.id}`, answer);
  }

  private handle(visit: Visit, message: ChatMessage): ChatAnswer | void {
    const { socket, person, channel } = visit;
    const { messageType, content } = message;
    if (messageType === ChatMessageType.EnterRoom) return this.enter(visit);
    if (messageType === ChatMessageType.LeaveRoom)
      return void socket.leave(roomOf(channel, person));
    // Stands after entering and leaving, so that people can still open a channel of notices but
    // cannot write or act in it.
    if (isPerUserChannel(message)) return { content: 'This channel only carries notices.' };
    // Covers the actions too, so even a delete must carry a string as its content, though an empty
    // one will do.
    if (typeof content !== 'string' || content.length > MAX_TEXT_LENGTH)
      return { content: `A message has at most ${MAX_TEXT_LENGTH} characters.` };
    return messageType === ChatMessageType.New
      ? this.add(visit, message)
      : this.act(visit, message);
  }

  private enter({ socket, person, channel }: Visit): ChatAnswer | void {
    void socket.join(roomOf(channel, person));
    const posts = postsOf(this.store, channel, person);
    const own = membership(this.store, person, channel.id);
    // The check for zero matters, because slice(-0) would return the whole conversation instead of
    // nothing.
    const waiting = own.unread ? posts.slice(-Math.min(own.unread, MAX_UNREAD_SENT)) : [];
    own.unread = 0;
    socket.emit(
      `${person.id}_${channel.id}`,
      waiting.map((post) => messageOf(post, addressOf(socket))),
    );
    return isModerator(person) ? { flaggedMsgIds: flaggedIds(posts) } : undefined;
  }

  private add({ person, channel }: Visit, message: ChatMessage): ChatAnswer | void {
    const contentType = Number(message.contentType ?? ChatContentType.Text);
    const photo = contentType === ChatContentType.Image && message.attach?.attachContent;
    // The leading slash marks a file kept on this portal. When the post is sent, the slash is
    // replaced by the address through which the receiving app reached the portal.
    const content = photo
      ? `/${keepUpload(this.store, `data:image/jpeg;base64,${photo}`, 'photo.jpg')}`
      : message.content;
    if (!content || !Object.values<number>(ChatContentType).includes(contentType))
      return { content: 'The message is empty.' };
    const posts = postsOf(this.store, channel, person);
    // A reference that matches no post in this conversation leaves the quote undefined, and the
    // message is sent without it.
    const quoted = posts.find(({ id }) => id === Number(message.referenceMsgId));
    this.publish(channel, person, { content, contentType, quoted });
  }

  private act({ person, channel }: Visit, message: ChatMessage): ChatAnswer | void {
    const { messageType } = message;
    const posts = postsOf(this.store, channel, person);
    const post = posts.find(({ id }) => id === Number(message.chatHistoryId));
    // The type comes from the client, so only the object's own keys count; an inherited name such
    // as "constructor" is not taken for an action.
    const action = Object.hasOwn(ACTIONS, messageType) && ACTIONS[messageType];
    if (!action) return { content: 'There is no such action.' };
    if (!post || (post.deletedBy && messageType !== ChatMessageType.Restored))
      return { content: 'This message was deleted.' };
    // A returned text is a refusal and ends the step before anybody in the room is told.
    const refusal = action(post, person, message);
    if (refusal) return { content: refusal };

    for (const { socket, person: reader } of this.visitsIn(channel)) {
      // The type is set after the spread because messageOf marks everything as new.
      socket.emit(String(channel.id), { ...messageOf(post, addressOf(socket)), messageType });
      if (isModerator(reader))
        socket.emit(`${channel.id}_${reader.id}`, { flaggedMsgIds: flaggedIds(posts) });
    }
    if (post.author.id === person.id || !MODERATED.includes(messageType)) return undefined;
    const moderation = { moderator: person, channel, post, messageType };
    return { deleteActionId: recordModeration(this.store, moderation) };
  }

  /** Those in the room get the message; for the other members it is unread. */
  private publish(channel: Channel, author: Person, fields: Pick<Post, 'content'> & Partial<Post>) {
    const posts = postsOf(this.store, channel, author);
    // Channel and author come last, so the given fields cannot replace them.
    const post = newPost(this.store, { ...fields, channelId: channel.id, author });
    posts.push(post);
    const visits = this.visitsIn(channel);
    for (const { socket } of visits)
      socket.emit(String(channel.id), messageOf(post, addressOf(socket)));

    // The author counts as present even without a connection, so their own message never becomes
    // unread for them. Somebody with two connections is present as soon as one is in the room, and
    // the other then gets no notification.
    const present = [author, ...visits.map(({ person }) => person)].map(({ id }) => id);
    const isAbsent = (person: Person) => channel.hasMember(person) && !present.includes(person.id);
    // Counts once per person, whereas the loop below notifies each of an absent member's
    // connections.
    for (const person of this.store.company.people.filter(isAbsent))
      membership(this.store, person, channel.id).unread++;
    for (const { socket, person } of this.visits(channel)) {
      if (!isAbsent(person)) continue;
      const message = { ...messageOf(post, addressOf(socket)), content: summaryOf(post) };
      socket.emit(CHANNEL_MESSAGE_EVENT, message);
      socket.emit('NewNotify', { notifyType: '1', channelId: channel.id, associateId: author.id });
    }
  }

  private visitsIn(channel: Channel): Visit[] {
    // The room's name depends on the person, since per-user channels have one room for each
    // reader.
    return this.visits(channel).filter(({ socket, person }) =>
      socket.rooms.has(roomOf(channel, person)),
    );
  }

  /** Every connection whose session is alive, in the room or not. */
  private visits(channel: Channel): Visit[] {
    return [...this.server.sockets.sockets.values()].flatMap((socket) => {
      const person = this.personOn(socket);
      return person ? [{ socket, person, channel }] : [];
    });
  }

  /**
   * The session is looked up on every use, not remembered from the connection, so an open socket
   * stops sending and receiving once its session can no longer be found.
   */
  private personOn(socket: Socket): Person | undefined {
    return this.sessions.find(sessionToken(socket.request))?.person;
  }
}

/** The portal's own address as this app reached it. */
function addressOf({ request }: Socket): string {
  // The closing slash is needed, because stored paths are joined without their own.
  return `http://${request.headers.host}/`;
}
