import { TICKET_CAPTIONS } from '@app/domain/perform/question-captions';
import { isShown, shownQuestions } from '@app/domain/perform/question-tree';
import { isAnswered, takesAnswer } from '@app/domain/perform/required';
import { type RuleProfile, TASK_RULES } from '@app/domain/perform/rule-profile';
import { QuestionFormatType as Format, type QuestionLog } from '@app/domain/tasks/question-log';
import type { TicketQuestionData } from './ticket';

const TICKET_RULES: RuleProfile = {
  ...TASK_RULES,
  countsWithoutList: [],
  judgesUnanswered: true,
  judgesOnLoad: false,
  formulaFormats: [Format.DROPDOWN],
  followsReading: false,
  reportsUnreadableFormula: true,
  gridOffersDisabled: true,
  gridStoresText: false,
  hasDateFields: false,
  hasNumberPad: false,
  hasMultiSelectSheet: false,
  locksTypedAnswers: false,
  scansItems: false,
  groupHeads: 'full',
  captions: TICKET_CAPTIONS,
};

/** The rules for creating a ticket. Answers are checked as in a task, but can't trigger anything yet. */
export const NEW_TICKET_RULES: RuleProfile = {
  ...TICKET_RULES,
  triggerFormats: [],
  offersList: ({ showOptions, completed }, place) =>
    showOptions !== false && (place !== 'main' || !completed),
  opensHistory: false,
  attachments: 'manager',
};

const SINGLE_CHOICES = [Format.DROPDOWN, Format.RADIO, Format.SINGLE_CHOICE];

/** The rules for working on a ticket. The portal does all checks. */
export const TICKET_VIEW_RULES: RuleProfile = {
  ...TICKET_RULES,
  judgesUncounted: true,
  judgesTicks: false,
  triggerFormats: SINGLE_CHOICES,
  addInfoFormats: SINGLE_CHOICES,
  checksAddInfo: false,
  followsUpReading: false,
  offersList: ({ showOptions }, place) => place === 'main' || showOptions !== false,
  loadsTemplates: false,
  attachments: 'managerForRequiredPhoto',
};

/** False once one of the tickets is closed, or somebody else's. */
export function canAnswer({ actorNodetailIds, actorTask }: TicketQuestionData): boolean {
  return !!actorNodetailIds?.length && actorTask?.viewOnly === false;
}

/** The first unanswered required question of each main question or group. */
export function unansweredQuestions(root: QuestionLog | null | undefined): QuestionLog[] {
  const isMissing = (question: QuestionLog) =>
    !!question.critical && takesAnswer(question) && !isAnswered(question, TICKET_VIEW_RULES);
  return (root?.subQuestionLogList ?? [])
    .filter(isShown)
    .flatMap((main) => [main, ...shownQuestions(main)].find(isMissing) ?? []);
}
