/*
 * Checks which inputs a password reset asks for next, and which security questions a registration
 * shows. The flags are given both as numbers and as text, since either form has to lead to the
 * same step.
 */
import { resetStep } from './password-reset';
import { askedQuestions, questionText } from './registration';

// A question needs a valid login id and answers not yet all correct. The login id and the
// passwords depend on one flag each, so both can be asked at once, and missing flags ask nothing.
it.each([
  [
    'the login id',
    { isLoginIdValid: 0, isAllAnswerCorrect: 0, answerOder: 0 },
    true,
    undefined,
    false,
  ],
  [
    'the first question',
    { isLoginIdValid: 1, isAllAnswerCorrect: 0, answerOder: 0 },
    false,
    0,
    false,
  ],
  [
    'the second one',
    { isLoginIdValid: '1', isAllAnswerCorrect: '0', answerOder: '1' },
    false,
    1,
    false,
  ],
  [
    'the passwords',
    { isLoginIdValid: 1, isAllAnswerCorrect: 1, answerOder: 2 },
    false,
    undefined,
    true,
  ],
  ['login id and passwords', { isLoginIdValid: 0, isAllAnswerCorrect: 1 }, true, undefined, true],
  ['nothing', {}, false, undefined, false],
])('a password reset asks for %s', (_case, detail, asksLoginId, question, asksPassword) =>
  expect(resetStep(detail)).toEqual({ asksLoginId, question, asksPassword }),
);

// The first question has undefined choices because it is not selectable. With 1, just the first of
// the two items is offered.
it.each([
  [0, [0, 1], [undefined, 2]],
  ['0', [0, 1], [undefined, 2]],
  [1, [2], [1]],
  [undefined, [], []],
  [2, [], []],
])('a registration with isSSN %s asks the questions %j', (isSSN, numbers, choices) => {
  const questionItems = [
    { value: '1', label: 'School?' },
    { value: '2', label: 'Town?' },
  ];
  const asked = askedQuestions({ isSSN, questionItems });
  expect(asked.map(({ number }) => number)).toEqual(numbers);
  expect(asked.map((question) => question.choices?.length)).toEqual(choices);
});

it('finds a question by its id as number or text', () => {
  const info = { questionItems: [{ value: 7, label: 'Town?' }] };
  expect([questionText(info, '7'), questionText(info, '8')]).toEqual(['Town?', '']);
});
