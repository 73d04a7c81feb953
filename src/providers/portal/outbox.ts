import { inject, Injectable } from '@angular/core';
import { appState } from '@app/common/app-state';
import { CommonLabel } from '@app/common/common-label';
import { reasonOf } from '@app/common/error-text';
import { pauseWhile } from '@app/common/pause';
import { text } from '@app/common/text';
import { onNetworkChange } from '@app/device/network';
import { withLockIfFree } from '@app/device/storage/locks';
import { EventsService } from '@app/providers/navigation/events.service';
import { currentRole } from '@app/providers/session/current-role';
import { beforeSessionEnd, onSessionEnd } from '@app/providers/session/session-end';
import { LogService } from '@app/providers/storage/log.service';
import { UiTool } from '@app/providers/ui/ui-tool';

const INTERVAL_MS = 5 * 60_000;

/** The result of sending one entry. Each has its own time limit, and a failure does not delay the others. */
export type Delivery =
  | 'arrived'
  /** Not sent yet: the portal was not reached, or something has to happen first. */
  | 'waits'
  | Problem;

/** A failure that the user must know of. It is shown once a login, even if the next pass fails in the same way. */
export interface Problem {
  /** What the portal said, or why the entry needs a decision, and what the user can do. */
  problem: string;
  /** Shows the entry to the user. */
  open?: () => Promise<unknown>;
  /** Runs when the user has read it and not opened the entry. Until then it is shown again after a restart. */
  whenRead?: () => Promise<unknown>;
}

/** Something that the user has saved and that has not reached the portal. */
export interface OutboxEntry {
  /** What the user calls it: the name of the task, or of the production record. */
  name: string;
  /** Tells a later entry of the same name apart. */
  id?: string;
  send(): Promise<Delivery>;
}

/** One kind of entries: those of the owner, oldest first. They are sent only while `currentRole` is the same. */
export type OutboxSource = (owner: string) => Promise<readonly OutboxEntry[]>;

/**
 * Sends what waits on the device, one entry after another, however many tabs are open: at each login and logout, when the
 * network is back, and every few minutes. Lists and counts load again when something has arrived.
 */
@Injectable({ providedIn: 'root' })
export class Outbox {
  private readonly events = inject(EventsService);
  private readonly log = inject(LogService);
  private readonly uiTool = inject(UiTool);
  private readonly sources = new Set<OutboxSource>();
  private readonly reported = new Set<string>();
  private reports = Promise.resolve();
  private session = new AbortController();
  private isStarted = false;

  constructor() {
    // The next user must not read what concerns this one.
    onSessionEnd(() => {
      this.session.abort();
      this.session = new AbortController();
      this.reported.clear();
    });
    // On a shared device it may be long until this user logs in again.
    beforeSessionEnd(() => this.send());
  }

  add(source: OutboxSource): void {
    this.sources.add(source);
  }

  start(): void {
    if (this.isStarted) return;
    this.isStarted = true;
    const send = (): void => void this.send();
    this.events.subscribe('reloadSideMenu', send);
    onNetworkChange(send);
    setInterval(send, INTERVAL_MS);
    send();
  }

  /** Never rejects. */
  async send(): Promise<void> {
    if (!UiTool.connected || !appState.userInfo) return;
    const owner = currentRole();
    await withLockIfFree('outbox', () => this.sendAll(owner));
    // Another user has logged in while the entries of the previous one were being sent.
    if (currentRole() !== owner) await this.send();
  }

  private async sendAll(owner: string): Promise<void> {
    let hasArrived = false;
    for (const source of this.sources) {
      for (const entry of await this.entriesOf(source, owner)) {
        if (currentRole() !== owner || !UiTool.connected) break;
        hasArrived = (await this.sendOne(entry, owner)) || hasArrived;
      }
    }
    if (hasArrived && currentRole() === owner) this.events.publish('outboxArrived');
  }

  private async entriesOf(source: OutboxSource, owner: string): Promise<readonly OutboxEntry[]> {
    try {
      return await source(owner);
    } catch (error) {
      this.log.logToLocal(`The outbox could not be read: ${reasonOf(error)}`, 'error');
      return [];
    }
  }

  private async sendOne(entry: OutboxEntry, owner: string): Promise<boolean> {
    try {
      const delivery = await entry.send();
      if (typeof delivery === 'object') this.report(entry, delivery, owner);
      return delivery === 'arrived';
    } catch (error) {
      this.log.logToLocal(`${entry.name} stays on the device: ${reasonOf(error)}`, 'error');
      return false;
    }
  }

  /** The alerts follow each other, and nothing waits for them. */
  private report({ name, id }: OutboxEntry, problem: Problem, owner: string): void {
    const report = [owner, name, id, problem.problem].join();
    if (this.reported.has(report) || currentRole() !== owner) return;
    this.reported.add(report);
    this.reports = this.reports
      .then(() => this.tell(name, problem, owner))
      .catch((error: unknown) => this.log.logToLocal(reasonOf(error), 'error'));
  }

  private async tell(name: string, { problem, open, whenRead }: Problem, owner: string) {
    // "View" would leave an open question behind, on top of the page of another entry.
    await pauseWhile(() => currentRole() === owner && this.uiTool.hasOpenOverlay());
    if (currentRole() !== owner) return;
    const answer = await this.uiTool.ask({
      title: text('common.notDelivered', { name }),
      message: problem,
      answers: open ? { open: 'common.view' } : {},
      cancel: CommonLabel.OK,
      mustAnswer: true,
      signal: this.session.signal,
    });
    if (currentRole() !== owner) return;
    await (answer === 'open' ? open : whenRead)?.();
  }
}
