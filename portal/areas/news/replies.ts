/*
 * Turns a stored post into the reply for one user. `postReply` does the main work: it shows the
 * time and the names, picks out the user's own read mark and reaction, and adds the poll through
 * `pollOf`. Nothing here changes the post, so handlers may build a reply before or after a change,
 * depending on which state it should show.
 */
import type { NewsAttachment, NewsPost } from '@app/domain/news/message-board';
import type { NewsPoll } from '@app/domain/news/poll';
import { dateTimeText, toZonedTime } from '../../dates';
import type { LoggedInContext } from '../../operations';
import { CATEGORIES, type StoredPost } from './posts';

/**
 * Also the answer for posts that exist but that this user may not see, so the two cases look
 * alike.
 */
export const GONE = 'This post is no longer on the board.';

/** A poll has the id of its post; its answers are numbered from there. */
export const answerId = (post: StoredPost, index: number): number => post.id * 10 + index;

/** Each load gives the pictures in a text new addresses, as portals do where a link expires. */
export function withFreshPictures(text: string, { address }: LoggedInContext): string {
  // One key serves all pictures in the text.
  const key = crypto.randomUUID();
  // `documents/storefront.png` becomes the full address with `?key=` behind it. The match takes in
  // an old address and its query, so a text that was saved with a key gets a new one in its place
  // instead of a second.
  return text.replace(
    /src="[^"]*documents\/([^"?]+)[^"]*"/g,
    (_, name) => `src="${address}documents/${name}?key=${key}"`,
  );
}

/** A post as this user sees it, with its time in the zone of their device. */
export function postReply(
  post: StoredPost,
  context: LoggedInContext,
  timeZone?: string | null,
): NewsPost {
  const { store, session, address } = context;
  const { login } = session.person;
  const file = (name: string): NewsAttachment => ({
    url: `${address}documents/${name}`,
    attachmentFile: name,
    isVideoFile: false,
    preview: null,
  });
  // Counts the people whose current reaction has this code.
  const given = (code: number) => Object.values(post.reactions).filter((one) => one === code);
  // Readers get the body and its pieces as one text. Codes other than 1 and 2 are left out of the
  // counts, though the user's own code is still returned.
  return {
    message: '',
    messageId: post.id,
    subject: post.subject,
    body: withFreshPictures([post.body, ...(post.pieces ?? [])].join('<br>'), context),
    sendDate: dateTimeText(toZonedTime(timeZone ?? undefined, post.sent), session.person),
    senderName: store.person(post.author)?.name,
    isTop: Number(!!post.isTop),
    read: post.readBy.has(login),
    isFeedback: post.author !== login,
    msgDspSectionTypeId: post.category,
    msgDspSectionTypeName: CATEGORIES.find(({ value }) => value === post.category)?.label,
    emergencyNotification: !!post.isEmergency,
    previewAttachment: post.picture ? file(post.picture) : null,
    attachments: post.files?.map(file) ?? null,
    reactionId: post.reactions[login] ?? null,
    reactionCountMap: { 1: given(1).length, 2: given(2).length },
    ...pollOf(post, context),
  };
}

/**
 * Votes are stored as indexes and leave here as ids: index 1 in post 906 becomes 9061. An eleventh
 * answer would get 9070, the id of the first answer of post 907.
 */
function pollOf(post: StoredPost, { store, session }: LoggedInContext): NewsPoll {
  if (!post.poll) return { pollExistence: false, pollAnswerId: null };
  const { question, answers, votes } = post.poll;
  const { people, positions } = store.company;
  // Starts from the company's people, so a vote under an unknown login is neither counted nor
  // listed, and the totals agree with the list of responses.
  const voters = people.filter(({ login }) => login in votes);
  const { login } = session.person;
  // Names are stored with the surname first: 'Lindt, Grace' is turned round to 'Grace Lindt' for
  // `associateName`.
  return {
    pollExistence: true,
    pollQuestionId: post.id,
    pollQuestionText: question,
    pollAnswerList: answers.map((label, index) => ({
      value: answerId(post, index),
      label,
      description: String(voters.filter((voter) => votes[voter.login] === index).length),
    })),
    pollAnswerId: login in votes ? answerId(post, votes[login]) : null,
    responseList: voters.map((voter) => ({
      pollAnswerId: answerId(post, votes[voter.login]),
      displayName: voter.name,
      associateName: voter.name.split(', ').reverse().join(' '),
      roleName: positions.find(({ id }) => id === voter.position)?.name,
    })),
  };
}
