/*
 * Runs an AnalyticsQuery in a small component and changes the filter while a reload is under way.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { UiTool } from '@app/providers/ui/ui-tool';
import { AnalyticsQuery } from './analytics-query';

const request = vi.fn(async (_filter: { department: string }) => ({}));

@Component({ template: '' })
class FilterPage {
  /**
   * Created in a field initializer, where injection is possible. Its constructor starts the first
   * load.
   */
  readonly query = new AnalyticsQuery({ department: '' }, request, (filter) => filter);
}

it('keeps a choice that is made while the options load again', async () => {
  const useValue = { showLoading: vi.fn(), hideLoadingOf: vi.fn() };
  TestBed.configureTestingModule({ providers: [{ provide: UiTool, useValue }] });
  const { query } = TestBed.createComponent(FilterPage).componentInstance;
  await vi.waitFor(() => expect(query.payload()).toBeDefined());
  const loading = query.reload();
  // The payload is already there, so this starts no further load.
  query.set({ department: 'Bakery' });
  await loading;
  expect([query.filter(), query.loading()]).toEqual([{ department: 'Bakery' }, false]);
});
