/*
 * Switches the additional information of one question between a text box and plain text with a
 * pencil. What is typed goes through `Answering` into the question and comes back through
 * `current`, from which rule, text and view are derived. Leaving the box ends the editing, but the
 * box gives way only to a text that is filled in and valid. Where the profile edits in a sheet,
 * the pencil opens that instead.
 */
import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  Injector,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { createOutline } from 'ionicons/icons';
import { parseAddInfoValidation } from '@app/domain/perform/add-info';
import { addInfoCommitBlocked } from '@app/domain/perform/add-info-typing';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { QuestionHost } from '@app/providers/perform/question-host';
import { watched } from '@app/providers/perform/redraw';
import { AddInfoField } from './add-info-field';
import { Answering } from './answering';

/**
 * The additional information under an answer: a text box until it holds a valid text, then the text with a pencil.
 * Where a sheet edits it, there is no box.
 */
@Component({
  selector: 'app-add-info',
  imports: [AddInfoField, IonIcon, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (showsField()) {
      <app-add-info-field
        [rule]="rule()"
        [text]="text()"
        (textChange)="answering.typeAddInfo(question(), $event)"
        (focusin)="isEditing.set(true)"
        (focusout)="commit()"
      />
    } @else {
      <div class="given">
        <p>
          <small>
            {{ 'task.nodeView.AdditionalInformation' | translate }}
            @if (rule().required) {
              <span class="error" aria-hidden="true">*</span>
            }
          </small>
          <span>{{ text() || '—' }}</span>
        </p>
        @if (!readOnly()) {
          <button
            type="button"
            class="icon"
            [attr.aria-label]="'task.addInfo.edit' | translate"
            (click)="edit()"
          >
            <ion-icon name="create-outline" />
          </button>
        }
      </div>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    .given {
      display: flex;
      align-items: center;
    }
    p {
      display: grid;
      flex: 1;
      margin: 0;
      overflow-wrap: anywhere;
    }
    p > span {
      white-space: pre-wrap;
    }
    .icon {
      margin-inline-end: -12px;
    }
  `,
})
export class AddInfo {
  readonly question = input.required<QuestionLog>();

  protected readonly answering = inject(Answering);
  private readonly host = inject(QuestionHost);
  private readonly inSheet = this.host.profile.editsAddInfoInSheet;
  protected readonly readOnly = this.host.readOnly;
  private readonly injector = inject(Injector);
  private readonly field = viewChild(AddInfoField);
  /**
   * Answers are written into the same question object, so its reference alone would not wake the
   * computed values; `watched` lets them follow a redraw.
   */
  private readonly current = watched(this.question);

  protected readonly isEditing = signal(false);
  protected readonly rule = computed(() =>
    parseAddInfoValidation(this.current(), this.host.profile),
  );
  protected readonly text = computed(() => this.current().logAddlInfo ?? '');
  /**
   * An empty text keeps the box open even where it is optional, and so does a text that the rule
   * blocks. A valid one keeps it open only during editing; without that, the box would vanish
   * under the user's fingers as soon as the typing became valid.
   */
  protected readonly showsField = computed(() => {
    const isGiven = !!this.text().trim() && !addInfoCommitBlocked(this.rule(), this.text());
    return !this.inSheet && !this.readOnly() && (this.isEditing() || !isGiven);
  });

  constructor() {
    addIcons({ createOutline });
  }

  protected edit(): void {
    if (this.inSheet) return void this.answering.editAddInfo(this.question());
    this.isEditing.set(true);
    // The box exists only once the changed signal has been rendered, so the focus has to wait. The
    // injector is passed because a click handler runs outside an injection context.
    afterNextRender(() => this.field()?.focus(), { injector: this.injector });
  }

  protected commit(): void {
    // Removing a focused field blurs it in the middle of rendering, when signals must not be written.
    queueMicrotask(() => {
      this.isEditing.set(false);
      this.answering.leaveField(this.question());
    });
  }
}
