import { inject, Injectable } from '@angular/core';
import { AlertController } from '@ionic/angular/alert-controller';
import type { AlertButton, AlertInput } from '@ionic/core/components';
import { CommonLabel } from '@app/common/common-label';
import { messageHtml } from '@app/common/escape-html';
import { text, TextParams } from '@app/common/text';
import { Pages } from '@app/providers/navigation/pages';
import { closeOnBack } from './close-on-back';

/** Each text of a question is a text key or a finished text. */
export interface Question<A extends string> {
  title: string;
  message?: string;
  /** For the placeholders of title and message. */
  params?: TextParams;
  /** In place of the message: markup that went through `sanitizeHtml`. */
  sanitizedHtml?: string;
  /** The button of each answer. The first is the main one. */
  answers: Partial<Record<A, string>>;
  /** The answer that destroys something. */
  danger?: NoInfer<A>;
  /** What the button that gives no answer says in place of "Cancel"; null leaves it out. */
  cancel?: string | null;
  /** Only a button closes it: neither Back nor a tap beside it. */
  mustAnswer?: boolean;
  /** Closes it without an answer. */
  signal?: AbortSignal;
}

export interface ConfirmOptions {
  params?: TextParams;
  title?: string;
  yes?: string;
  no?: string;
  /** Yes destroys something. */
  danger?: boolean;
}

export interface PromptOptions {
  message?: string;
  params?: TextParams;
  value?: string;
  placeholder?: string;
  type?: 'text' | 'textarea' | 'number' | 'password';
  maxLength?: number;
  ok?: string;
  /** Closes it without an answer. */
  signal?: AbortSignal;
}

/** Draws the alerts of `UiTool`. */
@Injectable({ providedIn: 'root' })
export class Alerts {
  private readonly controller = inject(AlertController);
  private readonly pages = inject(Pages);
  /** What is on the screen is not shown again: after a second tap, or when several requests fail together. */
  private readonly open = new Set<string>();

  async ask<A extends string>(question: Question<A>): Promise<A | undefined> {
    const closed = await this.show(question);
    return (Object.keys(question.answers) as A[]).find((answer) => answer === closed?.role);
  }

  async confirm(message: string, options: ConfirmOptions = {}): Promise<boolean> {
    const answer = await this.ask({
      title: options.title ?? 'common.confirm',
      message,
      params: options.params,
      answers: { yes: options.yes ?? 'common.yes' },
      danger: options.danger ? 'yes' : undefined,
      cancel: options.no ?? 'common.no',
    });
    return answer === 'yes';
  }

  async prompt(title: string, options: PromptOptions = {}): Promise<string | undefined> {
    const { message, params, value = '', placeholder = '', type, maxLength, ok, signal } = options;
    const input: AlertInput = {
      name: 'typed',
      type,
      value,
      placeholder: text(placeholder),
      attributes: { 'aria-label': text(title, params), maxlength: maxLength },
    };
    const answers = { ok: ok ?? CommonLabel.OK };
    const closed = await this.show({ title, message, params, answers, signal }, [input]);
    return closed?.role === 'ok' ? closed.data?.values.typed : undefined;
  }

  private async show<A extends string>(question: Question<A>, inputs: AlertInput[] = []) {
    const header = text(question.title, question.params);
    const message =
      question.sanitizedHtml ?? messageHtml(text(question.message ?? '', question.params));
    const content = header + message;
    if (this.open.has(content)) return undefined;
    this.open.add(content);
    try {
      const alert = await this.controller.create({
        header,
        message,
        inputs,
        buttons: buttonsOf(question),
        // A tap beside would drop what was typed.
        backdropDismiss: !question.mustAnswer && !inputs.length,
        // The look is the same on every system, so the style sheet restyles only one mode.
        mode: 'md',
        htmlAttributes: header ? {} : { 'aria-label': CommonLabel.WARN },
      });
      const closing = alert.onWillDismiss();
      const closed = alert.onDidDismiss<{ values: { typed: string } }>();
      if (!question.mustAnswer) closeOnBack(alert, this.pages.leftByBrowser);
      alert.addEventListener('keydown', confirmOnEnter);
      await alert.present();
      if (question.signal?.aborted) void alert.dismiss();
      question.signal?.addEventListener('abort', () => void alert.dismiss());
      // A long message scrolls, also by keyboard.
      const body = alert.querySelector<HTMLElement>('.alert-message');
      if (body && body.scrollHeight > body.clientHeight) body.tabIndex = 0;
      alert.querySelector<HTMLElement>('.alert-input')?.focus();
      await closing;
      return closed;
    } finally {
      this.open.delete(content);
    }
  }
}

/** In a field of one line, Enter or the keyboard's Go is a tap on the main button. */
function confirmOnEnter(this: HTMLElement, event: KeyboardEvent): void {
  if (event.key !== 'Enter' || !(event.target instanceof HTMLInputElement)) return;
  event.preventDefault();
  this.querySelector<HTMLElement>('.alert-button.primary')?.click();
}

function buttonsOf<A extends string>({ answers, danger, cancel }: Question<A>): AlertButton[] {
  const buttons = (Object.entries(answers) as [A, string][]).map(([role, label], index) => ({
    text: text(label),
    role,
    cssClass: role === danger ? 'danger' : index === 0 ? 'primary' : undefined,
  }));
  if (cancel === null) return buttons;
  const cancelButton = { text: text(cancel ?? 'common.cancel'), role: 'cancel' };
  // Cancel stands left of one answer, and below a column of several.
  return buttons.length > 1 ? [...buttons, cancelButton] : [cancelButton, ...buttons];
}
