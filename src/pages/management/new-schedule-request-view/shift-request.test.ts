/*
 * Runs `shiftRequestRows` on small requests and compares the texts of the remaining rows.
 */
import { shiftRequestRows } from './shift-request';

/**
 * Labels are dropped, so a row that was filtered out shows as a missing text.
 */
const linesOf = (...args: Parameters<typeof shiftRequestRows>) =>
  shiftRequestRows(...args).flatMap(({ lines }) => lines);

it.each([
  [
    'the reason code and the post',
    { taReasonCodeName: 'Planned', postMessage: 'Please' },
    {},
    ['Planned', 'Please'],
  ],
  [
    'the last message',
    null,
    { transientRequestLogList: [{ content: 'Old' }, { content: 'New' }] },
    ['New'],
  ],
  [
    'no message where the last is empty',
    null,
    { message: 'Hi', transientRequestLogList: [{}] },
    [],
  ],
  [
    'the hours',
    { surrenderStartTimeStr: '05/18/2024 09:00 AM', surrenderEndTimeStr: '05/18/2024 05:00 PM' },
    { message: 'Hi' },
    ['9:00a - 5:00p', 'Hi'],
  ],
])('tells %s', (_name, mSurrenderRequest, request, expected) => {
  // An empty last log entry must give no message: 'Hi' may not step in.
  expect(linesOf(request, { mSurrenderRequest })).toEqual(expected);
});
