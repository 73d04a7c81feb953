/*
 * Draws real cards over a dashboard context filled by hand and checks how they take the states of
 * their slice: loading, ready without data, and failed. TestBed supplies the same context and
 * event service to the test and to the card, so publishing a slice drives the card, and a tap on
 * its retry link comes back as an event that the test can see.
 */
import type { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { loadingSlices, type SliceName } from '@app/domain/home/dashboard-state';
import { EventsService } from '@app/providers/navigation/events.service';
import { providePages } from '@app/providers/navigation/pages.fixture';
import { RequestPages } from '@app/providers/requests/request-pages';
import { ActualHoursCard } from '../actual-hours/actual-hours-card';
import { AvailableShiftsCard } from '../available-shifts/available-shifts-card';
import { ManageRequestsCard } from '../manage-requests/manage-requests-card';
import { NextShiftsCard } from '../next-shifts/next-shifts-card';
import { RequestsCard } from '../requests/requests-card';
import { SensorsCard } from '../sensors/sensors-card';
import { TaExceptionsCard } from '../ta-exceptions/ta-exceptions-card';
import { SollantWidgetDashboardContext } from './dashboard-context';

/**
 * The slice beside a card is the one published for it and also the one expected back in the retry
 * event, so a wrong pair fails in the last expectation.
 */
const CARDS: [Type<unknown>, SliceName][] = [
  [NextShiftsCard, 'schedule'],
  [AvailableShiftsCard, 'schedule'],
  [RequestsCard, 'requests'],
  [SensorsCard, 'sensors'],
  [ManageRequestsCard, 'manageRequests'],
  [TaExceptionsCard, 'taExceptions'],
  [ActualHoursCard, 'actualHours'],
];

// Seven cards in three sizes give 21 cases.
it.each(
  CARDS.flatMap(([card, slice]) => ['1x1', '2x1', '2x2'].map((size) => ({ card, slice, size }))),
)(
  'the $size card of $slice stands without data, and offers another load where that has failed',
  async ({ card, slice, size }) => {
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        providePages({}),
        { provide: RequestPages, useValue: {} },
      ],
    });
    const home = TestBed.inject(SollantWidgetDashboardContext);
    const retried = vi.fn();
    TestBed.inject(EventsService).subscribe('retryHomeSlice', retried);
    const fixture = TestBed.createComponent(card);
    fixture.componentRef.setInput('widget', { size });
    // Starts again from the loading slice at each call, so nothing carries over from the call
    // before; that is why the failed state has to repeat ready.
    const shown = async (state: object) => {
      home.publish({ [slice]: { ...loadingSlices()[slice], ...state } });
      await fixture.whenStable();
      return fixture.nativeElement as HTMLElement;
    };
    expect((await shown({})).querySelector('.loading')).not.toBeNull();
    expect((await shown({ ready: true })).textContent).not.toContain('common.notLoaded');
    const failed = await shown({ ready: true, hasFailed: true });
    expect(failed.textContent).toContain('common.notLoaded');
    // If the link is missing, the optional call does nothing and the next expectation fails
    // instead.
    failed.querySelector<HTMLElement>('.link')?.click();
    expect(retried).toHaveBeenCalledExactlyOnceWith(slice);
  },
);
