/*
 * Lets managers and authors list, edit and decide on posts. `enterMessageBoard` gives the default
 * query that `findAllMessageList` takes back, and single posts are found through `findManaged`,
 * which keeps to the posts this user may manage. `managedReply` works out which buttons a post
 * offers, and `change` consults those same flags before it alters the stored post. A rule about
 * who may do what when therefore belongs in `managedReply`, where it steers both the screen and
 * the operation.
 */
import type {
  ManagedPost,
  ManageNewsListData,
  NewsRecipientRow,
} from '@app/domain/news/manage-news';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Credential } from '@app/domain/session/credential';
import { dateText, DAY_MS, readDateText, WRONG_ORDER } from '../../dates';
import { DONE, type LoggedInContext, refuse } from '../../operations';
import { type Person, STORE_MANAGER } from '../../store';
import { newsPosts, STATUSES, type StoredPost } from './posts';
import { GONE, postReply, withFreshPictures } from './replies';

/**
 * Any number without a place in `STATUSES` would do: -1 looks up index -2, finds undefined, and so
 * filters nothing.
 */
const EVERY_STATUS = -1;

/**
 * Clients send the position in this list plus one, so reordering it changes what their number
 * means. The first entry is also the fallback. Ids rise with the time of sending, which is why
 * they can stand for age.
 */
const ORDERS: [string, (one: StoredPost, other: StoredPost) => number][] = [
  ['Newest first', (one, other) => other.id - one.id],
  ['Oldest first', (one, other) => one.id - other.id],
  ['Subject', (one, other) => one.subject.localeCompare(other.subject)],
];

const LAYOUTS = [
  { value: 1, label: 'Text' },
  { value: 2, label: 'Purpose and action' },
];

const RECIPIENTS: NewsRecipientRow[] = [
  {
    selectedOrgsStr: 'Maple Street, Dunvale, Oak Avenue',
    selectedOrgLevel: 'Store',
    selectedOrgTypesStr: 'Supermarket',
    selectedPositionsStr: 'Associate, Department lead, Store manager',
    orgClustersStr: 'Lakeside',
    qualificationStr: 'All',
  },
  {
    selectedOrgsStr: 'Lakeside District',
    selectedOrgLevel: 'District',
    selectedOrgTypesStr: 'Office',
    selectedPositionsStr: 'District manager',
    orgClustersStr: 'North',
    qualificationStr: 'All',
  },
];

type Flag = 'btnApproveAction' | 'btnRetract' | 'btnStatus' | 'btnApprove';

/**
 * Positions are compared by rank, so those above a store manager count as managers too.
 */
const isManager = ({ position }: Person) => position >= STORE_MANAGER;
/**
 * Numbers from 1, so 'Pending' is 1 and 'Approved' is 2; `findAllMessageList` subtracts the 1
 * again.
 */
const numbered = (labels: readonly string[]) =>
  labels.map((label, index) => ({ value: index + 1, label }));

/** Managers see every post, the others what they wrote themselves. */
function managedPosts({ store, session: { person } }: LoggedInContext): StoredPost[] {
  // `filter` makes a new array, so callers may sort the result without disturbing the stored
  // order.
  return store
    .records(newsPosts)
    .filter(({ author }) => isManager(person) || author === person.login);
}

function findManaged(id: unknown, context: LoggedInContext): StoredPost | undefined {
  return managedPosts(context).find((post) => post.id === Number(id));
}

/**
 * Extends the reader's reply, and the order of the keys matters: `body` must come after the
 * spread, because `postReply` joins the body and its pieces into one text, while an editor needs
 * them apart.
 */
function managedReply(
  post: StoredPost,
  context: LoggedInContext,
  credential?: Credential,
): ManagedPost {
  const { person } = context.session;
  // Deciding takes a manager, but `btnApprove` needs only a pending post. The author of the coat
  // drive can thus edit it without being able to approve it.
  const isPending = post.status === 'Pending';
  const isApproved = post.status === 'Approved';
  return {
    ...postReply(post, context, credential?.paramString2),
    body: withFreshPictures(post.body, context),
    body1: post.pieces?.[0],
    body2: post.pieces?.[1],
    messageStatus: post.status,
    startPostDate: dateText(post.until, person),
    startEndPostDateStr: dateText(post.until, person),
    stylePattern: post.isEmergency ? 'Emergency' : 'Standard',
    messageLayout: post.pieces ? 2 : 1,
    messageLayoutItems: LAYOUTS,
    btnApproveAction: isPending && isManager(person),
    btnApprove: isPending,
    btnRetract: isApproved,
    btnStatus: isApproved && !post.isOnSocialNet,
    eemPostSocialnet: isManager(person),
  };
}

export function enterMessageBoard(
  _credential: Credential,
  { store, session }: LoggedInContext,
): ManageNewsListData {
  // No status is set, so a list asked for with this query as it stands shows every status, newest
  // first.
  return {
    message: '',
    startDate: dateText(store.day(-14), session.person),
    endDate: dateText(store.day(7), session.person),
    mean: 1,
    statusItems: [{ value: EVERY_STATUS, label: 'All' }, ...numbered(STATUSES)],
    dateRangeMeanItems: numbered(ORDERS.map(([label]) => label)),
  };
}

export function findAllMessageList(
  { credential, ...query }: ManageNewsListData,
  context: LoggedInContext,
) {
  const [start, end] = [query.startDate, query.endDate].map((day) =>
    readDateText(day ?? '', context.session.person).getTime(),
  );
  // Written as a negation so that a date that comes out as NaN is refused too; `start > end` would
  // let it pass.
  if (!(start <= end)) return refuse(WRONG_ORDER);
  // Status 2 reads index 1, 'Approved'. A missing or unknown number gives undefined, which the
  // filter below takes as no restriction.
  const status = STATUSES[Number(query.status) - 1] as string | undefined;
  const [, order] = ORDERS[Number(query.mean) - 1] ?? ORDERS[0];
  // A day is added to the end so that posts sent during the last day are included; with equal
  // dates the window is still one day wide.
  const posts = managedPosts(context)
    .filter(({ sent }) => sent.getTime() >= start && sent.getTime() < end + DAY_MS)
    .filter((post) => !status || post.status === status)
    .sort(order)
    .map((post) => managedReply(post, context, credential));
  // The query is echoed without the credential, which was split off in the parameters.
  return {
    message: '',
    newCmsMessageList: posts,
    newCmsMessageTopList: posts.filter(({ isTop }) => isTop),
    mobileCombineMessageList: query,
  };
}

export function loadMessageForMessageBoard(
  { credential, messageId }: ManageNewsListData,
  context: LoggedInContext,
) {
  const post = findManaged(messageId, context);
  return post ? managedReply(post, context, credential) : refuse(GONE);
}

/**
 * The recipients are the same for each post; the id only decides whether this user gets them.
 */
export function loadRecipients({ messageId }: ManagedPost, context: LoggedInContext) {
  const post = findManaged(messageId, context);
  if (!post) return refuse(GONE);
  return { ...managedReply(post, context), mobileMessageRecipientList: RECIPIENTS };
}

/** Makes a change only while the post still offers it to this user: another manager may have been quicker. */
function change(flag: Flag, changes: Partial<StoredPost>) {
  return ({ messageId }: ManagedPost, context: LoggedInContext): PortalReply => {
    const post = findManaged(messageId, context);
    if (!post) return refuse(GONE);
    // The flags are worked out anew from the stored post, never taken from those the client sends
    // along.
    const offered = managedReply(post, context);
    // `btnStatus` says nothing about the user, so the manager's right is checked beside it.
    // Without that, authors could send their own approved posts to the social network.
    if (!offered[flag] || (flag === 'btnStatus' && !offered.eemPostSocialnet))
      return refuse(`You cannot do this with a post that is ${post.status.toLowerCase()}.`);
    Object.assign(post, changes);
    return DONE;
  };
}

/**
 * Approving and denying share one flag that needs a pending post, so the first decision closes
 * both. A denied or retracted post offers none of the flags, so neither state can be left again.
 */
export const approveMessage = change('btnApproveAction', { status: 'Approved' });
export const denyMessage = change('btnApproveAction', { status: 'Denied' });
export const retractMessage = change('btnRetract', { status: 'Retracted' });
export const postMessage = change('btnStatus', { isOnSocialNet: true });

export function saveMessageForEdit(edited: ManagedPost, context: LoggedInContext) {
  const { messageId, subject, body, body1, body2 } = edited;
  if (!subject?.trim()) return refuse('A post needs a subject.');
  // The stored post decides about the pieces, not the request, so an edit cannot switch the
  // layout.
  const hasPieces = !!findManaged(messageId, context)?.pieces;
  const pieces: StoredPost['pieces'] = hasPieces ? [body1 ?? '', body2 ?? ''] : undefined;
  const saved = change('btnApprove', { subject, body, pieces })(edited, context);
  // A message means that the change was refused. Otherwise the post is loaded again, so the client
  // sees it as stored.
  return saved.message ? saved : loadMessageForMessageBoard(edited, context);
}
