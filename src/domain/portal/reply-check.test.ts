/*
 * Checks what `checkedReply` makes of a reply under given rules. `verdict` turns a returned reply
 * or a thrown error into one string, so the tables can set replies beside plain expected texts.
 * The first table varies the kind of reply, the second the error field, the success text, the
 * lists and the extra check.
 */
import { describe, expect, it } from 'vitest';
import { checkedReply, MalformedReply, Refusal, type ReplyRules } from './reply-check';

const OK = 'ok';
const MALFORMED = 'malformed';

/** `OK`, `MALFORMED`, or the text of the refusal. */
function verdict(reply: unknown, rules: ReplyRules): string {
  try {
    return checkedReply(reply, rules) === reply ? OK : 'changed';
  } catch (error) {
    // Told by class, since a refusal without a text can carry the same message as a malformed
    // reply.
    if (error instanceof MalformedReply) return MALFORMED;
    if (error instanceof Refusal) return error.message;
    throw error;
  }
}

describe('the check of a reply', () => {
  // `[null]` passes as `any` alone, because a list that contains null is not accepted.
  const REPLIES = [null, {}, { id: 1 }, [], [{}], [null], 'text', 42, true];

  it.each<[ReplyRules['reply'], unknown[]]>([
    [undefined, [{ id: 1 }]],
    ['receipt', [{}, { id: 1 }]],
    ['optional', [null, {}, { id: 1 }]],
    ['list', [[], [{}]]],
    ['number', [42]],
    ['text', ['text']],
    ['boolean', [true]],
    ['any', REPLIES],
  ])('for the kind %s accepts only %j, and knows a refusal', (reply, accepted) => {
    expect(REPLIES.filter((each) => verdict(each, { reply }) === OK)).toEqual(accepted);
    // This text means that the session has ended, which is found before the kind is looked at.
    expect(verdict({ message: 'Login Failed' }, { reply })).toBe('Login Failed');
  });

  const OWN_FIELD = { errorField: 'msg' } as const;
  const SUCCESS_TEXT = { errorField: 'msg', successText: 'success' } as const;

  // A refusal also comes before the shape: `rows: 5` with a message gives 'Gone', not `MALFORMED`.
  it.each<[unknown, ReplyRules, string]>([
    [{ msg: 'Gone' }, OWN_FIELD, 'Gone'],
    [{ message: 'Login Failed' }, OWN_FIELD, 'Login Failed'],
    [{ msg: '', message: 'Thank you' }, OWN_FIELD, OK],
    [{ msg: 'success' }, SUCCESS_TEXT, OK],
    [{ msg: 'No token' }, SUCCESS_TEXT, 'No token'],
    [{ list: [] }, SUCCESS_TEXT, 'Unknown Error. Please try it again later.'],
    [{ message: 'Gone' }, { errorField: null }, OK],
    [{ successful: true, message: 'Welcome' }, {}, OK],
    [{ message: { code: 5 } }, {}, MALFORMED],
    [{ rows: null }, { lists: ['rows', 'more'] }, OK],
    [{ rows: 'none' }, { lists: ['rows'] }, MALFORMED],
    [{ rows: {} }, { lists: ['rows'] }, MALFORMED],
    [{ rows: [null] }, { lists: ['rows'] }, MALFORMED],
    [{ rows: 5, message: 'Gone' }, { lists: ['rows'] }, 'Gone'],
    [{ id: 0 }, { isValid: ({ id }) => !!id }, MALFORMED],
    [null, { reply: 'optional', isValid: () => false }, OK],
  ])('judges %j with %j as %s', (reply, rules, expected) => {
    expect(verdict(reply, rules)).toBe(expected);
  });
});
