/*
 * Checks what the reports card shows after its own request for reports is refused. Both cases run
 * the same steps with a different home record: the opener is replaced by one that rejects, the
 * record is published to the card, and the text is read once the refusal has been handled. With
 * nothing in the record the reason must appear; with a report already there, that report must
 * stay.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import type { Sow2Data } from '@app/domain/home/dashboard';
import { Refusal } from '@app/domain/portal/reply-check';
import { Pages } from '@app/providers/navigation/pages';
import { ReportListOpener } from '@app/providers/reports/report-list-opener';
import { ReportOpener } from '@app/providers/reports/report-opener';
import { UiTool } from '@app/providers/ui/ui-tool';
import { SollantWidgetDashboardContext } from '../shared/dashboard-context';
import { ReportsCard } from './reports-card';

// The second record holds a report and still has to cause a request, so the reports under key 2 do
// not count as the home's report slices.
it.each<[string, Sow2Data, string]>([
  ['says why', {}, 'Reports are being rebuilt.'],
  ['keeps the reports of later days', { reportTasksArray: { 2: [{ name: 'Shrink' }] } }, 'Shrink'],
])('after a refused top-up the card %s', async (_, dashboardData, shown) => {
  const findReports = vi.fn(() => Promise.reject(new Refusal('Reports are being rebuilt.')));
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: ReportListOpener, useValue: { findReports } },
      ...[Pages, ReportOpener, UiTool].map((provide) => ({ provide, useValue: {} })),
    ],
  });
  const card = TestBed.createComponent(ReportsCard);
  // The 2x1 size matters: only the sizes below the large one prefer rows they already have to a
  // failed load.
  card.componentRef.setInput('widget', { widgetCode: 'SOLLANT_REPORTS', size: '2x1' });
  TestBed.inject(SollantWidgetDashboardContext).publish({ sowDataReady: true, dashboardData });
  await card.whenStable();
  // The timer gives the rejected promise time to pass through its handlers; the second wait then
  // covers the rendering that follows.
  await new Promise((resolve) => setTimeout(resolve));
  await card.whenStable();
  expect(findReports).toHaveBeenCalledOnce();
  expect((card.nativeElement as HTMLElement).textContent).toContain(shown);
});
