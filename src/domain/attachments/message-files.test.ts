/*
 * Checks how file names and sizes are shown to the reader, including unknown endings and unusable
 * sizes.
 */
import { fileBadge, getAttachmentSizeMB, messageFileIcon } from './message-files';

it.each([
  ['door.JPG', 'IMG', 'image'],
  ['plan.v2.pdf', 'PDF', 'v20-pdf'],
  ['hours.xlsx', 'XLS', 'document'],
  ['walk.m4v', 'M4V', 'videocam'],
  ['walk.mov', 'MOV', 'new-attachment'],
  ['readme', 'README', 'new-attachment'],
  [null, 'FILE', 'new-attachment'],
])('%s has the badge %s and the icon %s', (name, badge, icon) => {
  expect([fileBadge(name), messageFileIcon(name)]).toEqual([badge, icon]);
});

it('writes kilobytes as megabytes', () => {
  // The comma is dropped before parsing; 5 KB is about 0.005 MB, below the smallest figure shown.
  const sizes = ['1,536', 5, 'large', null];
  expect(sizes.map(getAttachmentSizeMB)).toEqual(['1.50 MB', '<0.01 MB', '', '']);
});
