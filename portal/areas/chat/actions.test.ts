/*
 * Checks who may change a chat message, that a deleted text stays out of what is sent, and which
 * channels a login may read. The posts are built on one store that all cases share, and the
 * actions are called directly, without a request or a session.
 */
import { expect, it } from 'vitest';
import { type ChatMessage, ChatMessageType } from '@app/domain/chat/chat-message';
import { type Person, Store } from '../../store';
import { ACTIONS } from './actions';
import { findChannel } from './channels';
import { messageOf, newPost } from './messages';

const store = new Store();
const person = (login: string) => store.person(login) as Person;
const [maya, luis, grace] = ['maya.ortiz', 'luis.herrera', 'grace.lindt'].map(person);
const mayasPost = () => newPost(store, { channelId: 118, author: maya, content: 'secret' });
const { Deleted, Edited, Restored } = ChatMessageType;

it.each([
  ['a colleague edits', Edited, luis, undefined, false],
  ['a colleague deletes', Deleted, luis, undefined, false],
  ['a moderator deletes', Deleted, grace, undefined, true],
  ['the author undoes her delete', Restored, maya, maya.id, true],
  ["the author undoes a moderator's delete", Restored, maya, grace.id, false],
])('%s', (_case, type, who, deletedBy, isAllowed) => {
  // The message claims to come from an administrator and from Maya, so the refusals hold only if
  // an action judges by the person it is given.
  const claim = { content: 'x', isAdmin: true, associateId: maya.id } as ChatMessage;
  // An action returns a text when it refuses and undefined when it succeeds, hence the negation.
  expect(!ACTIONS[type]?.({ ...mayasPost(), deletedBy }, who, claim)).toBe(isAllowed);
});

it('sends nothing of a deleted text, not in a quote either', () => {
  const quoted = { ...mayasPost(), deletedBy: grace.id };
  const reply = newPost(store, { channelId: 118, author: luis, content: 'Oh', quoted });
  expect(JSON.stringify([quoted, reply].map((post) => messageOf(post, '/')))).not.toContain(
    'secret',
  );
});

// Channel 11802 is department 2 of store 118, and 118 is the store's own channel.
it.each([
  ['maya.ortiz', 11802, true],
  ['maya.ortiz', 11804, false],
  ['noor.haddad', 118, false],
  ['bare.user', 118, false],
  ['grace.lindt', 11801, true],
  ['grace.lindt', 121, false],
  ['henry.doyle', 12103, true],
])('%s may read channel %i: %s', (login, id, expected) =>
  expect(!!findChannel(store, person(login), id)).toBe(expected),
);
