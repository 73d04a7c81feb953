/*
 * Checks the clipboard's logic without a screen, from the lists of a portal reply to what is
 * shown. Tasks are joined from their groups, narrowed by filter and search, and summed up in chips
 * and labels. Other cases cover which container a reload asks for, how its reply is merged into
 * the lists already held, the on-demand tabs and swipes. Tasks are mostly bare ids, so that an
 * expected result reads as a list of numbers.
 */
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import { useLocale } from '@app/common/locale.fixture';
import { filterTasks, NO_FILTER, searchTasks, shortcutFilter } from './filter';
import { appliedFilterChips, selectionSummary } from './filter-labels';
import { activeOnDemandTab, buildOnDemandTabs } from './on-demand';
import { offeredScopes } from './scopes';
import { swipeDirection } from './swipe';
import { classicGroupsOf, joinedTasks, onlyDay, regularTasksForView } from './task-groups';
import { buildTaskWorkflowRequest, landingContainerId, mergeTaskLists } from './workflow-list';
import type { Credential } from '@app/domain/session/credential';
import type { Sow2Data } from '@app/domain/home/dashboard';

const ids = (tasks: readonly TaskListItem[]) => tasks.map(({ id }) => id);
const cards = (...numbers: number[]) => numbers.map((id) => ({ id }));
/**
 * The null section in front makes each test that uses this landing also pass over an empty
 * section.
 */
const landingOf = (...containers: [string, number | string, string?][]) => ({
  sectionContainerList: [
    null,
    containers.map(([xhtml, containerId, solutionName]) => ({ xhtml, containerId, solutionName })),
  ],
});

describe('the filter', () => {
  const LISTS = {
    employeeList: [
      { value: 1, label: 'Anna' },
      { value: 2, label: 'Ben' },
    ],
    orgTypeList: [{ value: '7', label: 'Dairy' }],
  };
  // The tasks differ by what they lack: task 3 has no `isStar`, only task 2 has a false
  // `isFeedback`, and tasks 1 and 2 have no date. Status and type come both as text and as
  // numbers.
  const TASKS: TaskListItem[] = [
    { id: 1, name: 'Cooler', assignTo: 'Dairy / Anna', isStar: true, isFeedback: true },
    { id: 2, assignTo: 'Anna, Ben', isStar: true, isFeedback: false, newTaskStatusIdV20: '2' },
    { id: 3, name: 'Banner', newTaskStatusIdV20: 0, desc12: '5', desc: '03/05/2026 09:00 AM' },
    { id: 4, isStar: true, newTaskStatusIdV20: 3, desc: '03/09/2026 11:30 PM' },
  ];
  beforeEach(() => useLocale('en-US'));

  // View '2' drops only task 2, and view '1' keeps only task 3. An employee id that is not in the
  // list, 99, sets no condition at all. Employees and departments must both match, which leaves
  // task 1. The range includes its last day up to 11:30 PM and keeps tasks without a date.
  it.each<[Parameters<typeof filterTasks>[1], number[]]>([
    [{}, [1, 2, 3, 4]],
    [{ viewTypeIds: ['2'] }, [1, 3, 4]],
    [{ viewTypeIds: ['1'] }, [3]],
    [{ viewTypeIds: ['1', '0'] }, [1, 2, 3, 4]],
    [{ statusId: [0, 2] }, [2, 3]],
    [{ questionTypeId: 5 }, [3]],
    [{ employeeIds: ['2'] }, [2]],
    [{ employeeIds: [1, 2] }, [1, 2]],
    [{ employeeIds: [99] }, [1, 2, 3, 4]],
    [{ employeeIds: [1, 2], orgTypeIds: [7] }, [1]],
    [{ startEndDates: ['2026-03-06', '2026-03-09'] }, [1, 2, 4]],
  ])('%j leaves %j', (filter, left) =>
    expect(ids(filterTasks(TASKS, filter, LISTS))).toEqual(left),
  );

  it('searches names and assignees, or names alone', () => {
    // The search ignores case and outer spaces: 'ann' is found in the assignee Anna and inside the
    // name Banner.
    expect(ids(searchTasks(TASKS, ' ANN '))).toEqual([1, 2, 3]);
    expect(ids(searchTasks(TASKS, 'ann', ['name']))).toEqual([3]);
  });

  // The code 0 sets no condition, while a missing code and 4 both begin with group 6, today's.
  it.each([
    [0, {}],
    [undefined, { taskSortId: 6 }],
    [4, { taskSortId: 6 }],
    [3, { statusId: [2, 5, 3], viewTypeIds: ['2'] }],
  ])('begins for the code %s with %j', (code, preset) =>
    expect(shortcutFilter(code)).toEqual(preset),
  );

  // A manager's scopes run in the opposite order to an associate's, and '0' is offered only with
  // the team view.
  it.each([
    [true, true, ['0', '1', '2']],
    [true, false, ['2', '1', '0']],
    [false, true, ['1', '2']],
    [false, false, ['2', '1']],
  ])('with team view %s and manager %s offers %j', (hasTeamView, isManager, scopes) =>
    expect(offeredScopes({ hasTeamView, isManager })).toEqual(scopes),
  );

  // Status 9 and employee 99 have no label, so they get no chip. They stay in the filter, though:
  // removing Anna, given as '1', leaves 2 and 99.
  it('has a chip for each condition with a name, which removes that one alone', () => {
    const choices = { statusId: [5, 9], employeeIds: ['1', 2, 99], orgTypeIds: [7] };
    const filter = { ...NO_FILTER, ...choices, taskSortId: 6 };
    const chips = appliedFilterChips(filter, LISTS);
    const labels = ['common.today', 'sollant.clipboard30.dueSoon', 'Dairy', 'Anna', 'Ben'];
    expect(chips.map(({ label }) => label)).toEqual(labels);
    expect(chips[3].without).toEqual({ ...filter, employeeIds: [2, 99] });
  });

  // Unknown ids such as 99 are not counted. A full selection reads as `all` only where that text
  // is given, otherwise as a number.
  it.each([
    [[], 'None', 'All'],
    [[1, 99], 'Anna', 'All'],
    [[1, 2], '2 Employee', 'All'],
    [[1, 2, '7'], 'All', 'All'],
    [[1, 2, '7'], '3 Employee', undefined],
  ])('sums %j up as "%s"', (chosen, summary, all) => {
    const choices = [...LISTS.employeeList, ...LISTS.orgTypeList];
    expect(selectionSummary(choices, chosen, { word: 'Employee', none: 'None', all })).toBe(
      summary,
    );
  });
});

describe('groups', () => {
  const DATA = {
    regularTaskArray: { 1: cards(1), 6: cards(2) },
    regularTasksSolutionArray: { 8: { 5: [] }, 9: { 7: cards(3) } },
    regularTaskArrayTeam: { 5: cards(4) },
  };

  // Number keys are walked in ascending order, so group 1 comes before 6. Null is dropped, but
  // cards without an id can't be told apart as duplicates and both stay. The group `other` counts
  // only where it stands alone. Task 1 is joined from day 5, yet day 6 must still list it.
  it('are joined with each task once, and a day keeps a task that an earlier group has too', () => {
    const groups = { 6: [...cards(2, 1), null, {}, {}], 1: cards(1), other: cards(9) };
    expect(ids(joinedTasks(groups))).toEqual([1, 2, undefined, undefined]);
    expect(ids(joinedTasks({ other: cards(9) }))).toEqual([9]);
    const days = { 5: cards(1, 3), 6: cards(1, 2) };
    expect(ids(onlyDay(joinedTasks(days), days, 6))).toEqual([1, 2]);
  });

  // Container 9 has tasks of its own. Container 8 has none and -1 names none, so both get the
  // plain list, while the team view '0' ignores the container's lists here.
  it.each([
    ['2', 9, [3]],
    ['2', 8, [1, 2]],
    ['2', -1, [1, 2]],
    ['0', 9, [4]],
  ] as const)('give the view %s of container %i %j', (view, container, listed) =>
    expect(ids(regularTasksForView(DATA, view, container))).toEqual(listed),
  );

  // Without a plain list the first solution container with tasks, 9, steps in. Naming the empty
  // container 8 prevents that.
  it('fall back to the first container with tasks only where none is named', () => {
    const data = { ...DATA, regularTaskArray: {} };
    expect(ids(regularTasksForView(data, '2'))).toEqual([3]);
    expect(ids(regularTasksForView(data, '2', 8))).toEqual([]);
  });

  // Container 8 exists, so its emptiness is kept. Container 77 is unknown and falls back to the
  // plain list, of which only group 6 is shown.
  it('are the day groups on the classic board, where an empty container stays empty', () => {
    const listed = (container: number) => ids(joinedTasks(classicGroupsOf(DATA, 'own', container)));
    expect([listed(8), listed(77)]).toEqual([[], [2]]);
  });
});

describe('a reload', () => {
  // The last plain container other than -1 is asked for, here 41. The current container wins if
  // the landing has it as a solution container, as 7 in the last row, or if no plain one is
  // usable. With neither, the request asks for 1.
  it.each([
    [landingOf(['MyTaskRegular', 40], ['MyTaskRegular', '41'], ['MyTaskRegular', -1]), 7, 41],
    [landingOf(['MyTaskRegular', -1], ['MyTaskToDo', 3]), 7, 7],
    [landingOf(['MyTaskRegular', -1]), -1, 1],
    [null, undefined, 1],
    [landingOf(['MyTaskRegular', 40], ['MyTaskRegularSolution', 7]), 7, 7],
  ])('of %j and container %s asks for %i', (landing, container, asked) => {
    const { credential } = buildTaskWorkflowRequest(landing, {} as Credential, container);
    expect(credential.paramLong3).toBe(asked);
  });

  // The id -1 is passed over as text too, but 0 is a usable id.
  it('passes over a container that is left out', () =>
    expect(landingContainerId(landingOf(['MyTaskRegular', '-1'], ['MyTaskRegular', 0]))).toBe(0));

  // For 'own' the plain and solution lists are replaced together, so the solution list missing
  // from the reply is cleared. The reply's empty on-demand list and null `employeeList` must not
  // touch what is held. A reply without lists changes nothing.
  it('replaces the list that was asked for even with an empty one, and wipes no other', () => {
    const full = { 5: cards(1) };
    const data: Sow2Data = {
      regularTaskArray: full,
      regularTasksSolutionArray: { 9: full },
      regularTaskArrayTeam: full,
      toDoTasksArray: full,
      employeeList: [],
    };
    const empty = { regularTaskArray: { 5: [] }, toDoTasksArray: {}, employeeList: null };
    expect(mergeTaskLists(data, empty, 'own')).toEqual({
      ...data,
      regularTaskArray: { 5: [] },
      regularTasksSolutionArray: undefined,
    });
    expect(mergeTaskLists(data, empty, 'onDemand')).toEqual({ ...data, toDoTasksArray: {} });
    expect(mergeTaskLists(data, { message: '' }, 'team')).toEqual(data);
  });
});

describe('on-demand tabs', () => {
  const counted = (data: Sow2Data, landing = landingOf()) =>
    buildOnDemandTabs(data, landing).map(({ id, label, tasks }) => [id, label, tasks.length]);
  const ALL = 'sollant.widgets.clipboard.tabAll';

  // '7' and 7 count as one type, which ties with 9 at two tasks and goes first as the lower id.
  // The task with a null type appears only under all, hence 8 there.
  it('go by type: the largest first, then the lowest id', () => {
    const tasks = [9, 9, '7', 7, 3, 3, 3, null].map((desc12, id) => ({ id, desc12 }));
    const questionListTypes = [{ value: '7', label: ' Safety ' }];
    expect(counted({ toDoTasksArray: { 1: tasks }, questionListTypes })).toEqual([
      ['all', ALL, 8],
      ['3', 'clipboard.typeNumber', 3],
      ['7', 'Safety', 2],
      ['9', 'clipboard.typeNumber', 2],
    ]);
  });

  // Container 15, named on the landing, comes before 12, which gets a numbered label. The empty 16
  // has no tab, so choosing it leads to the tab for all. Without tasks there are no tabs.
  it('go by solution without a plain list', () => {
    const toDoTasksSolutionArray = { 12: { 1: cards(1, 2) }, 15: { 1: cards(3) }, 16: {} };
    const landing = landingOf(['MyTaskToDoSolution', 15, 'Audits'], ['MyTaskToDoSolution', 16]);
    expect(counted({ toDoTasksSolutionArray }, landing)).toEqual([
      ['all', ALL, 3],
      ['15', 'Audits', 1],
      ['12', 'clipboard.solution 12', 2],
    ]);
    const tabs = buildOnDemandTabs({ toDoTasksSolutionArray }, landing);
    expect(activeOnDemandTab(tabs, '16')?.id).toBe('all');
    expect(counted({})).toEqual([]);
  });

  // A swipe needs 40 sideways, and at least as much sideways as up or down: 40 by 40 still counts,
  // 50 by 51 does not.
  it.each([
    [-40, 40, 'left'],
    [60, 0, 'right'],
    [-39, 0, undefined],
    [-50, 51, undefined],
  ])('take a move by %i, %i for a swipe: %s', (dx, dy, direction) =>
    expect(swipeDirection(dx, dy)).toBe(direction),
  );
});
