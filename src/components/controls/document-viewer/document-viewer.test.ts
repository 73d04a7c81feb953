/*
 * Opens the viewer on a picture, taps share and examines the file that reaches a stubbed
 * navigator.share; fetch is stubbed too, so nothing is downloaded.
 */
import { TestBed } from '@angular/core/testing';
import { DocumentViewer } from './document-viewer';

const share = vi.fn(async (_data: { files: File[] }) => undefined);

beforeEach(() => {
  Object.assign(navigator, { share, canShare: () => true });
  vi.spyOn(globalThis, 'fetch').mockImplementation(async () => new Response('photo'));
});
afterEach(() => {
  for (const name of ['share', 'canShare']) Reflect.deleteProperty(navigator, name);
  vi.restoreAllMocks();
});

// The first two addresses yield no image name, so a generated one is expected; the third keeps its
// decoded name.
it.each([
  ['data:image/jpeg;base64,/9j/4AAQ/Z', /^\d+\.jpeg$/, 'image/jpeg'],
  ['https://portal.example/files/photo?id=7', /^\d+\.jpeg$/, 'image/jpeg'],
  ['https://portal.example/files/Cold%20room.PNG?size=1', /^Cold room\.PNG$/, 'image/png'],
])('shares the picture %s as a file that other apps know', async (url, name, type) => {
  const viewer = TestBed.createComponent(DocumentViewer);
  viewer.componentRef.setInput('file', { url, kind: 'picture' });
  await viewer.whenStable();
  viewer.nativeElement.querySelector('[aria-label="common.share"]').click();
  await vi.waitFor(() => expect(share).toHaveBeenCalled());
  // Emptying the recorded calls keeps the next case from being satisfied by this share.
  const [file] = share.mock.calls.splice(0)[0][0].files;
  expect(file.name).toMatch(name);
  expect(file.type).toBe(type);
});
