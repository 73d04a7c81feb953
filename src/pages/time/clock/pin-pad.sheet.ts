/*
 * Runs a number pad through one or two steps and resolves with a person. An administrator's id
 * ("MA") is checked by the portal, after which `askForPin` switches the pad to the PIN ("MAP") if
 * the settings require one. A transition code ("MTC") is returned without a request. Taps and the
 * keyboard share the same methods, and `refuse` empties the pad to try again.
 */
import { Component, computed, inject, input, linkedSignal, OnInit } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { backspaceOutline, checkmark, close } from 'ionicons/icons';
import { appState } from '@app/common/app-state';
import { text } from '@app/common/text';
import {
  emptyPad,
  erased,
  PAD_MODES,
  type PadMode,
  shownDigits,
  withDigit,
} from '@app/domain/time/pin-pad';
import type { ClockAssociate } from '@app/domain/time/punch';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Portal } from '@app/providers/portal/portal';
import { ClockService } from '@app/providers/time/clock.service';
import { Sheet } from '@app/providers/ui/sheets';

/** Asks for an id and a PIN. After the portal has accepted both, it resolves with the person they belong to. */
@Component({
  selector: 'app-pin-modal',
  imports: [IonIcon, TranslatePipe],
  host: { '(document:keydown)': 'typeOnKeyboard($event)' },
  templateUrl: './pin-pad.sheet.html',
  styles: `
    .head > .icon {
      margin-inline: auto -12px;
    }
    output {
      justify-content: center;
      min-height: 56px;
      padding: 4px 12px;
      background: var(--surface);
    }
  `,
})
export class PinPadSheet extends Sheet<ClockAssociate> implements OnInit {
  private readonly clock = inject(ClockService);
  private readonly portal = inject(Portal);

  readonly mode = input<PadMode>('MA');
  /** The person whose PIN or code is requested. If an administrator is given, their id need not be entered. */
  readonly associate = input<ClockAssociate>();

  /**
   * Starts as the given person and is replaced by the administrator whose id was accepted. The PIN
   * request and the transition code are both built from it.
   */
  private readonly owner = linkedSignal(this.associate);
  /**
   * Blocks a second check and typing on the keyboard while a request is running.
   */
  private isChecking = false;
  /**
   * Holds the current step, which can differ from the `mode` input: after an accepted id the pad
   * is in "MAP" while the input still says "MA". Code that depends on the step therefore reads the
   * mode from here.
   */
  protected readonly pad = linkedSignal(() => emptyPad(this.mode()));
  protected readonly prompt = computed(() => PAD_MODES[this.pad().mode].prompt);
  protected readonly shown = computed(() => shownDigits(this.pad()));
  protected readonly upperKeys = [...'123456789'];

  constructor() {
    super();
    addIcons({ backspaceOutline, checkmark, close });
  }

  /**
   * Inputs are not set yet in the constructor, so a known administrator is handled here. With
   * `adminPinEnabled` off, this confirms the sheet at once.
   */
  ngOnInit(): void {
    const admin = this.associate();
    if (admin && this.mode() === 'MA') this.askForPin(admin);
  }

  protected type(digit: string): void {
    this.pad.update((pad) => withDigit(pad, digit));
  }

  protected erase(): void {
    this.pad.update(erased);
  }

  /**
   * A code is handled first, because it may be empty, whereas an empty id or PIN is refused
   * without asking the portal.
   */
  protected async check(): Promise<void> {
    if (this.isChecking) return;
    const { mode, digits } = this.pad();
    if (mode === 'MTC') return this.takeCode(digits);
    if (!digits) return this.refuse(text(mode === 'MA' ? 'home.invalidID' : 'home.invalidPIN'));
    this.isChecking = true;
    await (mode === 'MA' ? this.checkId(digits) : this.checkPin(digits));
    this.isChecking = false;
  }

  protected typeOnKeyboard({ key, target }: KeyboardEvent): void {
    // An alert can lie above the sheet, and keys pressed in it must not reach the pad.
    if (this.isChecking || (target instanceof Element && target.closest('ion-alert'))) return;
    if (/^\d$/.test(key)) this.type(key);
    if (key === 'Backspace') this.erase();
    // Enter on a focused button already clicks it. Handling the key here too would trigger a
    // second action.
    if (key === 'Enter' && !(target instanceof HTMLButtonElement)) void this.check();
  }

  /**
   * A failed call leaves the digits in place. A reply with a message is a refusal; without one,
   * the reply is the administrator.
   */
  private async checkId(externalAssociateId: string): Promise<void> {
    const request = { externalAssociateId, language: appState.language };
    const { ok, reply } = await this.portal.call(() => this.clock.validateAssociateAdmin(request));
    if (!ok) return;
    if (reply.message) this.refuse(reply.message);
    else this.askForPin(reply);
  }

  /**
   * If the settings ask for no PIN, the person is confirmed right away. The owner is set together
   * with the new step, since `checkPin` needs it.
   */
  private askForPin(admin: ClockAssociate): void {
    if (!this.clock.settings.adminPinEnabled) return this.confirm(admin);
    this.owner.set(admin);
    this.pad.set(emptyPad('MAP'));
  }

  /**
   * The reply is used just for its message; the person confirmed is the one in the request.
   */
  private async checkPin(pin: string): Promise<void> {
    const request = { ...this.owner(), language: appState.language, pin };
    const { ok, reply } = await this.portal.call(() => this.clock.validateAssociatePin(request));
    if (!ok) return;
    if (reply.message) this.refuse(reply.message);
    else this.confirm(request);
  }

  /**
   * Submitting an empty pad counts as canceling.
   */
  private takeCode(transitionCode: string): void {
    if (transitionCode) this.confirm({ ...this.owner(), transitionCode });
    else this.cancel();
  }

  /**
   * Keeps the step, so a wrong PIN doesn't lead back to the id.
   */
  private refuse(error: string): void {
    this.pad.update(({ mode }) => emptyPad(mode, error));
  }
}
