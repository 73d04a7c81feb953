/*
 * Derives two counts from the questions under a parent, as a signal that a heading can read and
 * pass to its text. Both counts come from the same filtered list, so `answered` cannot exceed
 * `total`.
 */
import { computed, type Signal } from '@angular/core';
import { outlineQuestionStatus } from '@app/domain/perform/outline';
import { shownQuestions } from '@app/domain/perform/question-tree';
import { takesAnswer } from '@app/domain/perform/required';
import type { RuleProfile } from '@app/domain/perform/rule-profile';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { watch } from '@app/providers/perform/redraw';

/** For the text `task.taskQuestionList.progress`. */
export type Progress = Record<'answered' | 'total', number>;

/** How many of the questions below this one are answered. */
export function progressBelow(parent: Signal<QuestionLog>, profile: RuleProfile): Signal<Progress> {
  // A run returns a new object, so the comparison by numbers is what keeps readers from updating
  // when neither count has changed.
  return computed(
    () => {
      // If one of five questions is not shown and another takes no answer, the total is 3.
      const questions = shownQuestions(parent()).map(watch).filter(takesAnswer);
      const answered = questions.filter(
        (one) => outlineQuestionStatus(one, profile) === 'answered',
      );
      return { answered: answered.length, total: questions.length };
    },
    { equal: (one, other) => one.answered === other.answered && one.total === other.total },
  );
}
