/*
 * Exercises the thumbnail service against an in-memory IndexedDB, with drawing replaced by a mock.
 * The tests follow content and thumbnails through memory and disk: what survives a new service
 * instance, what a session end or a removal clears, and when a drawing is tried again. The last
 * test addresses the disk cache directly.
 */
import 'fake-indexeddb/auto';
import { TestBed } from '@angular/core/testing';
import { readCached, writeCached } from '@app/device/storage/attachment-cache';
import { SessionEnd } from '@app/providers/session/session-end';
import { AttachmentThumbnailService } from './attachment-thumbnail.service';

const CONTENT = `data:image/jpeg;base64,${btoa('%PDF')}`;

const draw = vi.fn<() => Promise<string>>();

/** The service as after a restart of the app. It draws no documents, since jsdom cannot. */
class Service extends AttachmentThumbnailService {
  protected override make(): Promise<string | null> {
    return draw();
  }
}
/**
 * Each call gives an instance with empty memory, while the fake database is shared, so whatever a
 * second instance finds came from disk.
 */
const newService = () => TestBed.runInInjectionContext(() => new Service());

it('forgets what it holds in memory when the session ends', () => {
  const added = { attachmentFile: 'pay.pdf', localCacheKey: 'private' };
  const service = newService();
  service.storeLocalContent(added, CONTENT);
  TestBed.inject(SessionEnd).announce();
  expect(service.getLocalContent(added)).toBeUndefined();
});

it('makes a thumbnail once, and finds it and the content again after a restart', async () => {
  // Holds the drawing open until the test calls finish, so that the pending state can be observed.
  let finish = (_picture: string): void => undefined;
  draw.mockReturnValue(new Promise((resolve) => (finish = resolve)));
  const added = { attachmentFile: 'plan.pdf', localCacheKey: 'once', base64Image: CONTENT };
  const service = newService();
  service.storeLocalContent(added, CONTENT);
  const making = service.ensureThumbnail(added);
  await vi.waitFor(() => expect(service.isPending(added)).toBe(true));
  // A second request during the drawing gets null at once and starts no drawing of its own.
  expect(await service.ensureThumbnail(added)).toBeNull();
  finish('picture');
  expect(await making).toBe('picture');
  expect(await service.ensureThumbnail(added)).toBe('picture');
  expect(draw).toHaveBeenCalledTimes(1);

  const later = newService();
  // Starts with empty content, so the final check proves that hydration filled it in from disk.
  const again = { attachmentFile: 'plan.pdf', localCacheKey: 'once', base64Image: '' };
  // Repeats the hydration until the picture turns up, because the disk write may finish after
  // ensureThumbnail has resolved.
  await vi.waitFor(async () => {
    await later.hydrateFromDisk(again);
    expect(later.getCached(again)).toBe('picture');
  });
  expect(again.base64Image).toBe(CONTENT);
});

it('tries a failed one again only when it is told to, and leaves other files alone', async () => {
  vi.spyOn(console, 'warn').mockImplementationOnce(() => undefined);
  const service = newService();
  const broken = { attachmentFile: 'broken.docx', localCacheKey: 'broken', base64Image: CONTENT };
  // Only the first drawing fails. A retry would yield 'picture', so the second null below shows
  // that the failure is remembered until clearFailed.
  draw.mockRejectedValueOnce(new Error('no such document')).mockResolvedValue('picture');
  expect(await service.ensureThumbnail(broken)).toBeNull();
  expect(service.isFailed(broken)).toBe(true);
  expect(await service.ensureThumbnail(broken)).toBeNull();
  service.clearFailed(broken);
  expect(await service.ensureThumbnail(broken)).toBe('picture');

  // The mock would still draw a picture here, so null without a failure mark means that the
  // spreadsheet was not attempted.
  const sheet = { attachmentFile: 'sheet.xlsx', localCacheKey: 'sheet', base64Image: CONTENT };
  expect(await service.ensureThumbnail(sheet)).toBeNull();
  expect(service.isFailed(sheet)).toBe(false);
});

// The second reply is a login page in place of the document; it must not be kept as the file's
// content.
it.each([
  ['%PDF-1.7', `data:application/pdf;base64,${btoa('%PDF-1.7')}`],
  ['<html>Log in</html>', undefined],
])('of a PDF on the portal that comes as "%s" keeps %s', async (reply, kept) => {
  vi.spyOn(window, 'fetch').mockResolvedValueOnce(new Response(reply));
  const service = newService();
  // The reply's length makes the addresses differ, 8.pdf and 19.pdf, so the rows share no cached
  // content.
  const stored = { url: `https://portal/${reply.length}.pdf`, base64Image: '' };
  // Rejects, since jsdom cannot draw the document; only the download matters here.
  await service.renderPdfFullPreview(document.body, stored).catch(() => undefined);
  expect(service.getLocalContent(stored)).toBe(kept);
  service.hydrateAttachment(stored);
  expect(stored.base64Image).toBe(kept ?? '');
});

it('forgets what was removed', async () => {
  const service = newService();
  const removed = { attachmentFile: 'old.pdf', localCacheKey: 'removed' };
  service.storeLocalContent(removed, CONTENT);
  service.clearLocalContent(removed);
  expect(service.getLocalContent(removed)).toBeUndefined();
  // The memory is cleared at once, but the disk record goes later, so this check polls.
  await vi.waitFor(async () => expect(await readCached(['local|removed'])).toBeUndefined());
});

it('keeps the newest forty records', async () => {
  // Only Date is faked; the database still needs real timers to complete its requests.
  vi.useFakeTimers({ toFake: ['Date'] });
  // Writes 41 records a minute apart, one over the limit, so number 0 is the one to go. The year
  // 2100 makes them newer than anything that the other tests stored.
  for (let index = 0; index <= 40; index++) {
    vi.setSystemTime(Date.UTC(2100, 0, 1, 0, index));
    await writeCached([`number ${index}`], { base64: String(index) });
  }
  // Adds a thumbnail to an existing record, which must keep its base64 and not count as another
  // record.
  await writeCached(['number 1'], { thumb: 'small' });
  vi.useRealTimers();
  expect(await readCached(['number 0'])).toBeUndefined();
  // The first key has no record any more, so the lookup moves on to the second.
  expect(await readCached(['number 0', 'number 1'])).toMatchObject({ base64: '1', thumb: 'small' });
});
