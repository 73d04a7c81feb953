import { computed, inject, Injectable, signal } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { pause } from '@app/common/pause';
import { text } from '@app/common/text';
import { SessionEnded } from '@app/domain/portal/reply-check';
import { mayHaveArrived } from '@app/domain/portal/sending';
import { type ClockPunch, newPunch, nextStep, PunchType, replyText } from '@app/domain/time/punch';
import { isSamePunch, NO_ATTEMPT, pressed, sent, stamped } from '@app/domain/time/punch-attempt';
import { Pages } from '@app/providers/navigation/pages';
import { Portal } from '@app/providers/portal/portal';
import { currentRole } from '@app/providers/session/current-role';
import { ClockService } from '@app/providers/time/clock.service';
import { Sheets } from '@app/providers/ui/sheets';
import { PinPadSheet } from './pin-pad.sheet';
import { PunchAlerts } from './punch-alerts';
import { TransitionSheet } from './transition.sheet';

/** The result of the last attempt. */
export interface Outcome {
  type?: PunchType;
  /** The clock's message, or the key of a text that says why there is none. */
  message: string;
  isAnswer: boolean;
}

/** Ignores the second tap of a double tap, which could hit a button that has just appeared. */
const DOUBLE_TAP_MS = 300;
const NOT_RECORDED = 'clock.notRecorded';
/** The punch was sent without getting a reply, so the clock may have recorded it. */
const NOT_CONFIRMED = 'clock.notConfirmed';

/**
 * Handles a punch from the tap on its button to the clock's reply. Nothing is sent again unless the user confirms it.
 */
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

  /** Makes the punch with which the page was opened, unless the user has left the page. */
  async begin(type: PunchType): Promise<void> {
    await this.opened;
    if (this.pages.current() === 'clock') await this.createPunch(type);
  }

  createPunch(type: PunchType): Promise<void> {
    return this.runExclusive(async () => {
      this.outcome.set(undefined);
      this.attempt.update((attempt) => pressed(attempt, type, Date.now()));
      const punch = newPunch(this.credential, type);
      if (!(await this.call(() => this.clock.checkLocation())).ok) return;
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

  /** Runs an action unless another one is running. The buttons stay disabled until its last alert is closed. */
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
    const { ok, reply: trans } = await this.call(() => this.clock.enterTrans(punch));
    if (!ok) return;
    const completed = await this.sheets.open(TransitionSheet, { trans });
    if (completed) await this.processPunch(completed);
    else this.note(NOT_RECORDED);
  }

  private async processPunch(punch: ClockPunch): Promise<void> {
    // On a shared device, another user may have logged in before the question is answered.
    if (this.role !== currentRole()) return;
    const now = Date.now();
    this.attempt.update((attempt) => sent(attempt, now));
    await this.send(stamped(punch, this.attempt(), now));
  }

  private async send(punch: ClockPunch): Promise<void> {
    const request = () => this.clock.processPunch(punch);
    const { reply, error } = await this.call(request, (error) =>
      error instanceof SessionEnded && punch !== this.clock.unanswered
        ? NOT_RECORDED
        : NOT_CONFIRMED,
    );
    // That request has changed nothing: an earlier punch whose reply was lost can still be sent again.
    if (error instanceof SessionEnded) return;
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
    // Set before the page opens, so that the message is there even if the page can't be loaded.
    this.note(NOT_RECORDED);
    const answered = await this.pages.open('attestation', { associate });
    if (answered) return this.processPunch(answered);
    if (answered === null) return this.end(NOT_RECORDED);
    // Back, unlike Cancel, keeps the attempt with its times. A user who has also left the clock gets an alert, as they
    // can't see the message there.
    if (this.pages.current() !== 'clock' && this.role === currentRole())
      await this.alerts.showError(text('clock.punchAbandoned'));
  }

  private async done(reply: ClockPunch): Promise<void> {
    const answer = replyText(reply);
    this.end(answer || 'clock.noAnswerText', { isAnswer: !!answer });
    await this.alerts.showAnswer(answer || text('clock.noAnswerText'));
  }

  /** Sends a request of the clock. A failure ends the attempt. */
  private async call<T>(
    request: () => Promise<T>,
    outcomeOf: (error: unknown) => string = () => NOT_RECORDED,
  ) {
    const result = await this.portal.call(request, { silent: true });
    if (result.ok) return result;
    this.end(outcomeOf(result.error));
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
