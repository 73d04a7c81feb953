import { computed, Signal, signal, WritableSignal } from '@angular/core';
import type { QuestionLog } from '@app/domain/tasks/question-log';

/*
 * Questions are edited in place, because groups and triggered tasks recognize them by identity. Each has a version
 * signal instead, so an answer redraws its own row and the counts, however large the tree is.
 */

const versions = new WeakMap<QuestionLog, WritableSignal<number>>();
const anyAnswer = signal(0);
const everything = signal(0);

const next = (version: number): number => version + 1;

/** Makes the calling template or `computed` follow this question. */
export function watch(question: QuestionLog): QuestionLog {
  let version = versions.get(question);
  if (!version) versions.set(question, (version = signal(0)));
  version();
  everything();
  return question;
}

/** The question of an input as a signal that also fires when the question was edited in place. */
export function watched(question: () => QuestionLog): Signal<QuestionLog> {
  return computed(() => watch(question()), { equal: () => false });
}

/** Makes the caller follow every question: for counts and the outline, never for a row. */
export function watchAnswers(): void {
  anyAnswer();
}

/** Call after writing to questions. When children were added or hidden, pass their parent too. */
export function redraw(...questions: QuestionLog[]): void {
  questions.forEach(redrawRow);
  anyAnswer.update(next);
}

/** Redraws the row but not the counts, for each typed letter. */
export function redrawRow(question: QuestionLog): void {
  versions.get(question)?.update(next);
}

/** After a change that ran through the whole tree. */
export function redrawAll(): void {
  everything.update(next);
  anyAnswer.update(next);
}
