/*
 * Runs the classic home's constructor without drawing its template, and plays the page events by
 * hand to see that a waiting link is opened and then cleared.
 */
import { ElementRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { appState } from '@app/common/app-state';
import type { DeepLinkInfo } from '@app/domain/session/deep-link';
import { HomeActions } from '@app/providers/home/home-actions';
import { HomeNavigation } from '@app/providers/navigation/home-navigation';
import { DashboardMainPage } from './dashboard-main.page';

// Goes through two visits, because one would not show that following starts again after the page
// was left.
it('opens the link from outside that waits, each time that the classic home is entered', () => {
  const openDeepLink = vi.fn();
  // Stands in for the page's element: provided as the `ElementRef`, it receives the events sent
  // below.
  const page = document.body.appendChild(document.createElement('div'));
  TestBed.configureTestingModule({
    providers: [
      { provide: ElementRef, useValue: new ElementRef(page) },
      { provide: HomeActions, useValue: { openDeepLink } },
      { provide: HomeNavigation, useValue: { signalHomeRoleScopedReady: () => undefined } },
    ],
  });
  TestBed.runInInjectionContext(() => new DashboardMainPage());
  for (const path of ['/task/1', '/task/2']) {
    const link = { $link: { path } } as DeepLinkInfo;
    // Has to be set before the enter event, so that the link is already waiting.
    appState.LINK_URL_INFO = link;
    page.dispatchEvent(new Event('ionViewWillEnter'));
    expect(openDeepLink).toHaveBeenLastCalledWith(link);
    expect(appState.LINK_URL_INFO).toBeNull();
    page.dispatchEvent(new Event('ionViewWillLeave'));
  }
  page.remove();
});
