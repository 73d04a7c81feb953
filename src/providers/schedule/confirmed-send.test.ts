/*
 * Plays the portal's answers to `ConfirmedSend` from a list and records the `check` value of every
 * sending. The first test covers the outcomes of a single save, the second a save repeated after a
 * lost answer.
 */
import { TestBed } from '@angular/core/testing';
import type { CheckedReply } from '@app/domain/schedule/checked-reply';
import { UiTool } from '@app/providers/ui/ui-tool';
import { ConfirmedSend } from './confirmed-send';

/**
 * The doubled backslashes put a backslash and an n into the message, not real line breaks.
 */
const QUESTION = { message: 'Too little balance.\\n\\nGo on?', needConfirm: true };

const uiTool = (says: boolean) => ({
  showLoading: vi.fn(),
  hideLoadingOf: vi.fn(),
  showError: vi.fn(),
  confirm: vi.fn(async () => says),
});

it.each<[string, CheckedReply[], boolean, boolean[], boolean]>([
  ['saved at once', [{}], false, [true], true],
  ['saved with a remark', [{ message: 'Saved late.', isSaveSuccess: true }], false, [true], true],
  ['asked and confirmed', [QUESTION, {}], true, [true, false], true],
  ['asked and declined', [QUESTION], false, [true], false],
  ['refused after the yes', [QUESTION, { message: 'No.' }], true, [true, false], false],
])('a checked save: %s', async (_name, replies, says, checks, isSaved) => {
  const useValue = uiTool(says);
  TestBed.overrideProvider(UiTool, { useValue });
  const form = { check: true };
  const sent: boolean[] = [];
  // `push` returns the new length, so the first sending gets `replies[0]`, the second
  // `replies[1]`.
  const operation = async ({ check }: typeof form) => replies[sent.push(check) - 1];

  const saved = await TestBed.inject(ConfirmedSend).send(operation, form, { check: false });

  // `form.check` stays true: the confirmed values go into a copy, not into the caller's record.
  expect([sent, !!saved, form.check]).toEqual([checks, isSaved, true]);
  expect(useValue.showError.mock.calls).toEqual(replies.at(-1)?.message === 'No.' ? [['No.']] : []);
});

it('a save whose last answer was lost goes out again as it was confirmed', async () => {
  TestBed.overrideProvider(UiTool, { useValue: uiTool(true) });
  const sent: boolean[] = [];
  const replies = [async () => QUESTION, () => Promise.reject('Lost.'), async () => ({})];
  const operation = ({ check }: { check: boolean }): Promise<CheckedReply> =>
    replies[sent.push(check) - 1]();
  const send = () =>
    TestBed.inject(ConfirmedSend).send(operation, { check: true }, { check: false });

  // The first call asks, is confirmed and loses its answer; the second skips the question and
  // sends `false` at once.
  expect([await send(), await send()]).toEqual([undefined, {}]);
  expect(sent).toEqual([true, false, false]);
});
