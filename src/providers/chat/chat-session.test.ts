import { Injectable } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import type { MockInstance } from 'vitest';
import type { Socket } from 'socket.io-client';
import { appState } from '@app/common/app-state';
import type { ChatMessage } from '@app/domain/chat/chat-message';
import type { UserInfo } from '@app/domain/session/user-info';
import { SessionEnd } from '@app/providers/session/session-end';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { ChatService } from './chat.service';
import { ChatSession } from './chat-session';
import { UiTool } from '@app/providers/ui/ui-tool';

/** The connection as far as the app sees it. */
class FakeSocket {
  connected = true;
  readonly sent: string[] = [];
  readonly listeners: [string, (payload: unknown) => void][] = [];

  on(event: string, listener: (payload: unknown) => void): void {
    this.listeners.push([event, listener]);
  }
  off(event: string, listener: unknown): void {
    const index = this.listeners.findIndex(([name, one]) => name === event && one === listener);
    if (index >= 0) this.listeners.splice(index, 1);
  }
  emit(_event: string, { messageType, content }: ChatMessage): void {
    this.sent.push(messageType + content);
  }
  hear(event: string, payload: unknown): void {
    this.listeners.filter(([name]) => name === event).forEach(([, listener]) => listener(payload));
  }
}

@Injectable()
class Room extends ChatSession {
  protected readonly channelId = 12;
  protected readonly kind = 'chat';
}

describe('a chat', () => {
  const uiTool = { warn: vi.fn(), toast: vi.fn(), showError: vi.fn() };
  const message = (chatHistoryId: number) =>
    ({ chatHistoryId, messageType: '1', content: 'x' }) as ChatMessage;
  let socket: FakeSocket;
  let history: ChatMessage[];
  let room: Room;
  let register: MockInstance<ChatService['registerSession']>;
  const ids = () => room.msgList().map(({ chatHistoryId }) => chatHistoryId);
  const settle = () => new Promise((resolve) => setTimeout(resolve));

  beforeEach(async () => {
    vi.clearAllMocks();
    TestBed.configureTestingModule({
      providers: [Room, provideTranslateService(), { provide: UiTool, useValue: uiTool }],
    });
    const chat = TestBed.inject(ChatService);
    history = [message(1)];
    register = vi.spyOn(chat, 'registerSession');
    vi.spyOn(chat, 'ensureConnected').mockResolvedValue();
    vi.spyOn(chat, 'pullChatHistory').mockImplementation(async () => ({ historyList: history }));
    vi.spyOn(chat, 'getChatContentBlacklist').mockResolvedValue({
      chatContentBlacklist: [{ id: 1, type: 2, content: 'slacker' }],
    });
    socket = new FakeSocket();
    appState.socket = socket as unknown as Socket;
    appState.userInfo = { credential: { associateId: 7, focusId: 1 } } as UserInfo;
    room = TestBed.inject(Room);
    await room.startSession();
    await settle();
  });
  afterEach(() => {
    appState.socket = null;
    appState.userInfo = null;
  });

  it('holds the history, what waited and what is said now', () => {
    socket.hear('7_12', [message(1), message(2)]);
    socket.hear('12', message(3));
    socket.hear('13', message(4));
    expect(ids()).toEqual([1, 2, 3]);
    socket.hear('12_7', { content: 'Too long' });
    expect(uiTool.warn).toHaveBeenCalledExactlyOnceWith('Too long');
  });

  it('leaves the room before it starts again, also while it is still connecting', async () => {
    socket.hear('12', message(2));
    await Promise.all([room.startSession(), room.startSession()]);
    await settle();
    expect([ids(), socket.sent]).toEqual([[1], ['0', '2', '0']]);
    socket.hear('12_7', { content: 'Too long' });
    expect(uiTool.warn).toHaveBeenCalledOnce();
  });

  it('loses its connection when the user leaves', () => {
    TestBed.inject(SessionEnd).announce();
    expect(appState.socket).toBeNull();
  });

  it('catches up when the connection was gone', async () => {
    socket.hear('12', message(2));
    history = [message(1), message(2), message(3)];
    register.mock.calls[0][0].enterRoom();
    await settle();
    expect(ids()).toEqual([1, 2, 3]);
    expect(socket.sent).toEqual(['0', '0']);
  });

  it('leaves no hole where more than a page was missed', async () => {
    history = [message(8), message(9)];
    register.mock.calls[0][0].enterRoom();
    socket.hear('7_12', history);
    await settle();
    expect(ids()).toEqual([8, 9]);
  });

  it('sends what may go out, while there is a connection', () => {
    const sent = ['  ', 'you slackers', ' Hi <b> '].map((text) => room.sendTextMessage(text));
    socket.connected = false;
    expect([...sent, room.sendTextMessage('Hi')]).toEqual([false, false, true, false]);
    expect(socket.sent).toEqual(['0', '1Hi &lt;b&gt;']);
    const told = ['community.chat.blocked', 'community.channelList.CannotConnect'];
    expect(uiTool.toast.mock.calls).toEqual(told.map((text) => [text]));
  });

  it('asks again for a blacklist that did not come, once the connection is back', async () => {
    const getBlacklist = vi.mocked(TestBed.inject(ChatService).getChatContentBlacklist);
    getBlacklist.mockRejectedValue(new Error('No network'));
    await room.startSession();
    await settle();
    getBlacklist.mockResolvedValue({ chatContentBlacklist: [{ id: 2, type: 2, content: 'dim' }] });
    register.mock.lastCall?.[0].enterRoom();
    await settle();
    expect(room.sendTextMessage('dimwit')).toBe(false);
  });

  it('leaves the listeners of others on the socket', () => {
    const other = vi.fn();
    socket.on('12', other);
    TestBed.resetTestingModule();
    expect(socket.listeners).toEqual([['12', other]]);
    expect(socket.sent).toEqual(['0', '2']);
  });
});

describe('the connection of the chat', () => {
  const user = (associateId: number) => ({ credential: { associateId } }) as UserInfo;
  let chat: ChatService;

  beforeEach(() => {
    TestBed.inject(AppDataService).set('MOBILE_SOCKET_HOST', 'http://localhost:1');
    chat = TestBed.inject(ChatService);
  });
  afterEach(() => {
    chat.disconnect();
    TestBed.inject(AppDataService).remove('MOBILE_SOCKET_HOST');
  });

  it('is one for each user, whoever asks for it', async () => {
    await Promise.all([chat.ensureConnected(user(7)), chat.ensureConnected(user(7))]);
    const first = appState.socket;
    first?.disconnect();
    await chat.ensureConnected(user(7));
    expect(appState.socket).toBe(first);
    expect(first?.active).toBe(true);
    // Another user logs in, and the first one returns before that connection is open.
    await Promise.all([8, 7, 8].map((id) => chat.ensureConnected(user(id))));
    expect(appState.socket).not.toBe(first);
    expect(appState.socket?.io.opts.query).toEqual({ associateId: 8 });
    chat.disconnect();
    expect(appState.socket).toBeNull();
  });

  it('takes the user into the open rooms, each time that it comes back', async () => {
    await chat.ensureConnected(user(7));
    const room = { id: 'chat-12-7', enterRoom: vi.fn(), leaveRoom: vi.fn() };
    const leave = chat.registerSession(room);
    expect(room.enterRoom).not.toHaveBeenCalled();
    appState.socket?.listeners('connect').forEach((listener) => (listener as () => void)());
    appState.socket?.listeners('connect').forEach((listener) => (listener as () => void)());
    expect(room.enterRoom).toHaveBeenCalledTimes(2);
    leave();
    appState.socket?.listeners('connect').forEach((listener) => (listener as () => void)());
    expect(room.enterRoom).toHaveBeenCalledTimes(2);
    expect(room.leaveRoom).not.toHaveBeenCalled();
  });
});
