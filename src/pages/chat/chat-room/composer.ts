import {
  afterRenderEffect,
  Component,
  computed,
  ElementRef,
  inject,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { add, close, happyOutline, mic, send } from 'ionicons/icons';
import { EmojiPicker } from '@app/components/chat/emoji-picker';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ChatService } from '@app/providers/chat/chat.service';
import { ChatDraft } from '@app/providers/chat/chat-drafts';
import { whileShown } from '@app/providers/navigation/page-lifecycle';
import { Dictation } from '@app/providers/speech/dictation';
import { ChatRoom } from './chat-room';
import { ChosenMedia } from './chosen-media';
import { MediaChooser } from './media-chooser';
import { MessageActions } from './message-actions';
import { MessageQuote } from './message-quote';
import { PendingMessages } from './pending-messages';

/** About the number of letters that fit between the buttons on a phone. */
const SHORT_TEXT = 16;

/** The field for typing, dictating and editing messages, which are sent together with photos and videos. */
@Component({
  selector: 'app-chat-composer',
  imports: [ChosenMedia, EmojiPicker, IonIcon, MessageQuote, TranslatePipe],
  providers: [Dictation, MediaChooser],
  templateUrl: './composer.html',
  styleUrl: './composer.css',
})
export class Composer {
  /** Emits when a new message was sent, but not after an edit. */
  readonly sent = output();

  private readonly actions = inject(MessageActions);
  private readonly chatService = inject(ChatService);
  private readonly pending = inject(PendingMessages);
  protected readonly chooser = inject(MediaChooser);
  protected readonly draft = inject(ChatDraft);
  protected readonly room = inject(ChatRoom);
  protected readonly voice = inject(Dictation);
  private readonly field = viewChild.required<ElementRef<HTMLTextAreaElement>>('field');

  readonly isEmojiPickerVisible = signal(false);
  protected readonly isLong = computed(() => this.draft.text().length > SHORT_TEXT);
  private isSavingEdit = false;

  constructor() {
    addIcons({ add, close, happyOutline, mic, send });
    whileShown(() => () => this.voice.cancelVoiceRecognition());
    // Adjusts the field's height to the text, since older web views don't support `field-sizing`.
    afterRenderEffect(() => {
      const field = this.field().nativeElement;
      // A binding would miss a text that is typed and sent within one frame.
      if (field.value !== this.draft.text()) {
        field.value = this.draft.text();
        field.scrollTop = field.scrollHeight;
      }
      field.style.height = '';
      if (field.value) field.style.height = `${field.scrollHeight}px`;
    });
    afterRenderEffect(() => {
      if (this.draft.quote() || this.draft.edited()) this.field().nativeElement.focus();
    });
  }

  protected type(text: string): void {
    this.draft.type(text);
    if (!text.trim()) this.voice.cancelVoiceRecognition();
  }

  protected insertEmoji(emoji: string): void {
    const field = this.field().nativeElement;
    field.setRangeText(emoji, field.selectionStart, field.selectionEnd, 'end');
    this.draft.type(field.value);
  }

  /** Appends the dictated text to the typed one. The user still has to send it. */
  protected dictate(): void {
    void this.voice.voiceToText((said) => {
      const typed = this.draft.text();
      this.draft.type(typed.trim() ? `${typed} ${said}` : said);
    });
  }

  /**
   * Enter sends the message, except on touch devices. There it is the only key for a new line, and scanners end each
   * code with it.
   */
  protected sendOnEnter(key: Event): void {
    if (matchMedia('(pointer: coarse)').matches) return;
    if (key instanceof KeyboardEvent && key.isComposing) return;
    key.preventDefault();
    void this.send();
  }

  /** Sends the draft. It stays in the field if there is no connection or if it contains a blocked word. */
  protected async send(): Promise<void> {
    const { draft, pending } = this;
    if (this.isSavingEdit || !this.chatService.checkConnection()) return;
    if (draft.text().trim() && !(await this.sendText())) return;
    if (!draft.hasMedia()) return;
    const videos = draft.videos();
    const photos = draft.photos();
    draft.videos.set([]);
    for (const video of videos) void pending.sendVideo(video);
    draft.photos.set(photos.filter((photo) => !pending.sendPhoto(photo)));
    this.sent.emit();
  }

  private async sendText(): Promise<boolean> {
    const content = this.room.outgoingHtml(this.draft.text());
    if (!content) return false;
    const edited = this.draft.edited();
    if (edited) {
      this.isSavingEdit = true;
      const saving = this.actions.saveEdit(edited, content);
      if (!(await saving.finally(() => (this.isSavingEdit = false)))) return false;
    } else {
      if (!this.pending.sendText(content, this.draft.quote())) return false;
      this.sent.emit();
    }
    this.voice.cancelVoiceRecognition();
    this.draft.finish();
    return true;
  }
}
