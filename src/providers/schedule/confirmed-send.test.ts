import { TestBed } from '@angular/core/testing';
import type { CheckedReply } from '@app/domain/schedule/checked-reply';
import { UiTool } from '@app/providers/ui/ui-tool';
import { ConfirmedSend } from './confirmed-send';

const QUESTION = { message: 'Too little balance.\\n\\nGo on?', needConfirm: true };

it.each<[string, CheckedReply[], boolean, boolean[], boolean]>([
  ['saved at once', [{}], false, [true], true],
  ['saved with a remark', [{ message: 'Saved late.', isSaveSuccess: true }], false, [true], true],
  ['asked and confirmed', [QUESTION, {}], true, [true, false], true],
  ['asked and declined', [QUESTION], false, [true], false],
  ['refused after the yes', [QUESTION, { message: 'No.' }], true, [true, false], false],
])('a checked save: %s', async (_name, replies, says, checks, isSaved) => {
  const uiTool = {
    showLoading: vi.fn(),
    hideLoadingOf: vi.fn(),
    showError: vi.fn(),
    confirm: vi.fn(async () => says),
  };
  TestBed.overrideProvider(UiTool, { useValue: uiTool });
  const form = { check: true };
  const sent: boolean[] = [];
  const operation = async ({ check }: typeof form) => replies[sent.push(check) - 1];

  const saved = await TestBed.inject(ConfirmedSend).send(operation, form, { check: false });

  expect([sent, !!saved, form.check]).toEqual([checks, isSaved, true]);
  expect(uiTool.showError.mock.calls).toEqual(replies.at(-1)?.message === 'No.' ? [['No.']] : []);
});
