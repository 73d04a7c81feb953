import { TestBed } from '@angular/core/testing';
import { appState } from '@app/common/app-state';
import type { UserInfo } from '@app/domain/session/user-info';
import { providePages } from '@app/providers/navigation/pages.fixture';
import { MailActions } from './mail-actions';
import { MessageService } from './message.service';

afterEach(() => (appState.userInfo = null));

it.each([
  [[false], false],
  [[false, false], false],
  [[true, false], true],
  [[false, true, true], true],
])('after quick taps that the portal takes as %j, the star is %s', async (outcomes, expected) => {
  appState.userInfo = { credential: { associateId: 7, focusId: 1 } } as UserInfo;
  const left = [...outcomes];
  const updateStarStatus = () =>
    left.shift() ? Promise.resolve({}) : Promise.reject(new Error('offline'));
  TestBed.configureTestingModule({
    providers: [providePages({}), { provide: MessageService, useValue: { updateStarStatus } }],
  });
  const mail = { easMessageId: 1, statusId: 2, star: false };
  const tap = () => TestBed.inject(MailActions).toggleStar(mail, (star) => (mail.star = star));
  await Promise.all(outcomes.map(tap));
  expect(mail.star).toBe(expected);
});
