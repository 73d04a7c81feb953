/*
 * Checks which notes about optional attachments appear above the groups of a question, for two
 * sets of captions. Each row gives the layout, a description, the attachment rules, the
 * attachments already there and the notes expected in order. The component is rendered with its
 * real template and tiles, while the services around it are stubs, since nothing is tapped.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it, vi } from 'vitest';
import { CLASSIC_CAPTIONS, QUESTION_CAPTIONS } from '@app/domain/perform/question-captions';
import { AttachmentThumbnailService } from '@app/providers/devices/attachment-thumbnail.service';
import { AttachmentViewer } from '@app/providers/devices/attachment-viewer';
import { QuestionHost } from '@app/providers/perform/question-host';
import { provideTexts } from '@app/providers/ui/provide-texts';
import { FollowUp } from '../answering/follow-up';
import { QuestionAttachments } from './question-attachments';

const PHOTO = { attachmentFile: 'seal.jpg', url: 'https://portal.test/seal.jpg' };
const TEXT = { attachmentFile: 'count.txt', url: 'https://portal.test/count.txt' };
const REQUIRED_PHOTO = { attachmentTypeRequired: 1, attachmentRequiredType: '0' };
/**
 * The stubs return undefined, so the tile of the text file is drawn without picture or size. The
 * photo does not get this far, as its tile uses the url directly.
 */
const thumbnails = { clearFailed: vi.fn(), ensureThumbnail: vi.fn(), getLocalContent: vi.fn() };
const ADD_PHOTO = 'task.TaskAttachment.AddPhotoIfDesired';

// The classic captions drop the note once a photo is there, while the others show one for further
// photos. A required group has no note of its own, so the rows with a required photo expect at
// most the one about the file.
it.each([
  ['classic', 'an optional photo', { attachmentType: 1 }, [], [ADD_PHOTO]],
  ['classic', 'an optional photo', { attachmentType: 1 }, [PHOTO], []],
  ['classic', 'either', { attachmentType: 33 }, [], [ADD_PHOTO]],
  ['classic', 'either', { attachmentType: 33 }, [TEXT], []],
  [
    'classic',
    'a file beside a required photo',
    { attachmentType: 33, ...REQUIRED_PHOTO },
    [PHOTO],
    ['task.TaskAttachment.AddFileIfDesired'],
  ],
  [
    'classic',
    'a file beside a required photo',
    { attachmentType: 33, ...REQUIRED_PHOTO },
    [PHOTO, TEXT],
    [],
  ],
  [
    'present',
    'an optional photo',
    { attachmentType: 1 },
    [PHOTO],
    ['sollant.clipboard30.addPhotosOptional'],
  ],
])(
  'in the %s layout, the notes on %s: %j with %j',
  async (layout, _, rules, attachmentList, notes) => {
    TestBed.configureTestingModule({
      providers: [
        provideTexts(),
        { provide: FollowUp, useValue: {} },
        { provide: QuestionHost, useValue: {} },
        { provide: AttachmentThumbnailService, useValue: thumbnails },
        { provide: AttachmentViewer, useValue: {} },
      ],
    });
    const fixture = TestBed.createComponent(QuestionAttachments);
    fixture.componentRef.setInput('question', { ...rules, attachmentList });
    // Both inputs are required and have to be set before the first rendering, which would throw
    // without them.
    fixture.componentRef.setInput(
      'captions',
      layout === 'classic' ? CLASSIC_CAPTIONS : QUESTION_CAPTIONS,
    );
    await fixture.whenStable();
    const host = fixture.nativeElement as HTMLElement;
    // Takes direct children only, because the tile of a file has a small element of its own for
    // ending, size and name.
    const shown = Array.from(host.querySelectorAll(':scope > small'), (one) => one.textContent);
    expect(shown).toEqual(notes);
  },
);
