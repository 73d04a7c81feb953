import { TestBed } from '@angular/core/testing';
import { Modals } from '@app/providers/ui/modals';
import { TranslateService } from '@ngx-translate/core';
import { appState } from '@app/common/app-state';
import type { ChosenFile } from '@app/device/choose-files';
import type { Attachment } from '@app/domain/attachments/attachment';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { AttachmentViewer } from '@app/providers/devices/attachment-viewer';
import { Photos } from '@app/providers/devices/photos';
import { provideTexts } from '@app/providers/ui/provide-texts';
import { UiTool } from '@app/providers/ui/ui-tool';
import { TaskAttachmentSheet } from './task-attachment.sheet';

const photo = (name: string): ChosenFile => ({
  name,
  content: Promise.resolve(`data:image/png;base64,${name}`),
});
const broken = (name: string): ChosenFile => {
  // The extra catch keeps the runtime from reporting an unhandled rejection before the sheet gets
  // to this file. The content itself still rejects when awaited.
  const content = Promise.reject(new Error('no picture'));
  content.catch(() => undefined);
  return { name, content };
};

const photos = { canEdit: true, choose: vi.fn(), edit: vi.fn() };
const changed = vi.fn();
/**
 * The number must be truthy, as the sheet hides the loading overlay only if it got a handle.
 */
const uiTool = { showLoading: () => 1, hideLoadingOf: vi.fn(), toast: vi.fn() };

async function open(attachmentlist: Attachment[], settings: Record<string, string> = {}) {
  TestBed.configureTestingModule({
    providers: [
      provideTexts(),
      { provide: AttachmentViewer, useValue: {} },
      { provide: Modals, useValue: {} },
      { provide: Photos, useValue: photos },
      { provide: UiTool, useValue: uiTool },
    ],
  });
  // Texts not listed here appear as their keys, which is why the tests look for keys on the page
  // and in button names.
  TestBed.inject(TranslateService).setTranslation('en', {
    'task.TaskAttachment.LimitReached': 'Only {{limit}}',
    'task.TaskAttachment.NotAdded': 'Not added: {{fileNames}}',
    'task.TaskAttachment.upload': 'upload',
  });
  TestBed.inject(TranslateService).use('en');
  const appData = TestBed.inject(AppDataService);
  // Has to come before the component is created, since the sheet reads its limit in a field
  // initializer.
  for (const [key, value] of Object.entries(settings)) appData.set(key, value);
  const fixture = TestBed.createComponent(TaskAttachmentSheet);
  fixture.componentRef.setInput('attachmentlist', attachmentlist);
  fixture.componentRef.setInput('changed', changed);
  await fixture.whenStable();
  const page = fixture.nativeElement as HTMLElement;
  return {
    page,
    async press(name: string): Promise<void> {
      const buttons = [...page.querySelectorAll('button')];
      // Buttons with an icon are found by their label, the others by their trimmed text.
      const isNamed = ({ ariaLabel, textContent }: HTMLElement) =>
        [ariaLabel, textContent.trim()].includes(name);
      buttons.find(isNamed)?.click();
      // A timer runs after the pending promise callbacks, so the sheet's awaits on the mocks are
      // done before the page is checked.
      await new Promise((resolve) => setTimeout(resolve));
      await fixture.whenStable();
    },
  };
}

beforeEach(() => vi.clearAllMocks());
// The settings live in state shared by the whole process; without this, the limit of one test
// would hold in the next.
afterEach(() => appState.SingletonConfigMap.clear());

it('takes as many of several pictures as fit, and says what it left out', async () => {
  // The removed entry takes no room: with a limit of 3 and one live entry, two more fit.
  const list: Attachment[] = [{ url: '1.jpg', attachmentFile: '1.jpg' }, { delete: true }];
  const { page, press } = await open(list, { LIMIT_SIZE_OF_ATTACHMENTS: '3' });
  // AA is added, b.jpg fails and uses no room, CC fills the list, and DD meets the limit.
  photos.choose.mockResolvedValue([photo('AA'), broken('b.jpg'), photo('CC'), photo('DD')]);
  await press('task.TaskAttachment.ChooseFile');
  expect(list.slice(2)).toEqual([
    expect.objectContaining({ create: true, base64Image: 'data:image/jpeg;base64,AA' }),
    expect.objectContaining({ create: true, base64Image: 'data:image/jpeg;base64,CC' }),
  ]);
  // Once for each picture added, not once for the whole choice.
  expect(changed).toHaveBeenCalledTimes(2);
  // Both messages share one toast, with the limit first.
  expect(uiTool.toast.mock.calls).toEqual([['Only 3 Not added: b.jpg']]);
  expect(uiTool.hideLoadingOf).toHaveBeenCalledOnce();
  expect(page.textContent).not.toContain('task.TaskAttachment.Camera');

  // AA stands at index 2, after the removed entry, and so bears the number 3.
  await press('task.myTask.Remove upload3.jpeg');
  expect(list[2].delete).toBe(true);
  expect(changed).toHaveBeenCalledTimes(3);
  // Removing one makes room again, which brings the camera button back.
  expect(page.textContent).toContain('task.TaskAttachment.Camera');
});

it.each([true, false])('shows a chosen picture large if it was edited: %s', async (isEdited) => {
  const { page, press } = await open([]);
  photos.choose.mockResolvedValue([{ ...photo('AA'), isEdited }]);
  await press('task.TaskAttachment.ChooseFile');
  expect(page.textContent).toContain('upload1.jpeg');
  expect(!!page.querySelector('.preview')).toBe(isEdited);
});

it('shows a picture large once it was edited, and leaves one alone that was kept as it was', async () => {
  const list: Attachment[] = [{ attachmentFile: '1.jpeg', base64Image: 'data:,old' }];
  const { page, press } = await open(list);
  // Returns the very picture it was given, which the sheet takes as no change.
  photos.edit.mockImplementationOnce((picture: string) => Promise.resolve(picture));
  await press('common.edit upload1.jpeg');
  expect(page.querySelector('.preview')).toBeNull();
  photos.edit.mockResolvedValueOnce('data:,new');
  await press('common.edit upload1.jpeg');
  expect(list[0].base64Image).toBe('data:,new');
  expect(page.querySelector<HTMLImageElement>('.preview')?.src).toBe('data:,new');
});
