/*
 * Follows links from `handleUrl` to a home screen that comes, goes and returns, with
 * `appState.LINK_URL_INFO` as the single place where a link waits.
 */
import { TestBed } from '@angular/core/testing';
import { appState } from '@app/common/app-state';
import { DeepLinkInfo } from '@app/domain/session/deep-link';
import { UiTool } from '@app/providers/ui/ui-tool';
import { DeepLinkService } from './deep-link.service';

it('keeps the newest link for the home screen, and hands it later ones at once, but not in the background', () => {
  vi.spyOn(console, 'log').mockReturnValue();
  // This state lives outside TestBed, so a link left by another test would be opened first.
  appState.LINK_URL_INFO = null;
  const links = TestBed.inject(DeepLinkService);
  const opened: (string | undefined)[] = [];
  const home = () => links.follow(({ $args }: DeepLinkInfo) => opened.push($args?.['taskId']));

  links.handleUrl('kerova-zorvi://ims/task/1');
  links.handleUrl('kerova-zorvi://ims/task/2');
  // Not read as a link of the app, so it does not push out task 2.
  links.handleUrl('https://elsewhere.example/ims/task/3');
  const first = home();
  expect(opened).toEqual(['2']);
  links.handleUrl('kerova-zorvi://ims/task/4');
  expect(opened).toEqual(['2', '4']);

  first.unsubscribe();
  links.handleUrl('kerova-zorvi://ims/task/5');
  // Nobody listened when link 5 came; the new home takes it as soon as it starts to follow.
  home();
  expect(opened).toEqual(['2', '4', '5']);

  // A shared phone may be about to log its user out.
  UiTool.inBackgroundMode = true;
  links.handleUrl('kerova-zorvi://ims/task/6');
  expect(opened).toEqual(['2', '4', '5']);
  UiTool.inBackgroundMode = false;
  home();
  expect(opened).toEqual(['2', '4', '5', '6']);
  vi.restoreAllMocks();
});
