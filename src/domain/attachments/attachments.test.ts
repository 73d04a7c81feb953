/*
 * Pins how attachments are told apart and named, and how a type is read from a file name. The
 * helpers get plain values; only the clock and the random number are replaced, within the one test
 * that needs them.
 */
import { identityKeys, numberedName, roomLeft, uniqueName } from './attachment';
import {
  allowedExtensions,
  extensionOf,
  fileIcon,
  fileKind,
  fileNameOf,
  fileSize,
} from './file-kinds';

// The query is cut off before the extension is read, and a dot counts only after the last slash,
// so "portal.pdf/page" has none.
it.each([
  ['photo.JPG?size=1', 'picture'],
  ['https://portal/files/1.bmp', 'picture'],
  ['clip.MP4', 'video'],
  ['call.mp3', 'audio'],
  ['report.pdf?name=a.png', 'pdf'],
  ['list.docx', 'word'],
  ['list.doc', 'office'],
  ['sheet.XLSX', 'office'],
  ['https://portal/pdf', undefined],
  ['https://portal.pdf/page', undefined],
  ['notes.txt', undefined],
  ['', undefined],
  [null, undefined],
  [7 as unknown as string, undefined],
])('takes %s for: %s', (name, kind) => {
  expect(fileKind(name)).toBe(kind);
});

it.each([
  ['report.PDF', 'PDF'],
  ['a.b.docx', 'docx'],
  ['README', ''],
])('finds the extension of %s', (name, extension) => {
  expect(extensionOf(name)).toBe(extension);
});

it.each([
  ['plan.pdf', 'document-outline'],
  ['list.XLSX', 'document-text-outline'],
  ['all.Zip', 'archive-outline'],
  ['notes.txt', 'document-outline'],
  ['README', 'document-outline'],
])('shows %s as %s', (name, icon) => expect(fileIcon(name)).toBe(icon));

// Four base64 characters hold three bytes: 2048 become 1536 bytes, or 1.50 KB. Megabytes begin
// above 1024 KB.
it.each([
  [2048, '1.50 KB'],
  [2 ** 20, '768.00 KB'],
  [2 ** 21, '1.50 MB'],
])('gives the size of %i characters as %s', (length, size) =>
  expect(fileSize('x'.repeat(length))).toBe(size),
);

it('reads a portal’s list of extensions with its blanks', () => {
  expect(allowedExtensions(' pdf, DOCX ,,jpg')).toEqual(['pdf', 'docx', 'jpg']);
});

it('names a file by its address', () => {
  expect(fileNameOf('https://portal/files/plan%20b.pdf?v=2')).toBe('plan b.pdf');
  // A lone "%" makes decodeURIComponent throw, and the name then stays undecoded.
  expect(fileNameOf('https://portal/files/100%.pdf')).toBe('100%.pdf');
});

// The removed one takes no place, so 3 leaves 1; a limit of 1, already exceeded, gives 0 and not
// -1.
it.each([
  ['3', 1],
  ['2', 0],
  ['1', 0],
  ['', Infinity],
  ['0', Infinity],
  ['many', Infinity],
  [undefined, Infinity],
])('with the limit %s a list of two and a removed one takes %s more', (limit, room) => {
  expect(roomLeft([{}, { delete: true }, {}], limit)).toBe(room);
});

it('never gives two attachments one name', () => {
  // With the clock fixed only the random part differs: 0.5 gives the taken ending 500, so a second
  // draw of 0.25 gives 250.
  vi.useFakeTimers({ toFake: ['Date'], now: 1_700_000_000_000 });
  vi.spyOn(Math, 'random').mockReturnValueOnce(0.5).mockReturnValueOnce(0.25);
  expect(uniqueName(['1700000000000500.PDF'], 'PDF')).toBe('1700000000000250.PDF');
  vi.useRealTimers();
  vi.restoreAllMocks();
});

it.each([
  ['Manual.pdf', 'Manual (3).pdf'],
  ['Plan', 'Plan (2)'],
  ['New.v2.pdf', 'New.v2.pdf'],
])('names a chosen file %s: %s', (name, given) => {
  expect(numberedName(name, ['Manual.pdf', 'Manual (2).pdf', 'Plan'])).toBe(given);
});

it('knows an attachment again, and no other one of the same id or name', () => {
  const file = { attachmentFile: 'report.pdf' };
  const added = { ...file, localCacheKey: 'a' };
  const uploaded = { ...added, url: 'https://portal/1.pdf' };
  const saved = { ...file, id: 7, url: 'https://portal/1.pdf' };
  const shared = (one: object, other: object) =>
    identityKeys(one).some((key) => identityKeys(other).includes(key));
  // The uploaded state links the other two, by local key and by address; the added and the saved
  // one share no key directly.
  expect([shared(added, uploaded), shared(uploaded, saved)]).toEqual([true, true]);
  // The bare file name is a key only where there is no other, so two files called report.pdf stay
  // apart.
  expect(shared(added, { ...file, localCacheKey: 'b' })).toBe(false);
  expect(shared(saved, { id: 7, url: 'https://portal/2.pdf', attachmentFile: 'x.pdf' })).toBe(
    false,
  );
  expect(identityKeys({})).toEqual([]);
});
