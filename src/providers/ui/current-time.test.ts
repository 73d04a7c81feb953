/*
 * Runs `onNewDay` and `storeTime` inside a bare component, because both need an injection context.
 * Fake timers set the clock and drive the ticks, a dispatched `ionViewWillEnter` starts them, and
 * the static flags of `UiTool` stand for network and background. Those flags, `appState` and the
 * `load` spy outlive a test, so each is reset afterwards.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { appState } from '@app/common/app-state';
import type { UserInfo } from '@app/domain/session/user-info';
import { EventsService } from '@app/providers/navigation/events.service';
import { onNewDay, storeTime } from './current-time';
import { UiTool } from './ui-tool';

const load = vi.fn();

@Component({ template: '' })
class TestPage {
  readonly storeNow = storeTime();

  constructor() {
    onNewDay(load);
  }
}

afterEach(() => {
  vi.useRealTimers();
  load.mockClear();
  appState.userInfo = null;
  UiTool.inBackgroundMode = false;
  UiTool.connected = true;
});

it('loads a page that stays open over midnight once, as soon as there is a network', () => {
  vi.useFakeTimers({ now: new Date(2024, 5, 1, 23, 58) });
  const page = TestBed.createComponent(TestPage).nativeElement as HTMLElement;
  const loadsAfter = (minutes: number) => {
    vi.advanceTimersByTime(minutes * 60_000);
    return load.mock.calls.length;
  };
  page.dispatchEvent(new Event('ionViewWillEnter'));
  expect(loadsAfter(1)).toBe(0);
  // Midnight passes offline: the ticks up to 00:04 see the new date but neither load nor mark the
  // day as loaded, so the first tick with a network still does.
  UiTool.connected = false;
  expect(loadsAfter(5)).toBe(0);
  UiTool.connected = true;
  expect(loadsAfter(1)).toBe(1);
  expect(loadsAfter(60)).toBe(1);
});

it('does not load a page a second time that was loaded as the user came back in the morning', () => {
  vi.useFakeTimers({ now: new Date(2024, 5, 1, 22) });
  const page = TestBed.createComponent(TestPage).nativeElement as HTMLElement;
  page.dispatchEvent(new Event('ionViewWillEnter'));
  UiTool.inBackgroundMode = true;
  vi.advanceTimersByTime(9 * 3_600_000);
  UiTool.inBackgroundMode = false;
  // The event marks the new day as loaded, so the three ticks of the next minute, at 07:00, find
  // nothing to do.
  TestBed.inject(EventsService).publish('userReturned');
  vi.advanceTimersByTime(60_000);
  expect(load).not.toHaveBeenCalled();
});

it('knows what the clock in the store shows', () => {
  vi.useFakeTimers({ now: Date.UTC(2026, 0, 5, 20, 5) });
  appState.userInfo = { timeZone: 'Asia/Tokyo' } as UserInfo;
  const { storeNow } = TestBed.createComponent(TestPage).componentInstance;
  // 20:05 UTC is 05:05 the next day in Tokyo, nine hours ahead.
  expect(storeNow()).toEqual(new Date(2026, 0, 6, 5, 5));
});
