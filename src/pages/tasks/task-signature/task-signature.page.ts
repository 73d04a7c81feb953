/*
 * Collects a name, a drawing, an identity number and a date of birth in separate signals and lets
 * signTask make a signed task of them. The result is computed again when one of them changes, and
 * submitting answers the opener with it. The same signals decide whether going back needs a
 * question.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { createOutline } from 'ionicons/icons';
import { getCurrentDateString, parseIonDate } from '@app/common/dates/control-texts';
import { formatDate } from '@app/common/dates/display';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { CustomField } from '@app/components/controls/form-field/custom-field';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { DatePickerBox } from '@app/components/controls/date-picker-box/date-picker-box';
import { TextField } from '@app/components/controls/form-field/text-field';
import { FingerSignatureSheet } from '@app/components/controls/signature-pad/finger-signature.sheet';
import { signTask } from '@app/domain/perform/signature';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { askBeforeBack } from '@app/providers/navigation/back-question';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { currentPage } from '@app/providers/navigation/pages';
import { Sheets } from '@app/providers/ui/sheets';

/** Asks for the signature without which a task is not completed: a name, an identity number or a date of birth. */
@Component({
  selector: 'app-task-signature',
  imports: [
    AppForm,
    CommonHeader,
    CustomField,
    DatePickerBox,
    IonContent,
    PageFooter,
    PageHeader,
    IonIcon,
    TextField,
    TranslatePipe,
  ],
  templateUrl: './task-signature.page.html',
  styles: `
    img {
      border: 1px solid var(--edge);
      border-radius: 8px;
    }
  `,
})
export class TaskSignaturePage {
  private readonly sheets = inject(Sheets);

  protected readonly page = currentPage('task-signature');
  private readonly task = this.page.parameters.taskData;
  /**
   * Always a text, whatever type the task has it in; a missing kind becomes 'undefined' or 'null'.
   */
  protected readonly kind = String(this.task.signatureType);
  protected readonly isDrawn = inject(AppDataService).getBoolean('MOBILE_SIGNATURE_NAME_WITH_PAD');
  protected readonly today = getCurrentDateString();
  protected readonly dateOnly = [{ name: 'dateonly' }];

  /**
   * A name that the task has already is the starting value, and goBack compares with it later.
   */
  protected readonly name = signal(this.task.signatureValue ?? undefined);
  protected readonly drawing = signal('');
  protected readonly identityNumber = signal<string | undefined>(undefined);
  /** As the date field has it. */
  protected readonly birthDate = signal('');

  /**
   * An empty date of birth is passed on as an empty text: && stops before parseIonDate gets it.
   */
  private readonly signed = computed(() =>
    signTask(this.task, {
      signatureValue: this.name(),
      signatureImage: this.drawing(),
      ssnValue: this.identityNumber(),
      dobValue: this.birthDate() && formatDate(parseIonDate(this.birthDate())),
    }),
  );

  /**
   * The name counts if it is filled and differs from the task's own. If the task came with 'abc',
   * then 'abc' and an emptied field do not count, but 'abcd' does. The other three begin empty, so
   * any content in them counts.
   */
  protected readonly goBack = askBeforeBack(() => {
    const isNamed = !!this.name() && this.name() !== this.task.signatureValue;
    return isNamed || !!(this.drawing() || this.identityNumber() || this.birthDate());
  });

  constructor() {
    addIcons({ createOutline });
  }

  protected async openSignaturePad(): Promise<void> {
    const drawn = await this.sheets.open(FingerSignatureSheet);
    // Closing the sheet without a result keeps the earlier drawing.
    if (drawn) this.drawing.set(drawn.signatureImage);
  }

  protected submitTaskSignature(): void {
    const signed = this.signed();
    // As long as signTask gives no task, nothing is answered and the page stays open.
    if (signed) void this.page.answer(signed);
  }
}
