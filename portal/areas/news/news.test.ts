/*
 * Plays the news operations through the portal under different logins and checks what each person
 * gets back. The tests lean on the sample posts and on the positions of the sample people. An
 * empty `message` stands for success and any other text for a refusal.
 */
import { beforeEach, expect, it } from 'vitest';
import type { ManagedPost, ManageNewsListReply } from '@app/domain/news/manage-news';
import type { MessageBoardData } from '@app/domain/news/message-board';
import type { OperationName } from '@app/domain/portal/services';
import { Store } from '../../store';
import { askPortal } from '../../test-caller';

/**
 * Ids are 900 plus the place in the samples, so 906 is the seventh post and 908 the ninth.
 * Inserting a sample before them shifts both.
 */
const POLL = 906;
const COAT_DRIVE = 908;

let store: Store;
// Votes and decisions change the store, so each test starts with a new one.
beforeEach(() => (store = new Store()));

const ask = <Reply = ManagedPost>(
  login: string,
  name: OperationName<'/mobileMessageServer'>,
  request: object = {},
) => askPortal<Reply>(store, login, `/mobileMessageServer/${name}`, request);

it('publishes a post from its approval until it is retracted, and lets only managers decide, once', () => {
  const post = { messageId: COAT_DRIVE };
  const isOnBoard = () =>
    ask<MessageBoardData>('maya.ortiz', 'loadMessageBoard').newCmsMessageList?.some(
      ({ messageId }) => messageId === COAT_DRIVE,
    );
  // Sam wrote the post and so can find it, but is no manager.
  expect(ask('sam.okafor', 'approveMessage', post).message).not.toBe('');
  expect(isOnBoard()).toBe(false);
  expect(ask('grace.lindt', 'approveMessage', post).message).toBe('');
  expect(isOnBoard()).toBe(true);
  expect(ask('henry.doyle', 'denyMessage', post).message).toMatch(/approved/);
  // Maya is neither its author nor a manager, so the post cannot be found for her.
  expect(ask('maya.ortiz', 'retractMessage', post).message).not.toBe('');
  expect(ask('grace.lindt', 'retractMessage', post).message).toBe('');
  expect(isOnBoard()).toBe(false);
});

it('lists to those who are no managers only their own posts', () => {
  const query = ask<object>('sam.okafor', 'enterMessageBoard');
  const { newCmsMessageList } = ask<ManageNewsListReply>('sam.okafor', 'findAllMessageList', query);
  // Newest first: the coat drive, then the bicycles.
  expect(newCmsMessageList?.map(({ messageStatus }) => messageStatus)).toEqual([
    'Pending',
    'Denied',
  ]);
});

it('keeps the first vote of each person', () => {
  for (const answer of [9062, 9060])
    ask('maya.ortiz', 'answerPollQuestion', { paramLong1: POLL, paramLong2: answer });
  const post = ask('maya.ortiz', 'loadMessageFromMessageBoard', { paramLong1: POLL });
  expect(post.pollAnswerId).toBe(9062);
  // Two votes come with the sample; hers is the third, and the refused second try adds none.
  expect(post.responseList).toHaveLength(3);
});
