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

/** About so many letters fit between the buttons on a phone. */
const SHORT_TEXT = 16;

/** Where a message is typed, dictated or edited, and sent with its photos and videos. */
@Component({
  selector: 'app-chat-composer',
  imports: [ChosenMedia, EmojiPicker, IonIcon, MessageQuote, TranslatePipe],
  providers: [Dictation, MediaChooser],
  templateUrl: './composer.html',
  styleUrl: './composer.css',
})
export class Composer {
  /** Something new has gone out; an edit does not count. */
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
    // Grows with its text: `field-sizing` is missing in older web views.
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

  /** What was said is added to the text that stands there by then; the user sends it. */
  protected dictate(): void {
    void this.voice.voiceToText((said) => {
      const typed = this.draft.text();
      this.draft.type(typed.trim() ? `${typed} ${said}` : said);
    });
  }

  /** Not on a touch device: Enter is its only way to a new line, and a scanner that types ends each code with it. */
  protected sendOnEnter(key: Event): void {
    if (matchMedia('(pointer: coarse)').matches) return;
    if (key instanceof KeyboardEvent && key.isComposing) return;
    key.preventDefault();
    void this.send();
  }

  /** Without a connection, or with a blocked word, the draft stays as it is. */
  protected async send(): Promise<void> {
    const { draft, pending } = this;
    if (this.isSavingEdit || !this.chatService.checkConnection()) return;
    if (draft.text().trim() && !(await this.sendText())) return;
    if (!draft.hasMedia()) return;
    const [videos, photos] = [draft.videos(), draft.photos()];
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
