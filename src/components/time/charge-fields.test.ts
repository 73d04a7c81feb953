/*
 * Works the charge fields through their rendered buttons, with the choice dialog and the time
 * service mocked, and checks both the requests and the resulting shift. `show` builds the
 * component and returns the helpers. A test changes a mocked reply where it needs to, picks
 * values, and reads `sent`, which writes the current charge back into the sample shift.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { appState } from '@app/common/app-state';
import { Choices } from '@app/components/controls/choices';
import type { UserInfo } from '@app/domain/session/user-info';
import { chargeOfShift, shiftWithCharge } from '@app/domain/time/charge';
import { TaService } from '@app/providers/time/ta.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { ChargeFields } from './charge-fields';

/**
 * `list(2, 5)` gives the values 2 and 5 with the labels `#2` and `#5`, which can be looked for in
 * a button's text.
 */
const list = (...values: number[]) => values.map((value) => ({ value, label: `#${value}` }));
/**
 * The store id is a string although its list holds numbers, so the tests also cover that '118' and
 * 118 count as the same store.
 */
const SHIFT = {
  storeList: list(118, 121),
  selectedChargeStoreId: '118',
  depList: list(2, 5),
  selectedChargeDepId: 5,
  jobCodeList: list(51),
  selectedJobCodeId: 51,
  workOrgSameAsCharge: true,
};
/**
 * Positions among the buttons of the view, as `pick` counts them. No test picks the one at 2.
 */
const [STORE, DEPT, , WORK_STORE] = [0, 1, 2, 3];

async function show(showJobCode = true) {
  appState.userInfo = { credential: {} } as UserInfo;
  const choose = vi.fn();
  // The reply lacks department 5, which the sample shift has, so loading it has to drop that
  // choice.
  const depts = vi.fn(async (_request: unknown) => ({ deptItems: list(2, 3) }));
  const jobCodes = vi.fn(async (_request: unknown) => ({ jobCodeItems: list(21) }));
  const ta = { baseQueryDeptItemsByStoreId: depts, baseQueryJobCodeItemsByOrgId: jobCodes };
  const uiTool = { showLoading: vi.fn(), showError: vi.fn() };
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: Choices, useValue: { choose } },
      { provide: TaService, useValue: ta },
      { provide: UiTool, useValue: uiTool },
    ],
  });
  const fixture = TestBed.createComponent(ChargeFields);
  const inputs = {
    charge: chargeOfShift(SHIFT),
    associateId: 5001,
    weekId: 9,
    showJobCode,
    requiredKeys: { jobCodeId: 'Required' },
  };
  // All inputs are set before the first wait, since reading a required input without a value
  // throws.
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  await fixture.whenStable();
  const view = fixture.nativeElement as HTMLElement;
  const click = async (selector: string, index = 0) => {
    view.querySelectorAll<HTMLElement>(selector)[index].click();
    // A timer fires only after the pending promise callbacks, so the mocked choice and the request
    // after it are done before the view is awaited.
    await new Promise((resolve) => setTimeout(resolve));
    await fixture.whenStable();
  };
  const pick = (field: number, value: number) => {
    choose.mockResolvedValue(value);
    return click('button', field);
  };
  const sent = () => shiftWithCharge(SHIFT, fixture.componentInstance.charge());
  return { view, click, pick, sent, depts, jobCodes, uiTool };
}

// The app state is shared by all tests, so it must not keep the user of the last one.
afterEach(() => (appState.userInfo = null));

it('loads the next list with each new choice, and drops what that list lacks', async () => {
  const { pick, sent, depts, jobCodes } = await show();
  await pick(STORE, 118);
  expect(depts).not.toHaveBeenCalled();
  await pick(STORE, 121);
  // The slots are the week 9, the store 121 and the associate 5001.
  expect(depts).toHaveBeenCalledWith({ paramLong1: 9, paramLong2: 121, paramLong3: 5001 });
  expect(sent()).toMatchObject({ selectedChargeDepId: null, selectedJobCodeId: null });
  await pick(DEPT, 2);
  expect(jobCodes).toHaveBeenCalledWith({ paramLong1: 2, paramLong3: 5001 });
  // The sample shift has its work organisation tied to the charged one, so the work fields follow
  // without being picked.
  expect(sent()).toMatchObject({ selectedWorkStoreId: 121, selectedWordDepId: 2 });
});

it('takes a store back whose departments did not come', async () => {
  const { view, pick, sent, depts, uiTool } = await show();
  depts.mockRejectedValue(new Error('Down'));
  await pick(STORE, 121);
  expect(uiTool.showError).toHaveBeenCalledOnce();
  expect(view.querySelector('button')?.textContent).toContain('#118');
  // The whole shift is compared, as a store put back without its department and job code would not
  // do.
  expect(sent()).toMatchObject(SHIFT);
});

it('requires a job code only where the department has any', async () => {
  const { view, pick, jobCodes } = await show();
  const stars = () => view.querySelectorAll('.error').length;
  expect(stars()).toBe(1);
  jobCodes.mockResolvedValue({ jobCodeItems: [] });
  await pick(DEPT, 2);
  expect(stars()).toBe(0);
});

it('starts a work organisation as the charged one', async () => {
  const { click, pick, sent } = await show();
  await click('[type=checkbox]');
  // The box starts ticked, so this click separates the two, and the work fields begin with the
  // charged ids.
  expect(sent()).toMatchObject({ selectedWorkStoreId: '118', selectedWordDepId: 5 });
  await pick(WORK_STORE, 121);
  // Department 5 is not in the new store's list and falls away for work only; the charged one
  // stays.
  expect(sent()).toMatchObject({ selectedChargeDepId: 5, selectedWordDepId: null });
});

it('leaves hidden job codes alone', async () => {
  const { pick, sent, jobCodes } = await show(false);
  await pick(STORE, 121);
  await pick(DEPT, 2);
  expect(jobCodes).not.toHaveBeenCalled();
  // Job code 51 survives both changes, as the user could not see it go or choose another.
  expect(sent()).toMatchObject({ selectedChargeDepId: 2, selectedJobCodeId: 51 });
});
