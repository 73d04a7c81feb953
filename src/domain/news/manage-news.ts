import { plainText } from '@app/common/plain-text';
import { textOf } from '@app/common/records';
import { fieldRules, type Versions } from '@app/domain/portal/merge';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Choice } from '@app/domain/session/choice';
import type { Credential } from '@app/domain/session/credential';
import type { NewsPost } from './message-board';

/** The query for the list of managed news, which is sent back whole. */
export interface ManageNewsListData extends PortalReply {
  credential?: Credential;
  /** Display texts. */
  startDate?: string | null;
  endDate?: string | null;
  status?: Choice['value'] | null;
  /** The sort order. */
  mean?: Choice['value'] | null;
  statusItems?: Choice[] | null;
  dateRangeMeanItems?: Choice[] | null;
  /** The post to load. */
  messageId?: number;
}

export interface ManageNewsListReply extends PortalReply {
  newCmsMessageList?: ManagedPost[] | null;
  newCmsMessageTopList?: ManagedPost[] | null;
  /** The query for the next request. */
  mobileCombineMessageList?: ManageNewsListData | null;
}

/** A post as those who approve it see it. */
export interface ManagedPost extends NewsPost {
  messageStatus?: string | null;
  /** The end of the posting period: the first field is for the list, the second for the post's own page. */
  startPostDate?: string;
  startEndPostDateStr?: string;
  stylePattern?: string;
  messageLayout?: number;
  messageLayoutItems?: Choice[] | null;
  /** The action and the supporting information; `body` is then the purpose. */
  body1?: string | null;
  body2?: string | null;
  btnApproveAction?: boolean;
  btnRetract?: boolean;
  btnStatus?: boolean;
  eemPostSocialnet?: boolean;
  /** Whether the post can be edited, in spite of the name. */
  btnApprove?: boolean;
  mobileMessageRecipientList?: NewsRecipientRow[] | null;
}

export interface NewsRecipientRow {
  selectedOrgsStr?: string;
  selectedOrgLevel?: string;
  selectedOrgTypesStr?: string;
  selectedPositionsStr?: string;
  orgClustersStr?: string;
  qualificationStr?: string;
}

const TEXTS = ['subject', 'body', 'body1', 'body2'] as const;
const ADDRESSES = /\s(src|href)=("[^"]*"|'[^']*')/gi;

/** What a decision is about. Pictures, links and files can have another address each time. */
export function readableContent({ attachments, ...post }: ManagedPost) {
  const files = attachments?.map(({ attachmentFile }) => attachmentFile).sort();
  return [...TEXTS.map((name) => withoutAddresses(post[name])), files];
}

function withoutAddresses(text: string | null | undefined): string {
  return textOf(text).replace(ADDRESSES, '');
}

const FIELDS = fieldRules<ManagedPost>([
  { label: 'common.subject', fields: ['subject'], words: ({ subject }) => subject ?? '' },
  { label: 'common.body', fields: ['body'], words: ({ body }) => plainText(body) },
  {
    label: 'supervisor.messageDetail.Action',
    fields: ['body1'],
    words: ({ body1 }) => plainText(body1),
  },
  {
    label: 'supervisor.messageDetail.SupportingInformation',
    fields: ['body2'],
    words: ({ body2 }) => plainText(body2),
  },
]);

export const POST_RULES: typeof FIELDS = {
  ...FIELDS,
  merge(versions, decide) {
    const { opened, present } = versions;
    const merged = FIELDS.merge({ ...versions, present: withKnownTexts(versions) }, decide);
    // The old addresses of an unchanged text may not lead anywhere any more.
    const unchanged = TEXTS.filter((name) => merged[name] === opened[name]);
    return { ...merged, ...Object.fromEntries(unchanged.map((name) => [name, present[name]])) };
  },
};

/**
 * The present post with each text as the user's versions have it, if only addresses differ. Without this, the portal's
 * new addresses would count as somebody else's change. The user's own change of a link still counts.
 */
function withKnownTexts({ opened, mine, sent, present }: Versions<ManagedPost>): ManagedPost {
  const known = TEXTS.map((name) => {
    const now = withoutAddresses(present[name]);
    const same = [opened, mine, sent].find((post) => post && withoutAddresses(post[name]) === now);
    return [name, (same ?? present)[name]];
  });
  return { ...present, ...Object.fromEntries(known) };
}

export type PostAction = 'deny' | 'retract' | 'postToSocialNet' | 'edit' | 'approve';

/** The actions that the portal allows for a post, in the order of their buttons. */
export function postActions(post: ManagedPost): PostAction[] {
  const offers: [PostAction, boolean | undefined][] = [
    ['deny', post.btnApproveAction],
    ['retract', post.btnRetract],
    ['postToSocialNet', post.btnStatus && post.eemPostSocialnet],
    ['edit', post.btnApprove],
    ['approve', post.btnApproveAction],
  ];
  return offers.filter(([, isOffered]) => isOffered).map(([action]) => action);
}

const STATUS_COLORS = new Map([
  ['Pending', 'var(--orange)'],
  ['Approved', 'var(--green)'],
  ['Denied', 'var(--red)'],
]);

export function postStatusColor({ messageStatus }: ManagedPost): string {
  return STATUS_COLORS.get(messageStatus || 'Pending') ?? 'var(--grey)';
}
