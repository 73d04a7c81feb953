/*
 * Tests `RequestDraft` and `RequestSender` together, with mocks in place of the portal services
 * and the user interface. `open` builds the providers, opens the draft and waits until it is
 * complete. The tests then change dates, kind, employee or hours, and compare what the draft
 * holds, what it would send and what the portal received. Most replies of the portal can stay at
 * their defaults, so a test replaces only those it is about. The user in `appState` is shared by
 * the tests and is cleared after each.
 */
import { TestBed } from '@angular/core/testing';
import { appState } from '@app/common/app-state';
import { useLocale } from '@app/common/locale.fixture';
import type { FormOpening } from '@app/domain/requests/form-opening';
import type { ScheduleRequestData } from '@app/domain/requests/request-form';
import { REQUEST_KINDS } from '@app/domain/requests/request-kinds';
import type { UserInfo } from '@app/domain/session/user-info';
import { ManagementService } from '@app/providers/management/management.service';
import { provideCurrentPage } from '@app/providers/navigation/pages.fixture';
import { RequestsService } from '@app/providers/requests/requests.service';
import { SchedulingService } from '@app/providers/schedule/scheduling.service';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { Sheets } from '@app/providers/ui/sheets';
import { UiTool } from '@app/providers/ui/ui-tool';
import { FormLookups } from './form-lookups';
import { RequestDraft } from './request-draft';
import { RequestSender } from './request-sender';

type Form = ScheduleRequestData;
/**
 * Taken by position: the first, the third and the last kind. A new order of `REQUEST_KINDS` would
 * make the tests run on other kinds.
 */
const [TIME_OFF, , PTO] = REQUEST_KINDS;
const GIG = REQUEST_KINDS[REQUEST_KINDS.length - 1];
/**
 * 2 April 2027 is a Friday, on which the weekday numbers in the tests below rely.
 */
const FORM: Form = { canEdit: true, startDate: '04/02/2027', endDate: '04/02/2027' };
/**
 * Without a reply the mock returns the very form it was sent, so such a refresh brings nothing
 * new.
 */
const answering = (reply?: Form) => vi.fn(async (sent: Form) => reply ?? sent);

/**
 * The default organization 5 is also the department in the mocked list of the store. A test that
 * passes another id gets a user whose department the store lacks.
 */
async function open({ ownOrgId = 5, ...opening }: FormOpening & { ownOrgId?: number }) {
  useLocale('en-US');
  appState.userInfo = { credential: {}, currentOrg: { id: ownOrgId, name: '' } } as UserInfo;
  // One object serves as all three services, so a test can replace a method without knowing which
  // of them owns it. `saveTimeOffRequest` answers with a message and no success, so by default a
  // save fails and the page stays open.
  const portal = {
    refreshAfterStartEndDateChanged: answering(),
    refreshAfterPersonalChanged: answering(),
    enterVacationRequestForSup: answering(FORM),
    enterTimeOffRequestForSup: answering(FORM),
    getDeptListByStoreForGig: answering({ deptList: [{ value: 5, label: 'Deli' }] }),
    getLaborTaskListByOrg: answering({ laborTaskList: [{ value: 8, label: 'Counter' }] }),
    hasOverlapMessage: answering({ hasOverlapMessage: true, overlapMessageContent: 'Overlap' }),
    saveTimeOffRequest: answering({ message: 'No.' }),
  };
  // `confirm` says yes unless a test overrides it.
  const ui = {
    showLoading: vi.fn(),
    hideLoadingOf: vi.fn(),
    showError: vi.fn(),
    toast: vi.fn(),
    showAlert: vi.fn(),
    confirm: vi.fn(async (_message: string) => true),
  };
  const close = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      RequestDraft,
      RequestSender,
      provideCurrentPage(opening, close),
      { provide: UiTool, useValue: ui },
      { provide: Sheets, useValue: {} },
      { provide: AppDataService, useValue: { getBoolean: () => true } },
      ...[RequestsService, ManagementService, SchedulingService].map((provide) => ({
        provide,
        useValue: portal,
      })),
    ],
  });
  const draft = TestBed.inject(RequestDraft);
  draft.open();
  // Waits for the lookups that opening sets off, so a test begins with a settled form.
  await draft.complete();
  return { draft, sender: TestBed.inject(RequestSender), portal, ui, close };
}

// `appState` lives outside the `TestBed` and is not reset with it.
afterEach(() => (appState.userInfo = null));

// The first save asks both questions and the second none. The new end date makes the answer about
// the overlap void but not the one about the terms, so the third save asks only about the overlap.
it('asks each question once, and about an overlap again for other dates', async () => {
  const requestData = { ...FORM, isRequireEmployeeAck: true, employeeAckText: 'Terms' };
  const { draft, sender, ui, close } = await open({ requestData, requestSegment: 'PTO' });
  await sender.save(PTO);
  await sender.save(PTO);
  await draft.chooseDates({ end: '2027-04-03' });
  await sender.save(PTO);

  expect(ui.confirm.mock.calls.map(([message]) => message)).toEqual([
    'Terms',
    'Overlap',
    'Overlap',
  ]);
  // One error for each save, since the portal refuses all three; the page must stay open for
  // another attempt.
  expect(ui.showError).toHaveBeenCalledTimes(3);
  expect(close).not.toHaveBeenCalled();
});

it('keeps the dates to which its hours belong when those of others cannot be loaded', async () => {
  const requestData = { ...FORM, ptoHourList: [{ ptoDayLabel: 'Friday', ptoOffsetHour: 8 }] };
  const { draft, portal } = await open({ requestData, requestSegment: 'PTO' });
  // The lookup for the new dates fails, so the hours for 5 and 6 April never arrive.
  portal.refreshAfterStartEndDateChanged.mockRejectedValue('No.');
  await draft.chooseDates({ start: '2027-04-05', end: '2027-04-06' });

  // Dates and hours have to change together: with the hours of 2 April still in the form, the
  // period goes back to that day too.
  expect(draft.period()).toMatchObject({ start: '2027-04-02', end: '2027-04-02' });
  expect(draft.outgoing()).toMatchObject(requestData);
  // The failed attempt must not count as a change, while a real edit after it still must.
  expect(draft.isChanged()).toBe(false);
  draft.change({ logContent: 'Family visit' });
  expect(draft.isChanged()).toBe(true);
});

it('neither opens with a form that cannot be read, nor puts one in the place of another', async () => {
  // The null range makes reading the form throw a TypeError; the cast gets it past the compiler.
  const malformed = { ...FORM, dayTimeRanges: [null] } as unknown as Form;
  const { draft, portal, ui } = await open({ requestData: FORM, requestSegment: 'PTO' });
  // The shared mock has no `enterTimeOffRequest`, so it is added here for the switch to a time
  // off.
  Object.assign(portal, { enterTimeOffRequest: answering(malformed) });
  await draft.switchKind(TIME_OFF);
  expect([draft.kind(), draft.outgoing()]).toMatchObject([PTO, FORM]);
  expect(ui.showError).toHaveBeenCalledExactlyOnceWith(expect.any(TypeError));

  // An injector that is already in use cannot be configured again, so the second `open` needs a
  // fresh one.
  TestBed.resetTestingModule();
  await expect(open({ requestData: malformed, requestSegment: 'PTO' })).rejects.toThrow(TypeError);
});

it('takes the hours of a time off along, and asks for others where its dates leave them out', async () => {
  // Weekdays count from Monday as 0, and an id is one higher: `hours(4)` gives a Friday range with
  // the id 5.
  const hours = (...days: number[]) => days.map((dayIndex) => ({ id: dayIndex + 1, dayIndex }));
  const MONDAY = 0;
  const TUESDAY = 1;
  const FRIDAY = 4;
  const requestData = { ...FORM, editingRequestId: 71, dayTimeRanges: hours(FRIDAY) };
  const { draft } = await open({ requestData, requestSegment: 'TimeOff' });
  const shown = () => draft.form().dayTimeRanges?.map(({ dayIndex }) => dayIndex);
  // The new start lies after the old end of 2 April, so the end moves along to 5 April. The hours
  // move with the single day, from Friday to Monday.
  await draft.chooseDates({ start: '2027-04-05' });
  expect([draft.period().end, shown()]).toEqual(['2027-04-05', [MONDAY]]);

  await draft.chooseDates({ end: '2027-04-07' });
  draft.change({ dayTimeRanges: hours(MONDAY, TUESDAY) });
  // The period shrinks from Monday through Wednesday to Wednesday alone, and neither range falls
  // on it.
  await draft.chooseDates({ start: '2027-04-07' });
  expect([shown(), draft.lacksHours()]).toEqual([[], true]);
  // With Tuesday back in the period its hours return: they had been set aside, not lost. Monday
  // stays out.
  await draft.chooseDates({ start: '2027-04-06' });
  expect([shown(), draft.lacksHours()]).toEqual([[TUESDAY], false]);

  // A whole day needs no hours, so none are shown and none are lacking. Switching it off brings
  // back Tuesday's.
  draft.setAllDay(true);
  expect([shown(), draft.lacksHours()]).toEqual([[], false]);
  draft.setAllDay(false);
  expect(shown()).toEqual([TUESDAY]);
});

it('counts the hours of a time off without an end only on the days that the portal offers', async () => {
  const THURSDAY = 3;
  const SATURDAY = 5;
  const dayTimeRanges = [{ id: 1, dayIndex: SATURDAY }];
  // 2 to 4 April runs from Friday to Sunday, so the Saturday range fits the period at first.
  const requestData = { ...FORM, endDate: '04/04/2027', editingRequestId: 71, dayTimeRanges };
  const { draft, portal } = await open({ requestData, requestSegment: 'TimeOff' });
  const selectableDayList = [{ label: 'Thursday', value: THURSDAY }];
  portal.refreshAfterStartEndDateChanged.mockResolvedValue({ ...requestData, selectableDayList });
  // Without an end there is no span of dates to measure against, so the offered days decide. Only
  // Thursday is offered, and the Saturday range drops out.
  await draft.chooseDates({ start: '2027-04-01', end: null });
  expect([draft.form().dayTimeRanges, draft.lacksHours()]).toEqual([[], true]);
});

it('goes on with a gig once the user has read what the portal tells', async () => {
  const { sender, portal, ui } = await open({ requestData: FORM, requestSegment: 'Gig' });
  const saveGigRequest = answering({ message: '' });
  Object.assign(portal, { saveGigRequest });
  portal.hasOverlapMessage.mockResolvedValue({ gigConfirmMessage: 'Full.', alertMessageType: 1 });
  // Applies to the first question only; later ones get the default yes.
  ui.confirm.mockResolvedValueOnce(false);
  await sender.save(GIG);
  expect(saveGigRequest).not.toHaveBeenCalled();
  // The earlier no is not remembered as an answer, so this save asks again and, after a yes,
  // reaches the portal.
  await sender.save(GIG);
  expect(saveGigRequest).toHaveBeenCalledOnce();
});

it('checks again after a yes to the balance question, which holds until the dates change', async () => {
  const requestData = { ...FORM, checkPayTypeBalance: true };
  const { draft, sender, portal, ui } = await open({ requestData, requestSegment: 'PTO' });
  portal.hasOverlapMessage.mockResolvedValue({});
  // This portal asks for confirmation only while the form wants the balance checked. After a yes
  // the form has to go out again with the check turned off.
  portal.saveTimeOffRequest.mockImplementation(async ({ checkPayTypeBalance }) => ({
    message: 'Too little.\\n\\n\\n\\nGo on?',
    needConfirm: checkPayTypeBalance,
  }));
  await sender.save(PTO);
  await sender.save(PTO);
  await draft.chooseDates({ end: '2027-04-03' });
  await sender.save(PTO);

  // Three saves make five calls: true and false for the first, false alone for the second because
  // the yes still holds, and true and false again after the change of dates.
  const checks = portal.saveTimeOffRequest.mock.calls.map(([form]) => form.checkPayTypeBalance);
  expect(checks).toEqual([true, false, false, true, false]);
  // A form that is sent again unchanged is not checked again: it may have been saved, and would overlap itself.
  expect(portal.hasOverlapMessage).toHaveBeenCalledTimes(4);
  // The message holds a backslash and an n as two characters, not real line breaks. Four in a row
  // are reduced to two breaks.
  expect(ui.confirm).toHaveBeenLastCalledWith('Too little.<br><br>Go on?');
});

it('saves an existing request under its id, only once, and closes after a message', async () => {
  // No segment is given here, so the kind has to follow from the type id 13, which belongs to
  // `PTO`.
  const { sender, portal, ui, close } = await open({
    requestData: { ...FORM, editingRequestId: 71 },
    requestId: 71,
    requestTypeId: 13,
    reviewRequestId: 1,
  });
  // A success that carries a message: the text has to be shown, and the page closes all the same.
  portal.saveTimeOffRequest.mockResolvedValue({ message: 'Saved late.', isSaveSuccess: true });
  await sender.save(PTO);
  await sender.save(PTO);

  expect(portal.saveTimeOffRequest).toHaveBeenCalledOnce();
  const [sent] = portal.saveTimeOffRequest.mock.calls[0];
  // The credential carries the id of the request, 71, and its type, 13; the `reviewRequestId` of 1
  // is not part of it.
  expect(sent.credential).toEqual({ paramLong1: 71, paramLong2: 13 });
  expect(ui.showAlert).toHaveBeenCalledWith(expect.anything(), 'Saved late.');
  expect(close).toHaveBeenCalledOnce();
});

it('keeps an open availability open, with its recurrence', async () => {
  const requestData = { ...FORM, rotationDescriptionStr: 'Y-N' };
  const { draft, portal } = await open({ requestData, requestSegment: 'Availability' });
  // The reply brings an end date and a shorter recurrence, and neither may get into the draft.
  portal.refreshAfterStartEndDateChanged.mockResolvedValue({
    ...FORM,
    rotationDescriptionStr: 'Y',
  });
  await draft.chooseDates({ start: '2027-04-04' });

  // The portal is asked with the start as the end, because the period has none. What goes out
  // later has null there again.
  expect(portal.refreshAfterStartEndDateChanged.mock.lastCall?.[0].endDate).toBe('2027-04-04');
  expect(draft.outgoing()).toMatchObject({ endDate: null, rotationDescriptionStr: 'Y-N' });
});

describe('a supervisor', () => {
  // Type 1 is a time off, and the focus id 0 means that no employee is chosen yet.
  const scRequestData = {
    requestTypeId: 1,
    storeList: [{ value: 121, label: 'Main' }],
    selectedFocusIndivId: 0,
  };

  it('gets a form with the employee, and keeps its dates for the next one', async () => {
    const { draft, portal } = await open({ scRequestData });
    await draft.switchKind(PTO);
    // Without an employee there is no form, whatever the kind.
    expect(draft.state()).toBeUndefined();

    await draft.chooseEmployee(7);
    // The kind chosen before the employee counts: 13 is the type of `PTO`.
    expect(portal.enterVacationRequestForSup.mock.lastCall?.[0].requestTypeId).toBe(13);
    await draft.chooseDates({ end: '2027-04-05' });
    // Taking the employee away also takes the form away, but the draft still has to remember the
    // dates.
    draft.setup.update((setup) => ({ ...setup, selectedFocusIndivId: null }));
    expect(draft.state()).toBeUndefined();

    await draft.chooseEmployee(8);
    // The mocked form ends on 04/02/2027, so the later end can only come from the draft, written
    // in the format of the portal.
    expect(draft.outgoing()).toMatchObject({ selectedFocusIndivId: 8, endDate: '04/05/2027' });
  });

  it('is back at the earlier kind and employee after a failure', async () => {
    const { draft, portal } = await open({ scRequestData });
    await draft.chooseEmployee(7);
    draft.change({ logContent: 'Typed' });
    // Both ways forward are blocked: the form of the new kind and the refresh for another
    // employee.
    portal.enterVacationRequestForSup.mockRejectedValue('No.');
    portal.refreshAfterPersonalChanged.mockRejectedValue('No.');
    await draft.switchKind(PTO);
    await draft.chooseEmployee(8);

    // The typed comment shows that the earlier form itself is back, not a newly loaded one. The
    // setup must agree with it in kind and employee.
    expect(draft.state()).toMatchObject({ kind: TIME_OFF, form: { logContent: 'Typed' } });
    expect(draft.setup()).toMatchObject({ requestTypeId: 1, selectedFocusIndivId: 7 });
  });

  it('begins a gig in the first store, with its departments and tasks', async () => {
    const { draft } = await open({
      requestData: FORM,
      scRequestData: { ...scRequestData, requestTypeId: 22, selectedFocusIndivId: 7 },
    });
    // Store 121 is the first in the setup. Department 5 is the user's own and is also in the list
    // of that store, so its tasks are loaded as well.
    expect(draft.form()).toMatchObject({
      toStoreId: 121,
      orgIdToAddRole: 5,
      deptList: [{ value: 5 }],
      laborTaskList: [{ value: 8 }],
    });
  });

  it('sends the record of the gig store back whole, for the present employee', async () => {
    const setup = { ...scRequestData, requestTypeId: 22, selectedFocusIndivId: 7 };
    const { draft, portal } = await open({ requestData: FORM, scRequestData: setup });
    const { getDeptListByStoreForGig, getLaborTaskListByOrg } = portal;
    // `region` and `shiftPlan` work as tracers: they can turn up in a later call only if the whole
    // record is sent back.
    const ofDepartments = { deptList: [{ value: 5, label: 'Deli' }], region: 'North' };
    const ofTasks = { ...ofDepartments, laborTaskList: [], shiftPlan: 3 };
    getDeptListByStoreForGig.mockResolvedValue(ofDepartments as Form);
    getLaborTaskListByOrg.mockResolvedValue(ofTasks as Form);
    await draft.chooseEmployee(8);
    await draft.chooseDates({ end: '2027-04-05' });
    // The second call carries the tasks from the earlier answer, but employee 8. An array has to
    // match in length too, so the change of dates made no third call.
    expect(getDeptListByStoreForGig.mock.calls).toMatchObject([
      [setup],
      [{ laborTaskList: [{ value: 8 }], selectedFocusIndivId: 8 }],
    ]);

    const lookups = TestBed.inject(FormLookups);
    const chooseTask = (orgIdToAddRole: number) =>
      draft.choose({ orgIdToAddRole }, (form, gig) => lookups.withLaborTasks(form, gig));
    await chooseTask(5);
    // An exact match: the answer about departments plus employee, store, department and
    // credential. `shiftPlan` is still absent, since the answer that brings it follows this call.
    expect(getLaborTaskListByOrg.mock.lastCall?.[0]).toEqual({
      ...ofDepartments,
      selectedFocusIndivId: 8,
      selectedStoreId: 121,
      orgIdToAddRole: 5,
      credential: {},
    });
    // A failed lookup for department 6 must not lose the record: the next call still sends the
    // last good answer, `shiftPlan` included.
    getLaborTaskListByOrg.mockRejectedValueOnce('No.');
    await chooseTask(6);
    await chooseTask(5);
    expect(getLaborTaskListByOrg.mock.lastCall?.[0]).toMatchObject(ofTasks);
  });

  it('names no department for a gig that the list of the store lacks', async () => {
    const { draft } = await open({
      requestData: { ...FORM, isShowGigToDeptSelector: true },
      scRequestData: { ...scRequestData, requestTypeId: 22, selectedFocusIndivId: 7 },
      ownOrgId: 6,
    });
    // The user's own department 6 is not in the list, so the field is null and not an id that the
    // selector could not show.
    expect(draft.outgoing()).toMatchObject({ orgIdToAddRole: null, deptList: [{ value: 5 }] });
  });
});
