/*
 * Tests how photos are collected and turned into texts to send, with the camera replaced by a
 * mock. Each test decides what `take` returns and when its content arrives. Levels 25 and 14 lie
 * on either side of 15, from which several attachments are accepted.
 */
import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { ChosenFile, chosenFile } from '@app/device/choose-files';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { Photos } from '@app/providers/devices/photos';
import { provideTexts } from '@app/providers/ui/provide-texts';
import { UiTool } from '@app/providers/ui/ui-tool';
import { Attachments } from './attachments';

const PHOTO = 'data:image/jpeg;base64,QQ==';

describe('the attachments of a question', () => {
  let attachments: Attachments;
  const take = vi.fn<() => Promise<ChosenFile>>();
  // The content is a promise, so a test can leave it pending, resolve it or reject it.
  const photo = (content: Promise<string>) => chosenFile('IMG_7.jpg', content);
  const useLevel = (level: string) =>
    TestBed.inject(AppDataService).set('NEED_SEVER_CODE_VERSION', level);

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [
        Attachments,
        provideTexts(),
        { provide: Photos, useValue: { take } },
        { provide: UiTool, useValue: {} },
      ],
    });
    attachments = TestBed.inject(Attachments);
  });

  it('wait for a photo that is still being read', async () => {
    useLevel('25');
    // A placeholder until the promise below is created. Its executor runs at once and puts the
    // real resolve function here.
    let arrive = (_: string) => {};
    take.mockResolvedValue(photo(new Promise((resolve) => (arrive = resolve))));
    await attachments.takePic();
    // Not awaited yet: the content arrives only on the next line, so waiting here would never end.
    const sent = attachments.toSend();
    arrive(PHOTO);
    expect(await sent).toEqual([expect.stringMatching(/^\d+\.jpeg;FILENAME;data:image.*QQ==$/)]);
  });

  it('name a photo that cannot be read', async () => {
    const translate = TestBed.inject(TranslateService);
    // The text consists of the names alone, so the error message shows exactly which name was
    // used.
    translate.setTranslation('en', { 'updateInfo.contact.filesUnreadable': '{{fileNames}}' });
    translate.use('en');
    take.mockResolvedValue(photo(Promise.reject(new Error('damaged'))));
    await attachments.takePic();
    // The user sees the readable name set by `addPhoto`, not IMG_7.jpg.
    await expect(attachments.toSend()).rejects.toThrow('photo.jpeg');
  });

  it('are one photo under its own name on an older portal', async () => {
    useLevel('14');
    take.mockResolvedValue(photo(Promise.resolve(PHOTO)));
    await attachments.takePic();
    // The second photo replaces the first, so one entry is expected.
    await attachments.takePic();
    expect(await attachments.toSend()).toEqual([`IMG_7.jpg;FILENAME;${PHOTO}`]);
  });
});
