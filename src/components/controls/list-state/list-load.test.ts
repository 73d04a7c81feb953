/*
 * Tests how a list load moves between its states, which reason it keeps, and when it raises an
 * alert. Most tests use a load created without a component, whose host is a plain div, so that
 * they can cover the page through its class names. The test of rows that cannot be drawn needs a
 * real component, because there the failure comes from the template and not from the request.
 */
import { Component, ElementRef, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { pause } from '@app/common/pause';
import { MalformedReply, Refusal } from '@app/domain/portal/reply-check';
import { DrawingFailures } from '@app/providers/ui/drawing-failures';
import { UiTool } from '@app/providers/ui/ui-tool';
import { ListLoad } from './list-load';

@Component({
  template: `
    {{ rows().length }}
  `,
})
class ListPage {
  /**
   * The arrow function puts off reading `this.rows`, which does not exist until the next field is
   * initialized.
   */
  readonly load = new ListLoad(() => [this.rows]);
  readonly rows = signal<unknown[]>([]);
}

describe('the loading of a list', () => {
  const showError = vi.fn();
  const page = document.createElement('div');
  let load: ListLoad;

  beforeEach(() => {
    showError.mockClear();
    TestBed.configureTestingModule({
      providers: [
        { provide: UiTool, useValue: { showError } },
        { provide: ElementRef, useValue: new ElementRef(page) },
      ],
    });
    // `ListLoad` calls `inject` in its fields and constructor, so it can only be created in an
    // injection context. Its `DestroyRef` is then that of the testing module.
    load = TestBed.runInInjectionContext(() => new ListLoad());
  });

  it.each([
    [new Refusal('Login Failed'), 'Login Failed'],
    [new MalformedReply(), 'Unknown Error. Please try it again later.'],
    [new TypeError('x is not a function'), 'Unknown Error. Please try it again later.'],
    [{ status: 0 }, ''],
  ])('tells why it failed, until it is tried again: %s', async (error, reason) => {
    await load.call(() => Promise.reject(error));
    expect([load.state(), load.reason()]).toEqual(['failed', reason]);
    // The alert is also raised for `{ status: 0 }`, which leaves the reason empty: a reason is
    // kept only for known errors and for strings.
    expect(showError).toHaveBeenCalledOnce();
    await load.call(async () => 'rows');
    expect([load.state(), load.reason()]).toEqual(['loaded', '']);
  });

  it.each([
    // Nothing else stands in the place of the page, so the user also reads an alert.
    ['at first', false],
    ['later, when the former rows stay', true],
  ])('has failed where the rows that came cannot be drawn: %s', async (_, isDrawn) => {
    const page = TestBed.createComponent(ListPage);
    const { load, rows } = page.componentInstance;
    // Draws the empty list once, so that there are drawn rows to go back to. Without this step the
    // failing rows are the first ones.
    if (isDrawn) await page.whenStable();
    await load.call(async () => null);
    // The call itself succeeded, so the state is 'loaded' until the template reads `length` of
    // null and throws. Only a loaded list turns to 'failed' on a drawing failure.
    rows.set(null as never);
    await expect(page.whenStable()).rejects.toThrow(TypeError);
    expect(TestBed.inject(DrawingFailures).handleFailedParts()).toBe(isDrawn);
    expect(rows()).toEqual(isDrawn ? [] : null);
    expect([load.state(), load.reason()]).toEqual([
      'failed',
      'Unknown Error. Please try it again later.',
    ]);
  });

  it('raises no alert once its page is gone', async () => {
    const call = load.call(() => pause(5).then(() => Promise.reject(new Refusal('No'))));
    // Destroys the module while the request still has 5 ms to run. That cancels the load, so the
    // late refusal comes back as a bare `{ ok: false }`, without its error.
    TestBed.resetTestingModule();
    expect(await call).toEqual({ ok: false });
    expect(showError).not.toHaveBeenCalled();
  });

  it('raises no alert over another page', async () => {
    const fail = () => load.call(() => Promise.reject(new Refusal('No')));
    // A covered page silences the alert only: the state still becomes 'failed', so the user finds
    // it on coming back.
    page.className = 'ion-page ion-page-hidden';
    await fail();
    expect([load.state(), showError.mock.calls]).toEqual(['failed', []]);
    page.className = 'ion-page';
    await fail();
    expect(showError).toHaveBeenCalledOnce();
  });

  it('goes by the newest of several loads, and raises no alert for the others', async () => {
    // Both are overtaken by the call below, which ends long before their 20 ms are over. Even the
    // one that succeeds must report `{ ok: false }`, or its caller would set old rows over newer
    // ones.
    const older = [
      load.call(() => pause(20).then(() => 'old rows')),
      load.call(() => pause(20).then(() => Promise.reject(new Refusal('No')))),
    ];
    expect(await load.call(async () => 'rows')).toEqual({ ok: true, reply: 'rows' });
    expect(await Promise.all(older)).toEqual([{ ok: false }, { ok: false }]);
    expect(load.state()).toBe('loaded');
    expect(showError).not.toHaveBeenCalled();
  });
});
