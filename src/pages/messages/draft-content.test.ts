/*
 * Checks with one unreadable and one readable photo that the draft reports the failure once,
 * refuses the first attempt to collect the mail and then delivers it with the remaining photo.
 */
import { TestBed } from '@angular/core/testing';
import { Photos } from '@app/providers/devices/photos';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { DraftContent } from './draft-content';

it('holds a mail back when a photo proves unreadable, and lets it go without it at the next try', async () => {
  const bad = Promise.reject(new Error('HEIC'));
  const good = Promise.resolve('data:image/jpeg;base64,');
  const chooseUnedited = async () => [
    { name: 'bad.heic', content: bad },
    { name: 'good.jpg', content: good },
  ];
  const showError = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      DraftContent,
      { provide: Photos, useValue: { chooseUnedited } },
      { provide: UiTool, useValue: { showError } },
      { provide: AppDataService, useValue: { get: () => '' } },
    ],
  });
  const draft = TestBed.inject(DraftContent);
  await draft.choosePhotos();
  // choosePhotos() does not wait for the contents, so the failure comes up while this call is
  // waiting.
  await expect(draft.whole()).rejects.toThrow('PhotoNotRead');
  expect(showError).toHaveBeenCalledOnce();
  // The failure was known before this call began, so it no longer counts as new.
  expect((await draft.whole()).photos).toHaveLength(1);
});
