import type { QuestionLog } from '@app/domain/tasks/question-log';

const MARKER = '<a href="';
const LINK = /^.*href="(.*)" {2}target/s;

/** The portal appends the photos of a triggering answer to a text as links. They move to lists of their own. */
export function takePhotoLinks(question: QuestionLog, baseUrl: string): void {
  const { questionContent, valueList } = question;
  const inContent = cut(questionContent, baseUrl);
  if (inContent) [question.questionContent, question.triggerPhotoUrlList] = inContent;
  const inValue = cut(valueList, baseUrl);
  if (inValue) [question.valueList, question.triggerValuePhotoUrlList] = inValue;
}

function cut(text: unknown, baseUrl: string): [string, string[]] | undefined {
  if (typeof text !== 'string' || !text.includes(MARKER)) return undefined;
  const addresses = text.split(',').flatMap((part) => {
    const path = LINK.exec(part.replace('_', ' '))?.[1];
    return path === undefined ? [] : [baseUrl + path];
  });
  // Authors write links of their own, which stay in the text.
  if (!addresses.length) return undefined;
  // The comma before the first link is removed too.
  return [text.slice(0, text.indexOf(MARKER)).replace(/,\s*$/, ''), addresses];
}
