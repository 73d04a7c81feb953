import { TestBed } from '@angular/core/testing';
import { chosenFile } from '@app/device/choose-files';
import { Photos } from '@app/providers/devices/photos';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { AttachmentDrafts } from './attachment-drafts';

const PNG = 'data:image/png;base64,AAAA';
/** Photos get a name of their own. */
const fileName = expect.stringMatching(/^\d+\.jpeg$/) as string;
/**
 * The same payload as PNG under another media type, which is what the drafts hold once a photo has
 * been filled in.
 */
const SENT = 'data:image/jpeg;base64,AAAA';

function setUp(level: number, content: Promise<string>) {
  const photo = chosenFile('door.png', content);
  const uiTool = { warn: vi.fn(), toast: vi.fn() };
  TestBed.configureTestingModule({
    providers: [
      { provide: Photos, useValue: { take: async () => photo, choose: async () => [photo] } },
      { provide: UiTool, useValue: uiTool },
    ],
  });
  const appData = TestBed.inject(AppDataService);
  // Both settings must be in place before AttachmentDrafts is created, because its field
  // initializers read them just once.
  appData.set('NEED_SEVER_CODE_VERSION', String(level));
  appData.set('ATTACHMENT_SUFFIX_ALLOWED', 'pdf');
  return { drafts: TestBed.runInInjectionContext(() => new AttachmentDrafts([])), uiTool };
}

it('lists a photo at once, and settles when it has been read', async () => {
  let finish!: (content: string) => void;
  const { drafts } = setUp(15, new Promise((resolve) => (finish = resolve)));
  // Not awaited, since takePhoto ends only when the content is read, and that waits for finish.
  void drafts.takePhoto();
  await vi.waitFor(() => expect(drafts.list()).toEqual([{ fileName }]));
  // The timer lets settled() begin to wait while the read is still open.
  setTimeout(() => finish(PNG));
  await drafts.settled();
  expect(drafts.list()).toEqual([{ fileName, base64Image: SENT }]);
});

it('names and leaves out a file that cannot be read', async () => {
  const { drafts, uiTool } = setUp(15, Promise.reject(new Error('Gone')));
  await drafts.choosePhoto();
  expect(drafts.list()).toEqual([]);
  expect(uiTool.warn).toHaveBeenCalledWith(expect.any(String), { fileNames: 'door.png' });
});

it("keeps the camera's photo apart for older portals, but not the gallery's", async () => {
  const { drafts } = setUp(14, Promise.resolve(PNG));
  await drafts.takePhoto();
  // At level 14 the camera's photo goes to singlePhoto and the list stays empty. A gallery photo
  // is added to the list at either level.
  expect([drafts.singlePhoto, drafts.list().length]).toEqual([SENT, 0]);
  await drafts.choosePhoto();
  expect(drafts.list()).toHaveLength(1);
});
