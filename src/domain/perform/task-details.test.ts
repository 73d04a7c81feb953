/*
 * Checks the texts in the header and details of a task, and in the confirmation for claiming it.
 * The states go through `taskHeaderItem` first, so those rows also cover which value wins between
 * the task and its card.
 */
import {
  claimLines,
  s30TaskDetailsAssigned,
  s30TaskDetailsStatus,
  shortDuration,
  taskHeaderItem,
  taskIdLabel,
} from './task-details';

// A blank id is skipped like a missing one, and `nodeId` is the last resort.
it.each([
  [{ workflowDisplayId: ' ', currentWorkflowDisplayId: 'W7', nodeId: 812 }, 'W7'],
  [{ nodeId: 812 }, 812],
  [{}, null],
])('numbers %o', (task, label) => {
  expect(taskIdLabel(task)).toBe(label);
});

// A code of 0 counts as present and beats the card's 3. The text "Open" adds nothing to the code
// for open, so the label is shown instead.
it.each([
  [{ newTaskStatusIdV20: 0 }, { newTaskStatusIdV20: 3 }, 'additionalTranslation.Future'],
  [{ newStatusId: '3', taskStatusMap: { inProgress: 'Begun ' } }, {}, 'Begun'],
  [{ newTaskStatusIdV20: 1 }, { newTaskStatusV15: 'Open' }, 'additionalTranslation.Completed'],
  [{ newTaskStatusIdV20: 3 }, { newTaskStatusV15: 'Open' }, 'additionalTranslation.Open'],
  [{ statusLabel: ' Waiting ' }, {}, 'Waiting'],
])('tells the state of %o', (task, card, status) => {
  expect(s30TaskDetailsStatus(taskHeaderItem(task, card))).toBe(status);
});

it.each([
  [' ', 'sollant.clipboard30.unassigned'],
  ['Dairy lead ', 'Dairy lead / Maya'],
])('names whom "%s" stands for', (assignedTo, shown) => {
  expect(s30TaskDetailsAssigned({ assignedTo, assignEmployee: 'Maya' })).toBe(shown);
});

it.each([
  ['2 Hours 30 Mins', '2 hr 30 m'],
  ['1 Day 1 Hour', '1 d 1 h'],
])('shortens "%s"', (duration, short) => {
  expect(shortDuration(duration)).toBe(short);
});

it.each([
  [100, false],
  [101, true],
])('cuts a description of %i characters in the claim: %s', (length, isCut) => {
  // The blank recipient leaves no line, which makes the description the first one.
  expect(claimLines(' ', 'x'.repeat(length))[0].endsWith('...')).toBe(isCut);
});
