/*
 * Edits the list of questions, one card for each. Adding and removing go through the questions
 * model and so reach the parent, whereas the text and the template are written straight into the
 * question objects.
 */
import {
  afterNextRender,
  Component,
  ElementRef,
  inject,
  Injector,
  input,
  model,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { add, trashOutline } from 'ionicons/icons';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { TextField } from '@app/components/controls/form-field/text-field';
import type { Choice } from '@app/domain/session/choice';
import { addQuestion, removeQuestion, StoreTaskQuestion } from '@app/domain/tasks/store-task';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** The questions of the task, each with its type of answer. */
@Component({
  selector: 'app-questions-field',
  imports: [ChoiceField, IonIcon, TextField, TranslatePipe],
  template: `
    <section>
      <h2>{{ 'additionalTranslation.TaskQuestions' | translate }}</h2>
      @for (question of questions(); track $index) {
        @let name = ('supervisor.fastTask.Question' | translate) + ' ' + question.questionNum;
        <div class="card">
          <div class="head">
            <h3>{{ name }}</h3>
            <button
              type="button"
              class="icon"
              [attr.aria-label]="('common.delete' | translate) + ' ' + name"
              (click)="remove(question)"
            >
              <ion-icon name="trash-outline" />
            </button>
          </div>
          <app-text-field
            [label]="'supervisor.fastTask.Question' | translate"
            [(value)]="question.questionText"
          />
          @if (templates().length) {
            <app-choice-field
              [label]="'additionalTranslation.Answer' | translate"
              [options]="templates()"
              [(value)]="question.responseTemplate"
            />
          }
        </div>
      }
      <button type="button" class="btn" (click)="add()">
        <ion-icon name="add" />
        {{ 'supervisor.fastTask.AddQuestion' | translate }}
      </button>
    </section>
  `,
  styles: `
    :host {
      display: block;
    }
    .head > .icon {
      margin-inline: auto -12px;
    }
  `,
})
export class QuestionsField {
  /**
   * Typing changes a question in place and does not notify readers of this signal. A parent that
   * needs the current texts has to read them from the objects at the time of use.
   */
  readonly questions = model.required<readonly StoreTaskQuestion[]>();
  readonly templates = input.required<readonly Choice[]>();
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef);
  private readonly injector = inject(Injector);

  constructor() {
    addIcons({ add, trashOutline });
  }

  /** Adds a question and focuses it, since it may be below the visible area. */
  protected add(): void {
    // Has to precede the focus request below, which looks for the card that this change creates.
    this.questions.update(addQuestion);
    // The new card is not in the document until Angular has rendered, so the search for its input
    // is postponed. The cards are the only div elements directly in the section, hence the last of
    // them belongs to the newest question.
    const writeIt = () =>
      this.host.nativeElement.querySelector<HTMLElement>('.card:last-of-type input')?.focus();
    // A click handler runs outside an injection context, so afterNextRender needs the injector
    // explicitly and would throw without it.
    afterNextRender(writeIt, { injector: this.injector });
  }

  /**
   * Identifies the question by its object, not by its position. The template tracks cards by
   * position, so after a removal the cards are reused for the questions that move up.
   */
  protected remove(question: StoreTaskQuestion): void {
    this.questions.update((questions) => removeQuestion(questions, question));
  }
}
