/*
 * Edits one blacklist entry, held as a selected type and a separate content for each type. Typing
 * or picking an emoji writes the content of the selected type, and the same values decide whether
 * going back needs a question. Submitting merges the selected type and its content into the entry
 * from the page parameters and sends it as a new or a changed one.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { happyOutline } from 'ionicons/icons';
import { isBlank } from '@app/common/blank';
import { text } from '@app/common/text';
import { requestCredential } from '@app/common/credential';
import { EmojiPicker } from '@app/components/chat/emoji-picker';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { CustomField } from '@app/components/controls/form-field/custom-field';
import { TextField } from '@app/components/controls/form-field/text-field';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { CONTENT_TYPES } from '@app/domain/chat/blacklist';
import { WORD } from '@app/domain/chat/outgoing-text';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ChatService } from '@app/providers/chat/chat.service';
import { askBeforeBack } from '@app/providers/navigation/back-question';
import { currentPage } from '@app/providers/navigation/pages';
import { Forms } from '@app/providers/portal/forms';

/** Adds one emoji, or one word or phrase, to the blacklist, or changes it. */
@Component({
  selector: 'app-chat-content-blacklist-add',
  imports: [
    AppForm,
    ChoiceBar,
    CommonHeader,
    CustomField,
    EmojiPicker,
    IonContent,
    PageFooter,
    PageHeader,
    IonIcon,
    TextField,
    TranslatePipe,
  ],
  templateUrl: './chat-content-blacklist-add.page.html',
})
export class ChatContentBlacklistAddPage {
  private readonly chatService = inject(ChatService);
  private readonly forms = inject(Forms);

  protected readonly page = currentPage('chat-content-blacklist-add');
  /**
   * Stays unchanged as the state to compare with, and supplies the id and other fields when the
   * entry is sent.
   */
  private readonly entry = this.page.parameters.editChatContent;

  /**
   * A blank id means that the entry has not been stored yet. This selects both the request and the
   * success text in submit.
   */
  protected readonly isNew = isBlank(this.entry.id);
  protected readonly types = CONTENT_TYPES.map(({ value, label }) => ({
    value,
    label: text(label),
  }));
  /**
   * Converted to a number because it is compared strictly with WORD and must match the key used in
   * contents.
   */
  protected readonly type = signal(Number(this.entry.type));
  protected readonly isWord = computed(() => this.type() === WORD);
  /** The typed content for each type, so that it returns when the user switches back to that type. */
  private readonly contents = signal({ [Number(this.entry.type)]: this.entry.content });
  /**
   * A type for which nothing has been entered has no key yet and gives an empty text.
   */
  protected readonly content = computed(() => this.contents()[this.type()] ?? '');
  protected readonly isPicking = signal(false);
  /**
   * Contents of both the visible and the other types count. With "spam" as the original, "spams"
   * calls for the question, while "spam" or a blank field does not.
   */
  protected readonly goBack = askBeforeBack(() =>
    Object.values(this.contents()).some((one) => !isBlank(one) && one !== this.entry.content),
  );

  constructor() {
    addIcons({ happyOutline });
  }

  /**
   * Without an argument the type stays and only the emoji picker closes.
   */
  protected changeType(type = this.type()): void {
    this.type.set(type);
    this.isPicking.set(false);
  }

  /**
   * Copies the record, because a signal does not notify its readers when the same object is
   * changed in place.
   */
  protected take(content: string): void {
    this.contents.update((contents) => ({ ...contents, [this.type()]: content }));
    this.isPicking.set(false);
  }

  /**
   * An arrow function in a field, so it keeps its this when it is handed on as a value.
   */
  protected readonly submit = (): Promise<boolean> => {
    // The two methods are taken off the service and called on their own, so they have to work
    // without the service as this.
    const { saveChatContentToBlacklist, updateChatContentToBlacklist } = this.chatService;
    const send = this.isNew ? saveChatContentToBlacklist : updateChatContentToBlacklist;
    // The later fields win over those of the original entry. Content typed for a type that is not
    // selected is not sent.
    const entry = { ...this.entry, type: this.type(), content: this.content() };
    return this.forms.send(
      () => send({ ...entry, credential: requestCredential() }),
      this.isNew ? 'community.blacklist.added' : 'community.blacklist.updated',
    );
  };
}
