/*
 * Drives the component against a stubbed `fetch` whose promises are settled by hand, so a test
 * decides when and in which order the replies come. `show` sets a label and `answer` settles one
 * request by its place in the order of sending; both then wait until the view has caught up. The
 * nested group turns the platform flag to native and mocks the Capacitor plugin, so there the
 * picture comes through `post` or through the web view's own fetch.
 */
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { BuildConfig } from '@app/common/build-config';
import { platform } from '@app/device/platform';
import { ZplPreview } from './zpl-preview';

describe('the preview of a label', () => {
  let fixture: ComponentFixture<ZplPreview>;
  let replies: ((reply: Response) => void)[];
  // Reduces each call to its address and body, so the tests do not depend on other request options
  // such as headers.
  const sent = () => vi.mocked(fetch).mock.calls.map(([url, request]) => [url, request?.body]);

  beforeEach(() => {
    BuildConfig.zplRenderBaseUrl = 'https://labels.example';
    replies = [];
    // A call stays pending until its resolver in `replies` is called, which lets a test look at
    // the loading state in between.
    vi.spyOn(globalThis, 'fetch').mockImplementation(
      () => new Promise((resolve) => replies.push(resolve)),
    );
    TestBed.configureTestingModule({ providers: [provideTranslateService()] });
    fixture = TestBed.createComponent(ZplPreview);
  });
  afterEach(() => {
    BuildConfig.zplRenderBaseUrl = '';
    vi.restoreAllMocks();
  });

  async function settled(): Promise<void> {
    await fixture.whenStable();
    // The timeout lets promise callbacks that are already queued run first. The second wait is for
    // the rendering that their signal changes cause.
    await new Promise((resolve) => setTimeout(resolve));
    await fixture.whenStable();
  }

  async function show(zplContent: string): Promise<void> {
    fixture.componentRef.setInput('zplContent', zplContent);
    await settled();
  }

  async function answer(request: number, body: string, status = 200): Promise<void> {
    const headers = { 'Content-Type': 'image/png' };
    replies[request](new Response(body, { status, statusText: 'Bad Request', headers }));
    await settled();
  }

  const text = () => (fixture.nativeElement as HTMLElement).textContent?.trim();
  const picture = () => (fixture.nativeElement as HTMLElement).querySelector('img')?.src;

  it('is asked for once for each new label, and not for an empty one', async () => {
    await show('');
    await show('^FDx^FS');
    // The same text leaves the input signal unchanged, so the effect does not run again and no
    // second request goes out.
    await show('^FDx^FS');
    expect(sent()).toEqual([
      ['https://labels.example/v1/printers/8dpmm/labels/5x5/0/', '^XA\n^FDx^FS\n^XZ'],
    ]);
    expect(text()).toBe('common.loading...');
    await answer(0, 'png');
    expect([text(), picture()]).toEqual(['', `data:image/png;base64,${btoa('png')}`]);
  });

  it('keeps the last good picture beside an error', async () => {
    await show('first');
    await answer(0, 'png');
    await show('second');
    await answer(1, '', 400);
    expect([text(), picture()]).toEqual([
      'HTTP 400: Bad Request',
      `data:image/png;base64,${btoa('png')}`,
    ]);
  });

  it('says so when what came is no picture', async () => {
    await show('^FDx^FS');
    await answer(0, 'Sign in');
    // Status and content type claim a good picture here, so only the error event of the image can
    // reveal that it is none.
    (fixture.nativeElement as HTMLElement).querySelector('img')?.dispatchEvent(new Event('error'));
    await settled();
    expect([text(), picture()]).toEqual(['Unknown Error. Please try it again later.', undefined]);
  });

  it('is that of the newest label, whichever comes last', async () => {
    await show('first');
    await show('second');
    // The second request is answered first. The late reply to request 0 must then be dropped,
    // because a newer load has begun since.
    await answer(1, 'new');
    await answer(0, 'old');
    expect(picture()).toBe(`data:image/png;base64,${btoa('new')}`);
  });

  describe('on a phone', () => {
    const post = vi.fn();

    beforeEach(() => {
      // `platform` is a shared object, so `afterEach` has to set the flag back or later tests
      // would run as native.
      Object.assign(platform, { isNative: true });
      // Unlike `vi.mock`, this is not hoisted and acts only on imports that run after it.
      vi.doMock('@capacitor/core', () => ({ CapacitorHttp: { post } }));
    });
    afterEach(() => {
      Object.assign(platform, { isNative: false });
      vi.doUnmock('@capacitor/core');
      Reflect.deleteProperty(window, 'CapacitorWebFetch');
    });

    it('is put together from the lines that Android makes of it', async () => {
      // The line breaks within the base64 text have to go: 'iVBORw0K\nGgo=\n' becomes
      // 'iVBORw0KGgo='.
      post.mockResolvedValue({ status: 200, data: 'iVBORw0K\nGgo=\n' });
      await show('^FDx^FS');
      await vi.waitFor(() => expect(picture()).toBe('data:image/png;base64,iVBORw0KGgo='));
    });

    it('comes through the web view itself when the shell does not get it', async () => {
      post.mockRejectedValue(new Error('offline'));
      const reply = new Response('png', { headers: { 'Content-Type': 'image/png' } });
      Object.assign(window, { CapacitorWebFetch: async () => reply });
      await show('^FDx^FS');
      await vi.waitFor(() => expect(picture()).toBe(`data:image/png;base64,${btoa('png')}`));
      // The stubbed global `fetch` must stay unused, as the fallback goes through
      // `CapacitorWebFetch` on the window.
      expect(sent()).toEqual([]);
    });
  });

  it('sends nothing where no service is set, and says so', async () => {
    BuildConfig.zplRenderBaseUrl = '';
    await show('^FDx^FS');
    expect(sent()).toEqual([]);
    expect(text()).toBe('ImsTask.LabelPreview.NotSetUp');
  });
});
