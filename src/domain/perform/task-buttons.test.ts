/*
 * Checks how the flags of a task's `buttonView` become menu actions, footer buttons and the
 * decision to show buttons at all.
 */
import { footerButtons, offeredActions, showsButtons } from './task-buttons';

it.each([
  [{ showRequestAbandon: true }, ['btnAbandon', 'btnAbandonAll']],
  [{ showEscalate: true }, ['btnReassign', 'btnReassignAll']],
  [{ showEscalate: true, showEscalateAll: false }, ['btnReassign']],
  [{ showMisassign: true, showRequestMisassign: true }, ['btnMisassign', 'titleMisassignRequest']],
  [{ showRequestAbandonAll: true, showSave: true }, []],
])('offers each action of %o once', (buttonView, labels) => {
  // Without a text function the labels are still keys, so their last part is enough to tell the
  // rows apart. A `title...` part means that the title has replaced a label that occurs twice.
  expect(offeredActions({ buttonView }).map(({ label }) => label.split('.').at(-1))).toEqual(
    labels,
  );
});

it('lets a light task be saved and completed', () => {
  expect(footerButtons({})).toMatchObject({ save: true, complete: true, claim: false });
});

const RELEASE = { buttonView: { showRelease: true } };

// The columns are the task, what differs from a context that shows questions, and the result.
it.each([
  [{}, {}, true],
  [RELEASE, { viewOnly: true }, false],
  [RELEASE, { fromTemplate: true }, false],
  [{ launchTask: true }, {}, false],
  [{ launchTask: true, ...RELEASE }, {}, true],
  [{ launchTask: true, ...RELEASE }, { fromMme: true }, false],
  [{}, { showsQuestions: false }, false],
  [RELEASE, { showsQuestions: false }, true],
])('shows the buttons of %o with %o: %s', (task, context, shows) => {
  expect(showsButtons(task, { showsQuestions: true, ...context })).toBe(shows);
});
