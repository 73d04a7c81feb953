/*
 * Serves the news board to its readers: it lists posts, opens them, and records votes and
 * reactions. Each handler reaches the posts through `published`, so a post that is pending, denied
 * or retracted behaves as if it did not exist. What users do is written straight into the stored
 * post, in `readBy`, `votes` and `reactions`, under their login. `postReply` then turns the post
 * into what this one user sees.
 */
import type { MessageBoardData, NewsPost } from '@app/domain/news/message-board';
import { NO_REACTION, REACTIONS } from '@app/domain/news/reactions';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Credential } from '@app/domain/session/credential';
import { DAY_MS } from '../../dates';
import { DONE, type LoggedInContext, refuse } from '../../operations';
import type { Store } from '../../store';
import { permissionsOf } from '../session/permissions';
import { CATEGORIES, newsPosts, type StoredPost } from './posts';
import { answerId, GONE, postReply } from './replies';

function published(store: Store): StoredPost[] {
  return store.records(newsPosts).filter(({ status }) => status === 'Approved');
}

/**
 * `Number` lets an id arrive as text or as a number. A missing id becomes NaN, which equals
 * nothing, so the result is undefined.
 */
function findPublished(store: Store, id: unknown): StoredPost | undefined {
  return published(store).find((post) => post.id === Number(id));
}

export function loadMessageBoard(
  { paramString2: timeZone }: Credential,
  context: LoggedInContext,
): MessageBoardData {
  const posts = published(context.store).map((post) => postReply(post, context, timeZone));
  return {
    message: '',
    newCmsMessageTopList: posts.filter(({ isTop }) => isTop),
    newCmsMessageList: posts,
    categorys: [{ value: -1, label: 'All' }, ...CATEGORIES],
  };
}

export function loadMessageFromMessageBoard({ paramLong1 }: Credential, context: LoggedInContext) {
  const post = findPublished(context.store, paramLong1);
  if (!post) return refuse(GONE);
  // The reply is built before the post is marked as read, so `read` still tells whether the user
  // had opened it earlier.
  const reply = postReply(post, context);
  post.readBy.add(context.session.person.login);
  return reply;
}

/** An emergency is shown to users who log in within a day, until they have read it. */
export function loadTargetMessage(_credential: Credential, context: LoggedInContext) {
  // The day counts from `sent`, which an approval does not change. The walk-in post, three hours
  // old, becomes due once it is approved, while the recall post, 27 hours old, is too old from the
  // start.
  const due = published(context.store).filter(
    ({ isEmergency, sent, readBy }) =>
      isEmergency &&
      sent.getTime() > Date.now() - DAY_MS &&
      !readBy.has(context.session.person.login),
  );
  if (!due.length) return DONE;
  // Posts are stored oldest first, so the oldest due one is shown in full; the others are named by
  // id only. Nothing is marked as read here.
  return { ...postReply(due[0], context), targetMessageIdList: due.map(({ id }) => id) };
}

export function readMessage({ msgId }: { msgId: string }, { store, session }: LoggedInContext) {
  // An unknown id is passed over silently, and reading twice changes nothing because `readBy` is a
  // set.
  findPublished(store, msgId)?.readBy.add(session.person.login);
  return DONE;
}

export function answerPollQuestion(
  { paramLong1, paramLong2 }: Credential,
  { store, session }: LoggedInContext,
): PortalReply {
  const post = findPublished(store, paramLong1);
  if (!post?.poll) return refuse('This poll is closed.');
  const { answers, votes } = post.poll;
  // Turns the answer's id back into its index: for post 906 the ids are 9060, 9061 and 9062, so
  // 9062 gives 2. The index is what `votes` holds.
  const answer = answers.findIndex((_, index) => answerId(post, index) === Number(paramLong2));
  if (answer < 0) return refuse('The poll has no such answer.');
  // Tests for the key and not for the value, because a vote for the first answer is stored as 0.
  if (session.person.login in votes) return refuse('You have voted already.');
  votes[session.person.login] = answer;
  return { message: 'Thank you for your vote.' };
}

export function changeReactionType({ messageId, reactionId }: NewsPost, context: LoggedInContext) {
  const { person } = context.session;
  const post = findPublished(context.store, messageId);
  if (!post) return refuse(GONE);
  if (!permissionsOf(person).includes('REACT_TO_NEWS_POST'))
    return refuse('You may not react to posts.');
  // The comparison is strict, so a code sent as text matches nothing. A new code must not be 0, or
  // the check below would refuse it.
  const code = [NO_REACTION, ...REACTIONS.map(({ code }) => code)].find(
    (one) => one === reactionId,
  );
  if (!code) return refuse('There is no such reaction.');
  post.reactions[person.login] = code;
  return postReply(post, context);
}
