import { TestBed } from '@angular/core/testing';
import { Refusal } from '@app/domain/portal/reply-check';
import { appState } from '@app/common/app-state';
import { NotifyInfo } from '@app/domain/messages/notify-info';
import { Credential } from '@app/domain/session/credential';
import { UserInfo } from '@app/domain/session/user-info';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { EventsService } from '@app/providers/navigation/events.service';
import { MessageService } from './message.service';
import { NotificationService } from './notification.service';

describe('NotificationService', () => {
  const asked: Credential[] = [];
  let answer: () => Promise<NotifyInfo>;
  let notifications: NotificationService;

  const logIn = (more: Partial<Credential>) =>
    (appState.userInfo = { credential: { associateId: 7, focusId: 1, ...more } } as UserInfo);

  beforeEach(() => {
    asked.length = 0;
    answer = () => Promise.resolve({ msgUnreadCount: 4, chatUnreadCount: 12 });
    const queryNotifyInfo = (credential: Credential) => {
      asked.push(credential);
      return answer();
    };
    TestBed.configureTestingModule({
      providers: [{ provide: MessageService, useValue: { queryNotifyInfo } }],
    });
    logIn({});
    notifications = TestBed.inject(NotificationService);
  });
  afterEach(() => {
    appState.userInfo = null;
    TestBed.inject(AppDataService).remove('NOTIFICATION_BADGE_ENABLED');
  });

  it('keeps its counters when the portal gives none', async () => {
    await notifications.notifyRefresh();
    expect(notifications.unreadTotal()).toBe(16);
    answer = () => Promise.reject(new Refusal('Login Failed'));
    await notifications.notifyRefresh();
    answer = () => Promise.reject(new Error('no network'));
    await notifications.notifyRefresh();
    expect(notifications.unreadTotal()).toBe(16);
  });

  it('asks anew for another role, whose channels are others', async () => {
    await notifications.notifyRefresh();
    notifications.reduceChatUnread(5);
    answer = () => Promise.resolve({ msgUnreadCount: 1, chatUnreadCount: 20 });
    TestBed.inject(EventsService).publish('reloadSideMenu', appState.userInfo);
    expect(notifications.unreadTotal()).toBe(11);
    await vi.waitFor(() => expect(notifications.unreadTotal()).toBe(21), 3000);
  });

  it('does not show one user what another had unread', async () => {
    const late = notifications.notifyRefresh();
    notifications.notifyOff();
    await late;
    expect(notifications.hasNewMsgs()).toBe(false);
  });

  it.each([
    ['false', false, [undefined]],
    ['true', false, [undefined, true]],
    ['true', true, [true]],
  ])('with badges %s and all roles %s it asks for %j', async (badges, allRole, requests) => {
    TestBed.inject(AppDataService).set('NOTIFICATION_BADGE_ENABLED', badges);
    if (allRole) logIn({ allRole });
    await notifications.notifyRefresh();
    expect(asked.map((credential) => credential.allRole)).toEqual(requests);
  });
});
