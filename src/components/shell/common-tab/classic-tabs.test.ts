/*
 * Checks that the module tab follows navigation and returns to its starting section when the
 * session ends. The router is a stub whose events the test sends by hand, so each step takes
 * effect before the next expectation.
 */
import { TestBed } from '@angular/core/testing';
import { NavigationEnd, Router } from '@angular/router';
import { Subject } from 'rxjs';
import { Modules } from '@app/providers/navigation/modules.service';
import { SessionEnd } from '@app/providers/session/session-end';
import { ClassicTabs } from './classic-tabs';

it('offers the module in which the user was last, until logout', () => {
  const router = { url: '/dashboard-main', events: new Subject<NavigationEnd>() };
  TestBed.configureTestingModule({
    providers: [
      { provide: Router, useValue: router },
      { provide: Modules, useValue: { isOffered: () => true } },
    ],
  });
  const tabs = TestBed.inject(ClassicTabs);
  expect(tabs.moduleTab()?.section).toBe('ess');
  // The address carries a matrix parameter, which must not keep it from being matched to its
  // section.
  router.url = '/tickets-list;n=1';
  router.events.next(new NavigationEnd(1, router.url, router.url));
  expect(tabs.moduleTab()?.section).toBe('incidentManagement');
  TestBed.inject(SessionEnd).announce();
  expect(tabs.moduleTab()?.section).toBe('ess');
});
