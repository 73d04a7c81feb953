import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { onNewDay } from './current-time';
import { UiTool } from './ui-tool';

const load = vi.fn();

@Component({ template: '' })
class TestPage {
  constructor() {
    onNewDay(load);
  }
}

afterEach(() => {
  vi.useRealTimers();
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
  UiTool.connected = false;
  expect(loadsAfter(5)).toBe(0);
  UiTool.connected = true;
  expect(loadsAfter(1)).toBe(1);
  expect(loadsAfter(60)).toBe(1);
});
