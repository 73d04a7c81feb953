import { inject, Injectable } from '@angular/core';
import { AppDataKeys } from '@app/common/app-data-keys';
import { appState } from '@app/common/app-state';
import { pause } from '@app/common/pause';
import type { ReduceRoleData } from '@app/domain/session/reduced-role';
import type { UserInfo } from '@app/domain/session/user-info';
import { Unsaved } from '@app/providers/navigation/unsaved';
import { AppDataService } from '@app/providers/storage/app-data.service';

/** The session that the portal's cookie holds; without a user after a logout. */
export interface TabSession {
  user: UserInfo | null;
  userName: string;
  token: string;
  /** How the user took the role of a colleague. */
  reducedRole?: ReduceRoleData;
}

export type LiveSession = TabSession & { user: UserInfo };

const NOBODY: TabSession = { user: null, userName: '', token: '' };
/** A tab that is busy, or in the background, answers late; one that the browser has frozen does not answer. */
const ANSWER_TIMEOUT_MS = 3000;
/** Every open tab holds a lock with such a name, so that the others know how many answers to wait for. */
const OPEN_TAB = 'open tab ';

type Message = { portal?: string } & (
  | { kind: 'question' }
  | { kind: 'leaving' }
  | { kind: 'unsent'; isUnsent: boolean }
  | { kind: 'answer'; session: TabSession }
  | { kind: 'change'; session: TabSession }
);

/**
 * The tabs of a browser share the portal's cookie, and with it the session: each tells the others of every login and
 * logout, and a new one asks them who is logged in.
 */
@Injectable({ providedIn: 'root' })
export class BrowserTabs {
  private readonly appData = inject(AppDataService);
  private readonly unsaved = inject(Unsaved);
  private channel?: BroadcastChannel;
  /** The session that this tab knows of: its own, or one that another tab has announced. */
  private session?: TabSession;
  private isStarting = false;
  private answerReceived?: Promise<unknown>;
  private resolveAnswer = (): void => undefined;
  private onUnsentReply: (isUnsent: boolean) => void = () => undefined;
  private readonly lock = `${OPEN_TAB}${Math.random()}`;

  /** Called when another tab has logged somebody in or out. */
  onChange: (session: TabSession) => void = () => undefined;

  /** Asks the other tabs who is logged in, while the start still looks for its portal. */
  join(): void {
    if (appState.isNative || !('BroadcastChannel' in window)) return;
    this.channel ??= this.open();
    this.isStarting = true;
    this.session = undefined;
    const answered = new Promise<void>((resolve) => (this.resolveAnswer = resolve));
    this.answerReceived = this.countOthers().then((others) =>
      others ? Promise.race([answered, pause(ANSWER_TIMEOUT_MS)]) : undefined,
    );
    this.send({ kind: 'question' });
  }

  /** The session of the other tabs. An answer that comes later is ignored, because it may be out of date. */
  async sessionOfOtherTabs(): Promise<LiveSession | undefined> {
    await this.answerReceived;
    this.isStarting = false;
    return isLive(this.session) ? this.session : undefined;
  }

  tell(session: TabSession): void {
    // This tab has taken the session over from another one, so the others know it.
    if (session.user === this.session?.user) return;
    this.session = session;
    this.send({ kind: 'change', session });
  }

  /** Whether the user has entered something in another tab, which loses its session with this one. */
  async isUnsentElsewhere(): Promise<boolean> {
    let waiting = await this.countOthers();
    if (!waiting) return false;
    const answered = new Promise<boolean>((resolve) => {
      this.onUnsentReply = (isUnsent) => {
        waiting--;
        if (isUnsent || !waiting) resolve(isUnsent);
      };
    });
    this.send({ kind: 'leaving' });
    return Promise.race([answered, pause(ANSWER_TIMEOUT_MS).then(() => false)]);
  }

  private open(): BroadcastChannel {
    void locks()?.request(this.lock, () => new Promise(() => undefined));
    const channel = new BroadcastChannel('kerova.session');
    channel.onmessage = ({ data }: MessageEvent<Message>) => this.take(data);
    return channel;
  }

  private take(message: Message): void {
    if (message.portal !== this.portal()) return;
    if (message.kind === 'question') return this.answer();
    if (message.kind === 'leaving')
      return this.send({ kind: 'unsent', isUnsent: this.unsaved.isHeld() });
    if (message.kind === 'unsent') return this.onUnsentReply(message.isUnsent);
    if (!this.isStarting && message.kind === 'answer') return;
    this.session = message.session;
    this.resolveAnswer();
    if (!this.isStarting) this.onChange(message.session);
  }

  private answer(): void {
    const { userInfo: user } = appState;
    const session = user && this.session ? { ...this.session, user } : NOBODY;
    this.send({ kind: 'answer', session });
  }

  private send(message: Message): void {
    this.channel?.postMessage({ portal: this.portal(), ...message });
  }

  private async countOthers(): Promise<number> {
    const { held = [] } = (await locks()?.query()) ?? {};
    return held.filter(({ name }) => name?.startsWith(OPEN_TAB) && name !== this.lock).length;
  }

  private portal(): string | undefined {
    return this.appData.get(AppDataKeys.PORTAL_URL);
  }
}

/** Browsers offer locks only to secure pages. */
function locks(): LockManager | undefined {
  return navigator.locks;
}

function isLive(session: TabSession | undefined): session is LiveSession {
  return !!session?.user;
}
