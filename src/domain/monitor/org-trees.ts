import { searchTest } from '@app/common/search';
import type {
  AttachmentOrgNode,
  MonitorAttachmentEntry,
  MonitorScoreData,
  ScoreOrgNode,
} from './monitored-task';
import { SEGMENTS, type StatusLook } from './status-segments';

/** A node of a tree that is drawn as a list. */
export interface TreeLine<Node> {
  node: Node;
  /** The node's path by position, since names can repeat. */
  key: string;
  depth: number;
  isExpanded: boolean;
}

export interface ScoreLine extends TreeLine<ScoreOrgNode> {
  isInstance: boolean;
}

export const AttachmentFilter = { ALL: '-1', WITH_FILE: '1', WITHOUT_FILE: '2' } as const;

/** The root and its children start expanded. */
const FIRST_COLLAPSED_DEPTH = 2;
const INSTANCE_DEPTH = 3;

/** The status codes of the score tree, which differ from all others. */
const SCORE_STATUSES: Partial<Record<number, StatusLook>> = {
  1: SEGMENTS.Completed,
  2: SEGMENTS.Overdue,
  4: SEGMENTS.Expired,
  5: SEGMENTS.Future,
};

/** Colors by `nodeStatusId`, whose codes differ from those of the score tree. */
const ATTACHMENT_COLORS: Partial<Record<number, string>> = {
  1: SEGMENTS.Completed.color,
  2: SEGMENTS.Open.color,
  6: SEGMENTS.Abandoned.color,
  7: SEGMENTS.Expired.color,
};

/** The visible nodes in order. `toggled` has the keys of nodes that the user has expanded or collapsed. */
export function treeLines<Node extends { children?: Node[] | null }>(
  root: Node,
  toggled: ReadonlySet<string>,
): TreeLine<Node>[] {
  const linesFrom = (node: Node, key: string, depth: number): TreeLine<Node>[] => {
    const isExpanded = depth < FIRST_COLLAPSED_DEPTH !== toggled.has(key);
    const children = (isExpanded && node.children) || [];
    return [
      { node, key, depth, isExpanded },
      ...children.flatMap((child, index) => linesFrom(child, `${key}-${index}`, depth + 1)),
    ];
  };
  return linesFrom(root, '', 0);
}

/** The lines of the score tree. A district has its instances directly below it; a store has only instances. */
export function scoreLines(
  { scoreOrgTree, scoreOrgTreeScope: scope }: MonitorScoreData,
  toggled: ReadonlySet<string>,
): ScoreLine[] {
  if (!scoreOrgTree) return [];
  const last = scope === 'DISTRICT' || scope === 'STORE' ? 1 : INSTANCE_DEPTH;
  const first = scope === 'STORE' ? 1 : 0;
  return treeLines(scoreOrgTree, toggled)
    .filter(({ depth }) => first <= depth && depth <= last)
    .map((line) => ({ ...line, isInstance: line.depth === last }));
}

export function scoreStatus({ nodeNewStatusId }: ScoreOrgNode): StatusLook {
  return SCORE_STATUSES[Number(nodeNewStatusId)] ?? SEGMENTS.Open;
}

export function attachmentStatusColor({ nodeStatusId }: MonitorAttachmentEntry): string {
  return ATTACHMENT_COLORS[Number(nodeStatusId)] ?? SEGMENTS.Future.color;
}

export function isNotStarted({ nodeStatusId }: MonitorAttachmentEntry): boolean {
  return String(nodeStatusId) === '0';
}

/** Whether the entry has a file. Tasks without files have an entry too. */
export function hasFile({ attachment }: MonitorAttachmentEntry): boolean {
  return !!attachment?.url;
}

export function filesIn({ attachments, children }: AttachmentOrgNode): number {
  const own = (attachments ?? []).filter(hasFile).length;
  return (children ?? []).reduce((sum, child) => sum + filesIn(child), own);
}

export function attachmentTest(filter: string, search: string) {
  const isFound = searchTest(search);
  return (entry: MonitorAttachmentEntry): boolean =>
    filter !== (hasFile(entry) ? AttachmentFilter.WITHOUT_FILE : AttachmentFilter.WITH_FILE) &&
    isFound(entry.orgName);
}

/** A copy with only the matching entries and updated counts. */
export function filterAttachmentTree(
  node: AttachmentOrgNode,
  passes: (entry: MonitorAttachmentEntry) => boolean,
): AttachmentOrgNode {
  const children = node.children?.map((child) => filterAttachmentTree(child, passes));
  const attachments = node.attachments?.filter(passes);
  const below = children?.reduce((sum, child) => sum + (child.attachmentCount ?? 0), 0);
  const own = node.attachments?.length ? attachments?.length : undefined;
  const attachmentCount = own ?? below ?? node.attachmentCount;
  return { ...node, children, attachments, attachmentCount };
}
