import { Component, computed, input } from '@angular/core';
import { s30DrawerAnswer } from '@app/domain/perform/options';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { AddInfoField } from './add-info-field';
import { AnswerSheet } from './answer-sheet';

/** Asks for the additional information of an answer that was just given. */
@Component({
  selector: 'app-add-info-sheet',
  imports: [AddInfoField, TranslatePipe],
  template: `
    <div>
      <h2>{{ title() }}</h2>
      <small>
        {{ 'task.nodeView.YourAnswer' | translate }}:
        <b>{{ answer() }}</b>
      </small>
    </div>
    <app-add-info-field
      [rule]="rule()"
      [placeholder]="captions().enterAddInfo"
      [(text)]="addInfoInput"
    />
    <div class="choices">
      <button type="button" class="btn" (click)="cancel()">
        {{ 'common.cancel' | translate }}
      </button>
      <button type="button" class="btn primary" [disabled]="isBlocked()" (click)="done()">
        {{ 'common.Done' | translate }}
      </button>
    </div>
  `,
  host: { class: 'answer-sheet' },
})
export class AddInfoSheet extends AnswerSheet {
  /** The text holds back a trigger, and Cancel takes the answer back: a stray tap or swipe must not close the sheet. */
  readonly triggerBlocking = input(false);

  protected readonly answer = computed(() => s30DrawerAnswer(this.question()));

  ionViewWillEnter(): void {
    const modal = this.panel.closest('ion-modal');
    if (!modal || !this.triggerBlocking()) return;
    const { canDismiss } = modal;
    modal.backdropDismiss = false;
    modal.canDismiss = async (record: unknown, role) =>
      role !== 'gesture' && (typeof canDismiss !== 'function' || canDismiss(record, role));
  }
}
