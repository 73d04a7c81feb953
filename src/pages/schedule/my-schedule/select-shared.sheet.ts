/*
 * Lets the user tick whose schedules are shown, and end a share in either direction. The ticks
 * live in a local set until `done` turns them into a list of ids; ending a share asks a question
 * first and reports one id, without the ticks. Nothing is saved or deleted here: both paths hand a
 * result to `confirm`, and its `action` tells the opener what is wanted.
 */
import { Component, inject, input, linkedSignal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { trashOutline } from 'ionicons/icons';
import { toggled } from '@app/common/records';
import { text } from '@app/common/text';
import { chosenColleagues } from '@app/domain/schedule/my-week';
import type { EssScheduleData } from '@app/domain/schedule/schedule';
import type { Choice } from '@app/domain/session/choice';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheet } from '@app/providers/ui/sheets';
import { UiTool } from '@app/providers/ui/ui-tool';

/** The operation that ends a colleague's sharing with the user, or the user's with a colleague. */
export type SharingEnd = 'deleteSharedAssociate' | 'deleteSharedToAssociate';

export type SharedSheetResult =
  | { action: 'show'; ids: Choice['value'][] }
  | { action: 'ask' }
  | { action: SharingEnd; id: Choice['value'] };

/** Whose shifts the user sees, and who sees the user's. */
@Component({
  selector: 'app-select-shared-pop',
  imports: [IonIcon, TranslatePipe],
  templateUrl: './select-shared.sheet.html',
})
export class SelectSharedSheet extends Sheet<SharedSheetResult> {
  private readonly uiTool = inject(UiTool);

  readonly schedule = input.required<EssScheduleData>();

  /**
   * Starts from the record's choice, and starts again from it when `schedule` receives another
   * record, which drops the ticks made since.
   */
  protected readonly ticked = linkedSignal(() => new Set(chosenColleagues(this.schedule())));

  constructor() {
    super();
    addIcons({ trashOutline });
  }

  protected toggle({ value }: Choice): void {
    this.ticked.update((ticked) => toggled(ticked, value));
  }

  protected done(): void {
    const ids = (this.schedule().sharedItems ?? []).map(({ value }) => value);
    // The ids follow the order of `sharedItems`: items 4, 7, 9 with 9 and 4 ticked give [4, 9]. A
    // ticked id that is not among the items falls out, and no ticks give an empty list.
    this.confirm({ action: 'show', ids: ids.filter((id) => this.ticked().has(id)) });
  }

  protected stopSeeing({ value, label }: Choice): Promise<void> {
    const before = text('additionalTranslation.ScheduleConfirm_1');
    const after = text('additionalTranslation.ScheduleConfirm_2');
    return this.end({ action: 'deleteSharedAssociate', id: value }, `${before} ${label} ${after}`);
  }

  protected stopSharing({ value, label }: Choice): Promise<void> {
    const question = `${text('additionalTranslation.ScheduleConfirm_3')} ${label.replace('Shared to ', '')}?`;
    return this.end({ action: 'deleteSharedToAssociate', id: value }, question);
  }

  private async end(result: SharedSheetResult, question: string): Promise<void> {
    const buttons = { yes: 'common.delete', no: 'common.cancel', danger: true };
    const title = 'additionalTranslation.Deleteschedule';
    // The first `confirm` asks the user, the second one ends the sheet with the result. After a
    // "no" the ticks stay as they were.
    if (await this.uiTool.confirm(question, { title, ...buttons })) this.confirm(result);
  }
}
