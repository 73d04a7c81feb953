/*
 * Presents the conversation in two views, a landing view and the chat, and starts the session when
 * it opens. Typed and spoken questions both go to the chat session, which reports whether they
 * were sent; a text that was not sent stays in, or is added to, the draft. Opening from the
 * footer, returning to the landing view and closing share one motion timer, whose follow-up step
 * does the actual change. An effect keeps the conversation scrolled to its end.
 */
import {
  afterNextRender,
  Component,
  computed,
  DestroyRef,
  effect,
  ElementRef,
  inject,
  Injector,
  input,
  OnInit,
  signal,
  viewChild,
} from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { close, createOutline, keypadOutline, mic, send, sparkles } from 'ionicons/icons';
import { appState } from '@app/common/app-state';
import { PageFooter } from '@app/components/controls/page-bars';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { UiTool } from '@app/providers/ui/ui-tool';
import { greetingName } from '@app/domain/chat/assistant';
import { ChatContentType } from '@app/domain/chat/chat-message';
import { HtmlPipe } from '@app/pipes/html.pipe';
import { Dictation } from '@app/providers/speech/dictation';
import { Sheet } from '@app/providers/ui/sheets';
import { IlvoChatSessionService } from './ilvo-chat-session';

/** A quick link leads straight to the keyboard, the footer to the microphone. */
export type IlvoOrigin = 'footer' | 'quicklink';

/**
 * Read once when this code loads. With reduced motion the delay is 0, but the follow-up step still
 * runs from a timer and not at once.
 */
const MOTION_MS = matchMedia('(prefers-reduced-motion: reduce)').matches ? 0 : 720;
const SCROLL_AFTER_MS = 100;
const SCROLL_MS = 300;

/** Texts, which the portal may leave unnamed, and pictures. */
const SHOWN: readonly unknown[] = [undefined, null, ChatContentType.Text, ChatContentType.Image];

/** The assistant: a conversation, by keyboard or by voice. */
@Component({
  selector: 'app-ilvo-voice-chat',
  imports: [HtmlPipe, IonContent, PageFooter, IonIcon, TranslatePipe],
  providers: [Dictation, IlvoChatSessionService],
  templateUrl: './ilvo.sheet.html',
  styleUrl: './ilvo.sheet.css',
})
export class IlvoSheet extends Sheet<never> implements OnInit {
  readonly origin = input<IlvoOrigin>('footer');

  private readonly uiTool = inject(UiTool);
  private readonly injector = inject(Injector);
  protected readonly chat = inject(IlvoChatSessionService);
  protected readonly voice = inject(Dictation);
  private readonly content = viewChild.required(IonContent);
  private readonly text = viewChild<ElementRef<HTMLTextAreaElement>>('text');

  protected readonly view = signal<'landing' | 'chat'>('landing');
  /** The assistant's picture moves, and there is nothing else. */
  protected readonly isMoving = signal(false);
  private motion?: ReturnType<typeof setTimeout>;
  /**
   * Set at the first dismissal and not reset, since the sheet closes after it.
   */
  private isLeaving = false;

  protected readonly name = greetingName(appState.userInfo?.associateName);
  protected readonly messages = computed(() =>
    this.chat
      .msgList()
      .filter(({ deleted, contentType }) => !deleted && SHOWN.includes(contentType)),
  );

  constructor() {
    super();
    addIcons({ close, createOutline, keypadOutline, mic, send, sparkles });
    effect((onCleanup) => {
      // These four reads discard their results; they are here to make the effect run again when a
      // message, a pending question, the view or the voice popup changes.
      this.messages().at(-1);
      this.chat.draft.pending();
      this.view();
      this.voice.showCustomPopup();
      const scrolling = setTimeout(
        () => void this.content().scrollToBottom(SCROLL_MS),
        SCROLL_AFTER_MS,
      );
      // Cancels a scroll that is still waiting. Two messages 50 ms apart cause one scroll, 150 ms
      // after the first.
      onCleanup(() => clearTimeout(scrolling));
    });
    // Keeps a motion's follow-up step from running on a sheet that is already gone.
    inject(DestroyRef).onDestroy(() => clearTimeout(this.motion));
  }

  ngOnInit(): void {
    // The origin is an input and has its value from here on, not yet in the constructor. A quick
    // link skips the motion; the footer's opening ends after 720 ms by clearing isMoving.
    if (this.origin() === 'quicklink') this.openChatView();
    else this.move(() => this.isMoving.set(false));
    void this.chat.startSession();
  }

  protected openChatView(): void {
    this.view.set('chat');
  }

  protected useKeyboard(): void {
    this.openChatView();
    // The field may not exist until the chat view is rendered, so the focus waits for that. The
    // injector is passed because a tap handler runs outside an injection context.
    afterNextRender(() => this.text()?.nativeElement.focus(), { injector: this.injector });
  }

  protected openLandingWithAnimation(): void {
    if (this.isMoving() || this.view() === 'landing') return;
    this.move(() => {
      // The view changes at the end of the motion, so for its duration the view is still chat
      // while isMoving is true.
      this.view.set('landing');
      this.isMoving.set(false);
    });
  }

  protected sendMsg(): void {
    if (!this.chat.sendTextMessage(this.chat.draft.text())) return;
    // Only after a successful send: clearing the draft earlier would lose a question that could
    // not go out.
    this.chat.draft.finish();
    this.openChatView();
  }

  /** Sends at once what was said. Without a connection, the text goes into the field. */
  protected speak(): void {
    void this.voice.voiceToText((said) => {
      if (!this.chat.sendTextMessage(said)) this.chat.addToDraft(said);
      // Done in both cases, so the user sees either the question on its way or the text left in
      // the field.
      this.openChatView();
    });
  }

  protected async confirmClearHistory(): Promise<void> {
    const isSure = await this.uiTool.confirm('sollant.ilvo.clearHistoryConfirm', {
      title: 'common.warn',
      yes: 'common.ok',
      no: 'common.cancel',
      danger: true,
    });
    if (isSure) await this.chat.clearHistoryByChannel();
  }

  protected dismiss(): void {
    // A second call would restart the timer: dismissed at 0 and again at 500 ms, the sheet would
    // close at 1220 ms instead of 720.
    if (this.isLeaving) return;
    this.isLeaving = true;
    this.voice.cancelVoiceRecognition();
    // isMoving stays true until the sheet is closed, which also blocks a return to the landing
    // view meanwhile.
    this.move(() => this.cancel());
  }

  private move(then: () => void): void {
    this.isMoving.set(true);
    // A new motion drops the follow-up of the one before it, so each follow-up must itself clear
    // isMoving or close the sheet. Dismissing 300 ms into the opening discards the opening's step
    // and closes at 1020 ms.
    clearTimeout(this.motion);
    this.motion = setTimeout(then, MOTION_MS);
  }
}
