/*
 * Checks how marks kept on the device combine with the portal's cards: how long a processing
 * marker holds, what happens to an offline copy, and how a card is relabelled.
 */
import {
  canOpenScheduled,
  copyVerdict,
  markerHolds,
  withFutureText,
  withMarks,
} from './device-marks';

const USER = { associateId: 42, focusId: 118 };
const COPY = { ...USER, nodeDetailId: 7, offline: true, synced: true };

// Five minutes exactly still hold. The code '1' ends the marker at once, and an invalid date, made
// from NaN, never holds.
it.each([
  [{ desc2: '7' }, 4, true],
  [{ desc2: '15' }, 5, true],
  [{ desc2: '99' }, 4, true],
  [{ desc2: '2' }, 6, false],
  [{ desc2: '1' }, 0, false],
  [{ desc2: '2' }, NaN, false],
  [undefined, 6, false],
])('the marker of the card %j, %i minutes old, holds: %s', (card, minutes, holds) =>
  expect(markerHolds(card, new Date(0), new Date(minutes * 60_000))).toBe(holds),
);

// Each row changes one detail of a synced copy that the user owns. An undefined `synced` counts as
// unconfirmed, so that copy is left alone.
it.each([
  [{}, { offlineable: true }, 'attach'],
  [{}, { offlineable: false }, 'delete'],
  [{ synced: false }, { offlineable: false }, 'leave'],
  [{ synced: undefined }, {}, 'leave'],
  [{}, undefined, 'leave'],
  [{ offline: false }, { offlineable: true }, 'leave'],
  [{ associateId: 43 }, {}, 'leave'],
  [{ focusId: 121 }, { offlineable: true }, 'leave'],
])('a copy %j with the card %j: %s', (entry, card, verdict) =>
  expect(copyVerdict({ ...COPY, ...entry }, card, USER)).toBe(verdict),
);

// The marked card can't be opened and the original still can; a card without an action code can't
// either.
it('closes a card that is being processed, and leaves the card of the portal as it is', () => {
  const task = { id: 1, desc2: '7', newTaskStatusIdV20: 2 };
  const marks = { copies: new Map(), processing: new Set(['1']) };
  const shown = withMarks(task, marks, { completed: 'Done' });
  expect(shown).toEqual({ ...task, desc2: '99', newTaskStatusV15: 'Done' });
  expect([shown, task, {}].map(canOpenScheduled)).toEqual([false, true, false]);
});

// The English word is recognized beside the translated one.
it('calls a pending task a future one', () => {
  const texts = { Pending: 'Pendiente', Future: 'Futura' };
  const told = ['Pending', 'Pendiente', 'Open'].map(
    (newTaskStatusV15) => withFutureText({ newTaskStatusV15 }, texts).newTaskStatusV15,
  );
  expect(told).toEqual(['Futura', 'Futura', 'Open']);
});
