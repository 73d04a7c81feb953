/*
 * Checks how trees of organizations become flat lists and filtered copies. For scores, the scope
 * decides which depths are shown and which depth holds the instances. For attachments, the counts
 * are built from the leaves up after filtering.
 */
import type { ScoreOrgNode } from './monitored-task';
import {
  AttachmentFilter,
  attachmentTest,
  filesIn,
  filterAttachmentTree,
  scoreLines,
} from './org-trees';

const node = (name: string, ...children: ScoreOrgNode[]): ScoreOrgNode => ({ name, children });
const tree = node('root', node('region', node('twin', node('one')), node('twin', node('two'))));

// An asterisk marks an instance. The twins share a name, so the path '-0-1' opens only the second.
// Collapsing '-0' hides its children even if one of them is toggled.
it.each<[string | undefined, string[], string]>([
  ['STORE', [], 'region*'],
  ['DISTRICT', [], 'root region*'],
  [undefined, [], 'root region twin twin'],
  ['REGION', ['-0-1'], 'root region twin twin two*'],
  ['REGION', ['-0', '-0-1'], 'root region'],
])('lists the scores of the scope %j with %j toggled', (scoreOrgTreeScope, toggled, expected) => {
  const lines = scoreLines({ scoreOrgTree: tree, scoreOrgTreeScope }, new Set(toggled));
  expect(lines.map(({ node, isInstance }) => node.name + (isInstance ? '*' : '')).join(' ')).toBe(
    expected,
  );
});

// The counts are for the root, Oak and Maple. An empty url is no file, and neither is a missing
// attachment. The root has no entries of its own, so it sums its children. A node whose entries
// are all filtered out counts 0.
it.each([
  [AttachmentFilter.ALL, '', [4, 2, 2], 2],
  [AttachmentFilter.WITH_FILE, '', [2, 1, 1], 2],
  [AttachmentFilter.WITHOUT_FILE, 'OAK', [1, 1, 0], 0],
  [AttachmentFilter.ALL, 'elm', [0, 0, 0], 0],
])('counts entries and files of filter %j and search %j', (filter, search, counts, files) => {
  const file = { url: 'a.jpg' };
  const children = [
    {
      name: 'Oak',
      attachments: [
        { orgName: 'Oak', attachment: file },
        { orgName: 'Oak', attachment: { url: '' } },
      ],
    },
    { name: 'Maple', attachments: [{ orgName: 'Maple', attachment: file }, {}] },
  ];
  const root = filterAttachmentTree({ name: 'root', children }, attachmentTest(filter, search));
  expect([root, ...(root.children ?? [])].map(({ attachmentCount }) => attachmentCount)).toEqual(
    counts,
  );
  expect(filesIn(root)).toBe(files);
});
