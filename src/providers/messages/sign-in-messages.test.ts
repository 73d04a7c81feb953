import { TestBed } from '@angular/core/testing';
import { appState } from '@app/common/app-state';
import { Refusal } from '@app/domain/portal/reply-check';
import type { Credential } from '@app/domain/session/credential';
import type { UserInfo } from '@app/domain/session/user-info';
import { providePages } from '@app/providers/navigation/pages.fixture';
import { NewsService } from '@app/providers/news/news.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { MessageService } from './message.service';
import { NotificationService } from './notification.service';
import { SignInMessages } from './sign-in-messages';

const open = vi.fn();
const loadMessage = vi.fn(async (_credential: Credential) => ({ easMessageId: 1 }));
const loadTargetMessage = vi.fn();
const mails = [31, 32, 33].map((easMessageId) => ({
  easMessageId,
  statusId: 1,
  subject: `Mail ${easMessageId}`,
}));

/** Answers each alert in turn; returns what it said, and which buttons it had. */
async function signIn(answers: string[], showTargetMessage = false): Promise<string[]> {
  const alerts: string[] = [];
  const ask = async ({ message, answers: offered }: { message: string; answers: object }) => {
    alerts.push(`${message}: ${Object.keys(offered).join(' ')}`);
    return answers.shift();
  };
  appState.userInfo = { credential: { associateId: 7 }, showTargetMessage } as UserInfo;
  const news = {
    loadTargetMessage,
    loadMessageFromMessageBoard: async ({ paramLong1 }: Credential) => ({
      messageId: paramLong1,
      subject: `Post ${paramLong1}`,
    }),
  };
  const message = {
    loadMessage,
    loadLoginPopupMessageListUI15: async () => ({
      message: '',
      messageListAllUI15: structuredClone(mails),
      messageId: 32,
    }),
  };
  const uiTool = { ask, showError: vi.fn(), showLoading: () => 1, hideLoadingOf: vi.fn() };
  TestBed.configureTestingModule({
    providers: [
      providePages({
        open,
        loadFor: async (_page: string, request: () => unknown) => ({
          ok: true,
          reply: await request(),
        }),
      }),
      { provide: NewsService, useValue: news },
      { provide: MessageService, useValue: message },
      { provide: NotificationService, useValue: { notifyRefresh: vi.fn() } },
      { provide: UiTool, useValue: uiTool },
    ],
  });
  await TestBed.inject(SignInMessages).show();
  await TestBed.inject(SignInMessages).show();
  return alerts;
}

beforeEach(() => vi.clearAllMocks());
afterEach(() => (appState.userInfo = null));

it('leads once from post to post, and to the one that is viewed', async () => {
  const targetMessageIdList = [5, 6];
  loadTargetMessage.mockResolvedValue({ messageId: 5, subject: 'Post 5', targetMessageIdList });
  const alerts = await signIn(['next', 'previous', 'next', 'view'], true);
  expect(alerts.map((alert) => alert.replace(/.*<br>/, ''))).toEqual([
    'Post 5: next view',
    'Post 6: view previous',
    'Post 5: next view',
    'Post 6: view previous',
  ]);
  const requestDetailData = { messageId: 6, subject: 'Post 6', targetMessageIdList };
  const query = { messageId: 6 };
  expect(open.mock.calls).toEqual([['manage-news-detail', { requestDetailData, query }]]);
});

it('begins with the mail that the portal names, and marks each mail read once', async () => {
  expect(await signIn(['previous', 'next', 'view'])).toEqual([
    'Mail 32: next view previous',
    'Mail 31: next view',
    'Mail 32: next view previous',
  ]);
  // The last request opens the mail.
  expect(loadMessage.mock.calls.map(([{ paramLong1 }]) => paramLong1)).toEqual([32, 31, 32]);
  expect(open).toHaveBeenCalledWith('message-detail', expect.anything());
});

it.each([
  ['has posts for nobody', 0, () => Promise.resolve({ message: '' })],
  ['refuses the posts', 1, () => Promise.reject(new Refusal('No'))],
  ['does not answer', 0, () => Promise.reject(new Error('offline'))],
])('where the portal %s, it shows %i mails', async (_, count, load) => {
  loadTargetMessage.mockImplementation(load);
  expect(await signIn([], true)).toHaveLength(count);
});
