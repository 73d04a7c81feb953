/*
 * Shows one row that opens a document in the attachment viewer, titled with the question's label
 * or, if that is missing or empty, a translated default. The icon tells a PDF from other files.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { attachOutline, documentTextOutline } from 'ionicons/icons';
import { isPdf } from '@app/domain/attachments/file-kinds';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { AttachmentViewer } from '@app/providers/devices/attachment-viewer';
import { QuestionHost } from '@app/providers/perform/question-host';

/** Opens the reference document of a question. */
@Component({
  selector: 'app-question-document',
  imports: [IonIcon, TranslatePipe],
  host: { class: 'rows' },
  template: `
    @let shown = question();
    <button
      type="button"
      class="row"
      (click)="viewer.show(url(), shown.attachmentLabel ?? undefined)"
    >
      <ion-icon [name]="isPdf(url()) ? 'document-text-outline' : 'attach-outline'" />
      <span>
        <b>{{ shown.attachmentLabel || ('task.taskQuestionList.Documentation' | translate) }}</b>
        @if (shown.attachmentSize && sizeText; as text) {
          <small>{{ text | translate: { size: shown.attachmentSize } }}</small>
        }
      </span>
    </button>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class QuestionDocument {
  protected readonly viewer = inject(AttachmentViewer);
  /**
   * Without this caption no size is shown, even if the question has one.
   */
  protected readonly sizeText = inject(QuestionHost).profile.captions.documentSize;

  readonly question = input.required<QuestionLog>();
  /**
   * Passed apart from the question, so the parent decides whether there is a document to offer;
   * the group heading creates this component only for a non-empty address.
   */
  readonly url = input.required<string>();

  /**
   * A template reaches only members of its component, so the imported function needs a field.
   */
  protected readonly isPdf = isPdf;

  constructor() {
    // Both icons are registered because the address, and with it the icon, can change later.
    addIcons({ attachOutline, documentTextOutline });
  }
}
