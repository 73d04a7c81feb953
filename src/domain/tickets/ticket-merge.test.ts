/*
 * Checks the three-way merge of ticket answers: what was opened, what the user has now and what
 * the portal holds at present. The builders make small question trees, which go through the merge
 * with a decide function that is consulted only on real conflicts. The later tests cover what
 * follows a merge: the words for a conflict, the list of answers without a place, and the answer
 * times of a repeated request.
 */
import { aChoice, aGroup, aQuestion } from '@app/domain/perform/questions.fixture';
import { QuestionFormatType as Format, type QuestionLog } from '@app/domain/tasks/question-log';
import type { TicketQuestionData } from './ticket';
import {
  keepMine,
  mergeAnswers,
  mergeTickets,
  missingText,
  shownConflict,
  withTimesOf,
} from './ticket-merge';

const note = (questionId: number, logValue: string | null, more: QuestionLog = {}) =>
  aQuestion(Format.INPUT, { questionId, logValue, ...more });
/**
 * Questions built here share the id 1, so versions match unless their options differ.
 */
const solved = (selectedValueInt: number | null, more: QuestionLog = {}) =>
  aChoice(Format.RADIO, { questionId: 1, selectedValueInt, ...more });
const task = (...questions: QuestionLog[]) => ({ rootQuestionLog: aGroup(questions) });
const photo = (attachmentFile: string, url: string) => ({ attachmentFile, url });

describe('answers that somebody else has changed too', () => {
  // The other user's -1 reads as unanswered, just like null, so the user's choice of 1 meets no
  // conflict. Photo 'a' is matched by name and takes the present address 'y'; the photos added on
  // either side are both kept.
  it('keep what each has changed, down to cells, photos and questions that an answer has brought', () => {
    const ticket = (
      answer: QuestionLog,
      typed: string | null,
      cells: [string | null, string | null],
      ...brought: QuestionLog[]
    ): TicketQuestionData => ({
      actorTask: {
        ...task(answer, aGroup([note(3, typed)], { questionId: 2 }), ...brought),
        taskGrids: [
          { questionId: 10, gridRowQuestionLogs: cells.map((cell, at) => note(11 + at, cell)) },
        ],
      },
    });
    const decide = vi.fn();
    const merged = mergeTickets(
      {
        opened: ticket(solved(null, { attachmentList: [photo('a', 'x')] }), null, [null, null]),
        mine: ticket(
          solved(1, { attachmentList: [photo('a', 'x'), photo('mine', '')] }),
          null,
          ['21', null],
          note(4, 'WO-88'),
        ),
        present: {
          ...ticket(
            solved(-1, { attachmentList: [photo('a', 'y'), photo('theirs', 'y')] }),
            'Their note',
            [null, '19'],
          ),
          actorNodetailIds: [7],
        },
      },
      decide,
    );
    // No answer was changed on both sides, so nobody has to be asked.
    expect(decide).not.toHaveBeenCalled();
    expect(merged).toEqual({
      ...ticket(
        solved(1, { attachmentList: [photo('a', 'y'), photo('theirs', 'y'), photo('mine', '')] }),
        'Their note',
        ['21', '19'],
        note(4, 'WO-88'),
      ),
      actorNodetailIds: [7],
    });
  });

  it('are shown with their words where both have changed the same', () => {
    // Wrapped in a mock to record the conflict, which is then turned into words below.
    const ask = vi.fn(keepMine<QuestionLog>);
    const versions = {
      opened: task(solved(null)),
      mine: task(solved(1)),
      present: task(solved(0)),
    };
    expect(mergeAnswers(versions, ask)).toEqual(versions.mine);
    expect(shownConflict(ask.mock.calls[0][0])).toEqual({
      label: '1. Door',
      mine: 'No',
      present: 'Yes',
    });
  });
});

it('names the answers whose question is gone, or has other options', () => {
  // Question 1 now has other options and so counts as another question, and question 2 is gone.
  // Only the answer to question 3 still finds its place.
  const versions = {
    opened: task(solved(null), note(2, null), note(3, null)),
    mine: task(solved(1), note(2, 'Gone'), note(3, 'Here')),
    present: task(solved(null, { optionList: [{ value: 1, label: 'Perhaps' }] }), note(3, null)),
  };
  const present = mergeAnswers(versions, keepMine);
  expect(present.rootQuestionLog.subQuestionLogList).toMatchObject([
    { selectedValueInt: null },
    { logValue: 'Here' },
  ]);
  const text = missingText({ ...versions, present });
  // The first part is the introduction and is cut off. Both labels read the same because the
  // fixture gives its questions one number and text.
  expect(text.split('<br><br>').slice(1)).toEqual([
    '<b>1. Door</b><br>No',
    '<b>1. Door</b><br>Gone',
  ]);
});

// The first answer is still '3' and keeps time 1. The second went from 'a' to 'b' and gets its new
// time, 2.
it('sends an answer with its first time as long as it is the same', () => {
  const sent = aGroup([note(1, '3', { answerDateTime: 1 }), note(2, 'a', { answerDateTime: 1 })]);
  const now = aGroup([note(1, '3', { answerDateTime: 2 }), note(2, 'b', { answerDateTime: 2 })]);
  const times = withTimesOf(sent, now).subQuestionLogList?.map((one) => one.answerDateTime);
  expect(times).toEqual([1, 2]);
});
