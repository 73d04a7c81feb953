/*
 * Checks which signature fields `signTask` puts into a task for each kind, and how
 * `readPercentage` turns typed text into a number. The first table signs the same task with
 * varying input; the second expects null for a text that is refused.
 */
import { readPercentage } from './percentage';
import { signTask } from './signature';

const PNG = 'data:image/png;base64,AA==';
const everything = {
  signatureValue: 'Maya Ortiz',
  signatureImage: PNG,
  ssnValue: '123-45-6789',
  dobValue: '03/11/1990',
};

describe('a signed task', () => {
  it.each([
    ['0', everything, { signatureValue: 'Maya Ortiz', signatureImage: PNG }],
    ['0', { signatureImage: PNG }, { signatureImage: PNG }],
    ['0', { ...everything, signatureValue: ' ', signatureImage: '' }, null],
    [1, everything, { ssnValue: '123-45-6789' }],
    ['1', { ...everything, ssnValue: '' }, null],
    ['2', everything, { dobValue: '03/11/1990' }],
    ['2', { ...everything, dobValue: '' }, null],
    ['7', everything, {}],
  ])('of kind %j carries what it asks for, and nothing else', (kind, signature, sent) => {
    // The task brings its own `dobValue`, so a row of another kind also shows that a value already
    // in the task does not get through.
    const task = { nodeId: 5, signatureType: kind as string, dobValue: '12/26/2026' };
    const signed = signTask(task, signature);
    const { dobValue: _, ...rest } = task;
    // Going through JSON drops the fields that `signTask` sets to undefined. Null stays null, and
    // `sent &&` then expects exactly that.
    expect(JSON.parse(JSON.stringify(signed))).toEqual(
      sent && { ...rest, ...sent, doneFlag: true },
    );
  });
});

// Both a point and a comma separate decimals, and 100 is the last accepted value.
it.each([
  ['0', 0],
  [' 100 ', 100],
  ['33.5', 33.5],
  ['33,5', 33.5],
  ['100.1', null],
  ['-1', null],
  ['1e1', null],
  ['half', null],
  ['', null],
])('reads the percentage %j as %j', (text, percentage) => {
  expect(readPercentage(text)).toBe(percentage);
});
