/*
 * Checks that a filled name from the shift request wins, and that displayName otherwise comes
 * before associateName.
 */
import { applicantOf } from './request-detail';

it.each([
  [{ mEasReplaceShiftRequest: { associateName: 'Ruiz, Ana' } }, 'Ruiz, Ana'],
  [{ mSurrenderRequest: { associateName: '' } }, 'Ana'],
  [{}, 'Ana'],
])('of %j the applicant is %s', (detail, expected) => {
  expect(applicantOf({ displayName: 'Ana', associateName: 'Ana R.' }, detail)).toBe(expected);
});
