/** The three security questions of an account: their texts, and the fields with the user's questions and answers. */
export const SECURITY_QUESTIONS = [
  {
    question: 'question1Id',
    questionLabel: 'login.register.QuestionOne',
    questionMissing: 'login.register.QuestionOneisrequired',
    answer: 'answer1',
    answerLabel: 'login.register.AnswerOne',
    answerMissing: 'login.register.AnswerOneisrequired',
  },
  {
    question: 'question2Id',
    questionLabel: 'login.register.QuestionTwo',
    questionMissing: 'login.register.QuestionTwoisrequired',
    answer: 'answer2',
    answerLabel: 'login.register.AnswerTwo',
    answerMissing: 'login.register.AnswerTwoisrequired',
  },
  {
    question: 'question3Id',
    questionLabel: 'login.register.QuestionThree',
    questionMissing: 'login.register.QuestionThreeisrequired',
    answer: 'answer3',
    answerLabel: 'login.register.AnswerThree',
    answerMissing: 'login.register.AnswerThreeisrequired',
  },
] as const;
