/*
 * Runs keepDrafts inside a small component, with a mocked repository and a clock that the tests
 * move by hand. They compare the number of stores, isKept and whether a simulated reload is held
 * up. The mock and the unsaved list are shared, so both are reset before each test.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { useLocks } from '@app/device/storage/locks.fixture';
import type { TaskData } from '@app/domain/tasks/task-data';
import { type TaskDraft, keepDrafts } from './task-drafts';
import { isDraftOpen } from './task-locks';
import { TaskRepository } from './task-repository';

/**
 * Read anew through the closure at each use, so a test can swap the array after the page is
 * created.
 */
let unsaved: TaskDraft[];

@Component({ selector: 'app-drafts-page', template: '' })
class DraftsPage {
  readonly drafts = keepDrafts(() => unsaved);
}

describe('answers since the last save', () => {
  const keepDraft = vi.fn(async (_task: TaskData) => true);
  const reload = () => {
    // Without cancelable, preventDefault would have no effect and reload would always return
    // false.
    const event = new Event('beforeunload', { cancelable: true });
    dispatchEvent(event);
    return event.defaultPrevented;
  };
  const openPage = () => {
    TestBed.configureTestingModule({
      providers: [{ provide: TaskRepository, useValue: { keepDraft } }],
    });
    return TestBed.createComponent(DraftsPage);
  };

  beforeEach(() => {
    vi.useFakeTimers();
    useLocks();
    keepDraft.mockClear();
    unsaved = [{ task: { nodeDetailId: 7 } }];
  });
  afterEach(() => vi.useRealTimers());

  it('are stored once for a row of changes, and until then a reload asks', async () => {
    const { drafts } = openPage().componentInstance;
    // Five changes over 500 ms cause no store; the next 1000 ms bring exactly one for all of them.
    for (let answer = 0; answer < 5; answer++) {
      drafts.changed();
      await vi.advanceTimersByTimeAsync(100);
    }
    expect([keepDraft.mock.calls.length, drafts.isKept()]).toEqual([0, false]);
    await vi.advanceTimersByTimeAsync(1000);
    expect([keepDraft.mock.calls.length, drafts.isKept(), reload()]).toEqual([1, true, false]);
    drafts.changed();
    // The event itself triggers the store: moving the clock by 0 ms is enough for the second call.
    expect(reload()).toBe(true);
    await vi.advanceTimersByTimeAsync(0);
    expect([keepDraft.mock.calls.length, reload()]).toEqual([2, false]);
  });

  it('ask for nothing when they were saved meanwhile', () => {
    const { drafts } = openPage().componentInstance;
    drafts.changed();
    unsaved = [];
    expect(reload()).toBe(false);
  });

  it('are tried again where the device had no room, and belong to the page until it closes', async () => {
    const page = openPage();
    // Only the first attempt fails; later ones get the mock's usual true, so a retry within the
    // next 20 seconds succeeds.
    keepDraft.mockResolvedValueOnce(false);
    page.componentInstance.drafts.changed();
    await vi.advanceTimersByTimeAsync(1000);
    expect(page.componentInstance.drafts.isKept()).toBe(false);
    await vi.advanceTimersByTimeAsync(20_000);
    expect(page.componentInstance.drafts.isKept()).toBe(true);
    const entry = { nodeDetailId: 7, waitsFor: 'page' } as const;
    expect(await isDraftOpen(entry)).toBe(true);
    page.destroy();
    // Lets the release that destroy started settle before the lock is checked.
    await vi.advanceTimersByTimeAsync(0);
    expect(await isDraftOpen(entry)).toBe(false);
  });
});
