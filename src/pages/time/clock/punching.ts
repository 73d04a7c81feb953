import { computed, inject, Injectable, signal } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { pause } from '@app/common/pause';
import { text } from '@app/common/text';
import { mayHaveArrived } from '@app/domain/portal/sending';
import { type ClockPunch, newPunch, nextStep, PunchType, replyText } from '@app/domain/time/punch';
import { isSamePunch, NO_ATTEMPT, pressed, sent, stamped } from '@app/domain/time/punch-attempt';
import { Pages } from '@app/providers/navigation/pages';
import { Portal } from '@app/providers/portal/portal';
import { ClockService, currentRole } from '@app/providers/time/clock.service';
import { Sheets } from '@app/providers/ui/sheets';
import { PinPadSheet } from './pin-pad.sheet';
import { PunchAlerts } from './punch-alerts';
import { TransitionSheet } from './transition.sheet';

/** What became of the last press. */
export interface Outcome {
  type?: PunchType;
  /** The clock's answer, or a key that tells why there is none. */
  message: string;
  isAnswer: boolean;
}

/** The second half of a double tap must not press a button that has just appeared under the finger. */
const DOUBLE_TAP_MS = 300;
const NOT_RECORDED = 'clock.notRecorded';
/** The punch was sent, and the clock may have taken it. */
const NOT_CONFIRMED = 'clock.notConfirmed';

/** Leads a punch from the press to the clock's answer. Nothing is sent again unless the associate says so. */
@Injectable()
export class Punching {
  private readonly alerts = inject(PunchAlerts);
  private readonly clock = inject(ClockService);
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly sheets = inject(Sheets);

  private readonly credential = requestCredential();
  private readonly role = currentRole();
  private readonly attempt = signal(NO_ATTEMPT);

  readonly isBusy = signal(false);
  readonly overrideMode = computed(() => !!this.attempt().override);
  readonly outcome = signal<Outcome | undefined>(undefined);

  /** Locks the buttons for a moment: one of them appears under the finger that opened the page. */
  private readonly opened = this.runExclusive(() => Promise.resolve());

  /** The punch with which the page was opened, unless the user has gone back meanwhile. */
  async begin(type: PunchType): Promise<void> {
    await this.opened;
    if (this.pages.current() === 'clock') await this.createPunch(type);
  }

  createPunch(type: PunchType): Promise<void> {
    return this.runExclusive(async () => {
      this.outcome.set(undefined);
      this.attempt.update((attempt) => pressed(attempt, type, Date.now()));
      const punch = newPunch(this.credential, type, this.clock.clockId);
      if (!(await this.call(() => this.clock.checkLocation(), NOT_RECORDED)).ok) return;
      const { unanswered } = this.clock;
      if (!this.overrideMode() && isSamePunch(unanswered, punch, Date.now()))
        return this.send(unanswered);
      await (type === PunchType.TRANS ? this.enterTrans(punch) : this.processPunch(punch));
    });
  }

  toOverrideMode(): Promise<void> {
    return this.runExclusive(async () => {
      const askedAt = Date.now();
      const admin = await this.sheets.open(PinPadSheet, { mode: 'MA' });
      if (!admin) return;
      const override = { adminId: admin.associateId, askedAt };
      this.attempt.update((attempt) => ({ ...attempt, override }));
    });
  }

  /** No button acts until the last alert of this action has been closed. */
  private async runExclusive(action: () => Promise<void>): Promise<void> {
    if (this.isBusy()) return;
    this.isBusy.set(true);
    try {
      await action();
      await pause(DOUBLE_TAP_MS);
    } finally {
      this.isBusy.set(false);
    }
  }

  private async enterTrans(punch: ClockPunch): Promise<void> {
    const { ok, reply: trans } = await this.call(() => this.clock.enterTrans(punch), NOT_RECORDED);
    if (!ok) return;
    const completed = await this.sheets.open(TransitionSheet, { trans });
    if (completed) await this.processPunch(completed);
    else this.note(NOT_RECORDED);
  }

  private async processPunch(punch: ClockPunch): Promise<void> {
    // On a shared device a question can outlast the user who was asked.
    if (this.role !== currentRole()) return;
    const now = Date.now();
    this.attempt.update((attempt) => sent(attempt, now));
    await this.send(stamped(punch, this.attempt(), now));
  }

  private async send(punch: ClockPunch): Promise<void> {
    const request = () => this.clock.processPunch(punch);
    const { reply, error } = await this.call(request, NOT_CONFIRMED);
    const isLost = typeof error === 'object' && mayHaveArrived(error);
    this.clock.unanswered = isLost ? punch : undefined;
    if (reply) await this[nextStep(reply)](reply);
  }

  private async refused(reply: ClockPunch): Promise<void> {
    this.end(NOT_CONFIRMED);
    await this.alerts.showError(replyText(reply));
  }

  private async confirm(reply: ClockPunch): Promise<void> {
    // Yes appears where some of the punch buttons are.
    await pause(DOUBLE_TAP_MS);
    const isConfirmed = await this.alerts.confirm(replyText(reply));
    if (isConfirmed) await this.processPunch({ ...reply, confirmed: true });
    else this.end(NOT_RECORDED);
  }

  private async attest(associate: ClockPunch): Promise<void> {
    // Said first, so that it also stands there when the page cannot be loaded.
    this.note(NOT_RECORDED);
    const answered = await this.pages.open('attestation', { associate });
    if (answered) return this.processPunch(answered);
    if (answered === null) return this.end(NOT_RECORDED);
    // Back, unlike Cancel, leaves the attempt open with its times. Whoever left the clock too cannot see its note.
    if (this.pages.current() !== 'clock' && this.role === currentRole())
      await this.alerts.showError(text('clock.punchAbandoned'));
  }

  private async done(reply: ClockPunch): Promise<void> {
    const answer = replyText(reply);
    this.end(answer || 'clock.noAnswerText', { isAnswer: !!answer });
    await this.alerts.showAnswer(answer || text('clock.noAnswerText'));
  }

  /** A failure ends the attempt. */
  private async call<T>(request: () => Promise<T>, outcomeOfFailure: string) {
    const result = await this.portal.call(request, { silent: true });
    if (result.ok) return result;
    this.end(outcomeOfFailure);
    if ('error' in result) await this.alerts.showError(result.error);
    return result;
  }

  private end(message: string, how?: Pick<Outcome, 'isAnswer'>): void {
    this.note(message, how);
    this.attempt.set(NO_ATTEMPT);
  }

  private note(message: string, { isAnswer } = { isAnswer: false }): void {
    this.outcome.set({ type: this.attempt().type, message, isAnswer });
  }
}
