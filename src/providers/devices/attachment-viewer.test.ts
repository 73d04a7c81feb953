/*
 * Checks where a viewer shows an address by replacing the things it opens with fakes that append a
 * word or a labelled address to one shared list. A test calls `start` first, which empties that
 * list, installs the fakes, writes the portal's settings and only then creates the viewer. It then
 * calls `show` and compares the list with what should have opened, so an extra opening fails as
 * well as a wrong one. The hook after each test undoes the changes to objects that outlive the
 * test bed.
 */
import { TestBed } from '@angular/core/testing';
import { Modals } from '@app/providers/ui/modals';
import { appState } from '@app/common/app-state';
import { platform } from '@app/device/platform';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { SessionEnd } from '@app/providers/session/session-end';
import { UiTool } from '@app/providers/ui/ui-tool';
import { AttachmentViewer } from './attachment-viewer';
import { DOCUMENT_SCREEN } from './document-screen';

/**
 * Has no extension, so that each case can append the one that decides the kind of file.
 */
const FILE = 'https://files.example/a';
const VIEWERS = {
  ONLINE_VIEWER_URL: 'https://viewer.example',
  PDF_VIEWER_URL: 'https://pdf.example/pdf/viewer.jsp',
};

/** What has opened, with where: on the app's own screen, in the app's browser, outside, or after a question. */
let opened: string[];
let viewer: AttachmentViewer;
/** What was opened stays open until this resolves. */
let closed: Promise<void> | undefined;

function start(settings: Record<string, string> = {}): void {
  opened = [];
  // With `closed` undefined, the dismissal resolves at once and `show` ends as soon as the screen
  // is presented. The viewer sets a width and height on the overlay, so the fake needs a real
  // style object.
  const overlay = (name: string) => ({
    present: async () => void opened.push(name),
    onDidDismiss: async () => closed,
    style: document.body.style,
  });
  const open = (url: string, target: string) => {
    opened.push(`${target === '_blank' ? 'in the app' : 'outside'}: ${url}`);
    return { close: () => opened.push('closed') };
  };
  Object.assign(window, { cordova: { InAppBrowser: { open } } });
  Object.assign(platform, { isNative: true });
  TestBed.configureTestingModule({
    providers: [
      {
        provide: UiTool,
        useValue: {
          menu: async () => opened.push('question'),
          showError: () => opened.push('error'),
        },
      },
      { provide: Modals, useValue: { create: async () => overlay('screen') } },
      { provide: DOCUMENT_SCREEN, useValue: async () => Object },
    ],
  });
  const appData = TestBed.inject(AppDataService);
  // The settings of a case come last and so win over these two. The space before `help.` is
  // deliberate input too, as the viewer trims each word of the list.
  const all = { OWN_HOST_MARKERS: 'kerova', SYSTEM_BROWSER_HOSTS: 'shop., help.', ...settings };
  for (const [key, value] of Object.entries(all)) appData.set(key, value);
  viewer = TestBed.inject(AttachmentViewer);
}

afterEach(() => {
  closed = undefined;
  Object.assign(platform, { isNative: false });
  Reflect.deleteProperty(window, 'cordova');
  appState.SingletonConfigMap.clear();
});

/**
 * Cases append the extension after encoding, which gives the same result because a dot is not
 * escaped.
 */
const encoded = encodeURIComponent(FILE);

// Each row holds an address, the settings and the single expected entry. `shop.kerova.com`
// contains the marker `kerova` but also `shop.`, which sends it outside, while
// `news.example/kerova` has the marker in its path, where it does not count.
it.each([
  [`${FILE}.JPG?size=1`, {}, 'screen'],
  [`${FILE}.mp4`, { MOBILE_REPORT_VIEW_OPTION: '2' }, 'screen'],
  [`${FILE}.pdf?x=1`, {}, 'question'],
  [`${FILE}.docx`, { MOBILE_REPORT_VIEW_OPTION: '1' }, 'screen'],
  [`${FILE}.pdf`, { MOBILE_REPORT_VIEW_OPTION: '2' }, `outside: ${FILE}.pdf`],
  // The app cannot show spreadsheets, and the portal names no page that can.
  [`${FILE}.xlsx`, { MOBILE_REPORT_VIEW_OPTION: '1' }, `outside: ${FILE}.xlsx`],
  [
    `${FILE}.xlsx`,
    { MOBILE_REPORT_VIEW_OPTION: '1', ...VIEWERS },
    `in the app: https://viewer.example/viewerng/viewer?embedded=true&url=${encoded}.xlsx`,
  ],
  [
    `${FILE}.pdf`,
    { MOBILE_REPORT_VIEW_OPTION: '1', ...VIEWERS },
    `in the app: https://pdf.example/pdf/viewer.jsp?url=${encoded}.pdf`,
  ],
  // The address is already one of the viewer's own pages.
  [
    'https://viewer.example/a.pdf',
    { MOBILE_REPORT_VIEW_OPTION: '1', ...VIEWERS },
    'outside: https://viewer.example/a.pdf',
  ],
  ['https://web.KEROVA.com/page', {}, 'in the app: https://web.KEROVA.com/page'],
  ['https://shop.kerova.com/page', {}, 'outside: https://shop.kerova.com/page'],
  ['https://news.example/kerova', {}, 'outside: https://news.example/kerova'],
  ['plans/opening', {}, 'error'],
])('opens %s with %j on: %s', async (url, settings, place) => {
  start(settings);
  await viewer.show(url);
  expect(opened).toEqual([place]);
});

it('opens once for two quick taps, and again later', async () => {
  start();
  // The second call starts while the first is still opening, so it returns without adding an
  // entry.
  await Promise.all([viewer.show(`${FILE}.jpg`), viewer.show(`${FILE}.jpg`)]);
  expect(opened).toEqual(['screen']);
  await viewer.show(`${FILE}.jpg`);
  expect(opened).toHaveLength(2);
});

it('tells when the document is closed, and can open another one meanwhile', async () => {
  start();
  // The promise's executor runs at once, so `close` is already the real resolver when the next
  // line is reached.
  let close = (): void => undefined;
  closed = new Promise((resolve) => (close = resolve));
  const isClosed = vi.fn();
  const showing = viewer.show(`${FILE}.jpg`).then(isClosed);
  await vi.waitFor(() => expect(opened).toHaveLength(1));
  // Not awaited, since this call also stays pending until `closed` resolves. It can open because
  // the viewer lifts its lock once the first screen is presented, not when it is dismissed.
  void viewer.show(`${FILE}.mp4`);
  await vi.waitFor(() => expect(opened).toHaveLength(2));
  expect(isClosed).not.toHaveBeenCalled();
  close();
  await showing;
});

it('closes the page over the app when a shared device logs its user out, and no other', async () => {
  start();
  // Resolves without waiting for the page to be closed, unlike a screen of the app, so the page is
  // still open below.
  await viewer.show('https://web.kerova.com/report');
  const session = TestBed.inject(SessionEnd);
  session.announce();
  expect(opened).not.toContain('closed');
  // Runs what was registered to happen before a time-out, which includes closing the remembered
  // window; the announcement above leaves that window open.
  await session.keepUnsaved();
  expect(opened.at(-1)).toBe('closed');
});
