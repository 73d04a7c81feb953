/*
 * Drives the select from three sides: inputs set by a screen, values written by a form, and
 * answers from a fake `Sheets`. The object that `create` returns records what comes back: `form`
 * gets its value through the registered callback, and `told` collects what `onChange` emits.
 */
import { TestBed } from '@angular/core/testing';
import { FormControl } from '@angular/forms';
import { provideTranslateService } from '@ngx-translate/core';
import { Sheets } from '@app/providers/ui/sheets';
import { SelectSearchable, SelectValue } from './select-searchable';

const stores = [
  { orgId: 7, orgName: 'Oak Avenue' },
  { orgId: 8, orgName: 'Harbor' },
  { orgId: 9, orgName: 'Mill Road' },
];

async function create(inputs: object = {}) {
  const open = vi.fn<() => Promise<unknown>>();
  TestBed.configureTestingModule({
    providers: [provideTranslateService(), { provide: Sheets, useValue: { open } }],
  });
  const fixture = TestBed.createComponent(SelectSearchable);
  const set = async (changes: object) => {
    for (const [name, value] of Object.entries(changes)) fixture.componentRef.setInput(name, value);
    await fixture.whenStable();
  };
  // The test's own inputs are spread last, so they win over these defaults.
  await set({ data: stores, valueField: 'orgId', textField: 'orgName', ...inputs });
  const field = fixture.componentInstance;
  const button = (fixture.nativeElement as HTMLElement).querySelector('button') as HTMLElement;
  const told: SelectValue[] = [];
  const form = new FormControl<SelectValue>(null);
  // Wired by hand in one direction only: a choice reaches `form`, while the opposite way is the
  // separate `write` helper.
  field.registerOnChange((value) => form.setValue(value));
  field.onChange.subscribe((value) => told.push(value));
  return {
    set,
    open,
    told,
    form,
    text: () => button.textContent.trim(),
    async write(value: SelectValue) {
      field.writeValue(value);
      await fixture.whenStable();
    },
    // The answer has to be queued before the click, because the click is what opens the sheet. An
    // `ids` of undefined plays a sheet closed without a choice.
    async choose(ids: unknown) {
      open.mockResolvedValueOnce(ids);
      button.click();
      await fixture.whenStable();
    },
  };
}

/** The key of the text that asks for a choice. */
const NOTHING = 'task.taskQuestionList.Chooseitem';

describe('the searchable select', () => {
  // The text '8' finds the record with the number 8. Labels come in the order of the records, not
  // of the ids, so [9, 7] starts with Oak Avenue. An id without a record reads like no choice.
  it.each<[SelectValue, string]>([
    [8, 'Harbor'],
    ['8', 'Harbor'],
    [[9, 7], 'Oak Avenue,Mill Road'],
    [null, NOTHING],
    [5, NOTHING],
  ])('shows for %j "%s"', async (value, text) => {
    const field = await create();
    await field.write(value);
    expect(field.text()).toBe(text);
  });

  // A single select takes the first id out of the sheet's list, and an empty list becomes null;
  // with several allowed, the list is passed on whole.
  it.each<[string, unknown, SelectValue, string]>([
    ['false', [9], 9, 'Mill Road'],
    ['false', [], null, NOTHING],
    ['true', [7, 9], [7, 9], 'Oak Avenue,Mill Road'],
  ])('tells form and screen of a choice (several: %s)', async (multiple, ids, value, text) => {
    const field = await create({ multiple, value: 8 });
    await field.choose(ids);
    expect([field.form.value, field.told, field.text()]).toEqual([value, [value], text]);
  });

  it('keeps its choice when the sheet is closed without one, and does not open while disabled', async () => {
    const field = await create({ value: 8 });
    await field.choose(undefined);
    expect([field.told, field.text()]).toEqual([[], 'Harbor']);
    await field.set({ disabled: true });
    await field.choose([9]);
    // The one call is from the first choice; the click on the disabled field adds none.
    expect(field.open).toHaveBeenCalledOnce();
  });

  it('goes on naming its choice when other choices come, until a value is written', async () => {
    // No `value` is set here, so the text comes from `modelData`.
    const field = await create({ modelData: 9 });
    expect(field.text()).toBe('Mill Road');
    await field.write(8);
    await field.set({ data: [{ orgId: 8, orgName: 'Harbor East' }] });
    // New records alone do not change the text, since it is looked up untracked and recomputed
    // only for another value.
    expect(field.text()).toBe('Harbor');
    await field.write(8);
    // The value is still 8, but `writeValue` also sets the text directly and so picks up the new
    // label.
    expect(field.text()).toBe('Harbor East');
  });
});
