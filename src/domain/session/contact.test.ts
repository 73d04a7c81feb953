import { textFault } from './contact';
import { allowedExtensions, asJpeg, extensionOf, isImage, newFileName } from './contact-attachment';

it.each([
  [undefined, 'missing'],
  ['  ', 'missing'],
  ['-1', 'missing'],
  ['x'.repeat(255), undefined],
  ['x'.repeat(256), 'tooLong'],
])('finds the fault of a text', (text, fault) => expect(textFault(text)).toBe(fault));

it.each([
  ['pdf, DOCX ,jpg', ['pdf', 'docx', 'jpg']],
  ['', []],
])('reads the allowed file types "%s"', (list, extensions) =>
  expect(allowedExtensions(list)).toEqual(extensions),
);

it.each([
  ['till.roll.PDF', 'PDF', false],
  ['shelf.JPeG', 'JPeG', true],
  ['shelf.jpg.txt', 'txt', false],
])('knows what %s is', (name, extension, image) =>
  expect([extensionOf(name), isImage(name)]).toEqual([extension, image]),
);

it('sends every content as a JPEG', () =>
  expect(asJpeg('data:application/pdf;base64,JVBE')).toBe('data:image/jpeg;base64,JVBE'));

it('never gives two attachments one name', () => {
  vi.useFakeTimers({ toFake: ['Date'], now: 1_700_000_000_000 });
  vi.spyOn(Math, 'random').mockReturnValueOnce(0.5).mockReturnValueOnce(0.25);
  const other = { fileName: '1700000000000500.pdf', sourceName: '', base64Image: '' };
  expect(newFileName('pdf', [{ ...other, isUnreadable: false }])).toBe('1700000000000250.pdf');
  vi.useRealTimers();
  vi.restoreAllMocks();
});
