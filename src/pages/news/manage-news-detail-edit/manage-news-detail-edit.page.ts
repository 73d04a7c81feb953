/*
 * Lets the user edit the subject and the texts of a post, and saves them through the portal. The
 * post as opened stays untouched as the baseline, while edits go into a copy held by a signal.
 * Plain inputs and rich-text controls both write to that copy through one method. On saving, the
 * copy is merged with a freshly loaded record before it is sent, and the portal's reply becomes
 * the answer of the page.
 */
import { Component, inject, signal } from '@angular/core';
import { FormControl } from '@angular/forms';
import { IonContent } from '@ionic/angular/ion-content';
import { timeZoneCredential } from '@app/common/credential';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { CustomField } from '@app/components/controls/form-field/custom-field';
import { TextField } from '@app/components/controls/form-field/text-field';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { RichTextEditor } from '@app/components/controls/rich-text-editor/rich-text-editor';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { POST_RULES } from '@app/domain/news/manage-news';
import { shownMedia } from '@app/domain/news/media';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { NewsService } from '@app/providers/news/news.service';
import { editedRecord } from '@app/providers/portal/meanwhile';
import { Portal } from '@app/providers/portal/portal';
import { UiTool } from '@app/providers/ui/ui-tool';
import { NewsMedia } from '../news-media';

interface BodyField {
  name: 'body' | 'body1' | 'body2';
  label: string;
  missing: string;
}

/**
 * A lower bound for the limit rather than a fixed one, as a text that is already longer keeps its
 * own length.
 */
const MAX_TEXT_LENGTH = 255;
/**
 * Matches a tag or an entity: "<b>" and "&amp;" count as markup, but "a < b" and "R&D" do not.
 * There is no g flag, with which test() would remember its position between calls.
 */
const MARKUP = /<\/?[a-z][^>]*>|&#?\w+;/i;

/** The texts of a post, by its layout. */
const FIELDS: Partial<Record<number, BodyField[]>> = {
  1: [{ name: 'body', label: 'common.body', missing: 'news.bodyRequired' }],
  2: [
    {
      name: 'body',
      label: 'supervisor.messageDetail.Purpose',
      missing: 'supervisor.messageEdit.Purposeisrequired',
    },
    {
      name: 'body1',
      label: 'supervisor.messageDetail.Action',
      missing: 'supervisor.messageEdit.Actionisrequired',
    },
    {
      name: 'body2',
      label: 'supervisor.messageDetail.SupportingInformation',
      missing: 'supervisor.messageEdit.Supportingisrequired',
    },
  ],
};

/** Edits the texts of a post. Its pictures can't be changed. */
@Component({
  selector: 'app-manage-news-detail-edit',
  imports: [
    AppForm,
    CommonHeader,
    CustomField,
    IonContent,
    PageFooter,
    PageHeader,
    NewsMedia,
    RichTextEditor,
    TextField,
    TranslatePipe,
  ],
  templateUrl: './manage-news-detail-edit.page.html',
  styles: `
    :host ::ng-deep [contenteditable] {
      white-space: normal;
    }
  `,
})
export class ManageNewsDetailEditPage {
  private readonly news = inject(NewsService);
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);
  private readonly page = currentPage('manage-news-detail-edit');

  /**
   * The baseline for the merge and for the check on unsaved changes. It must not be modified, or
   * edits would no longer be noticed.
   */
  private readonly opened = this.page.parameters.requestDetailData;
  protected readonly post = signal(this.opened);
  private readonly edited = editedRecord(POST_RULES, this.opened, () =>
    this.news.loadMessageForMessageBoard({
      ...this.page.parameters.query,
      credential: timeZoneCredential(),
    }),
  );
  /**
   * Built once from the opened post, so a field keeps its kind of editor and its limit while the
   * user types. Number() also accepts a layout that comes as text, and a layout without an entry
   * gives no fields.
   */
  protected readonly fields = (FIELDS[Number(this.opened.messageLayout)] ?? []).map((field) => {
    const text = this.opened[field.name] ?? '';
    return {
      ...field,
      /**
       * The control of the rich-text editor, used only for texts with markup. The text changes only if the user edits
       * it.
       */
      formatted: MARKUP.test(text) && this.controlOf(field.name, text),
      maxLength: Math.max(MAX_TEXT_LENGTH, text.length),
    };
  });
  protected readonly media = shownMedia(this.opened);

  constructor() {
    // Compares values instead of remembering that something was typed, so a text that is changed
    // and then restored doesn't count as unsaved.
    holdsUnsaved(() =>
      (['subject', 'body', 'body1', 'body2'] as const).some(
        (name) => this.post()[name] !== this.opened[name],
      ),
    );
  }

  protected change(name: 'subject' | BodyField['name'], text: string): void {
    // Makes a new object for each change, which leaves the opened post intact and lets the signal
    // notify its readers.
    this.post.update((post) => ({ ...post, [name]: text }));
  }

  protected readonly save = async (): Promise<void> => {
    // The merge must come before the request, as it reads the current record. Without a merged
    // post nothing is sent, and the page stays open with the edits.
    const post = await this.edited.merge(this.post());
    if (!post) return;
    const { ok, reply } = await this.portal.call(() =>
      this.news.saveMessageForEdit({ ...post, credential: timeZoneCredential() }),
    );
    // A failed request also leaves the page open, so the user can try again without losing the
    // texts.
    if (!ok) return;
    this.uiTool.toast('supervisor.messageEdit.SaveSuccessfully');
    // The page that opened this one receives the saved post and displays it in place of the old
    // one.
    await this.page.answer(reply);
  };

  private controlOf(name: BodyField['name'], text: string): FormControl<string | null> {
    const control = new FormControl<string | null>(text);
    // Creating the control emits nothing, so an untouched text never passes through here and keeps
    // its markup exactly. A cleared editor may give null, which is stored as an empty text.
    control.valueChanges.subscribe((body) => this.change(name, body ?? ''));
    return control;
  }
}
