/*
 * Renders the sheet for long lists with numbered items and works it as a user would, by tapping
 * texts and typing into the search. `open` sets the inputs and returns readers and actions for the
 * rendered page; each action waits until the view is stable, so that a reader called afterwards
 * sees the result. Answers are caught by a fake `dismiss` in place of the real `Modals`.
 */
import { TestBed } from '@angular/core/testing';
import { Modals } from '@app/providers/ui/modals';
import { provideTranslateService } from '@ngx-translate/core';
import { withoutIntersections } from '../long-list/observer.fixture';
import { SelectSheet } from './select.sheet';

/**
 * Shared by all tests here, so `open` clears its calls first; otherwise an answer from an earlier
 * test would break the checks for exactly one call.
 */
const dismiss = vi.fn((..._answer: unknown[]) => Promise.resolve(true));

async function open(inputs: object, count = 45) {
  dismiss.mockClear();
  TestBed.configureTestingModule({
    providers: [provideTranslateService(), { provide: Modals, useValue: { dismiss } }],
  });
  const fixture = TestBed.createComponent(SelectSheet);
  const data = Array.from({ length: count }, (_, index) => ({
    id: index + 1,
    label: `No. ${index + 1}`,
  }));
  for (const [name, value] of Object.entries({ data, ...inputs }))
    fixture.componentRef.setInput(name, value);
  await fixture.whenStable();
  const view = fixture.nativeElement as HTMLElement;
  const texts = (selector: string) =>
    [...view.querySelectorAll(selector)].map((element) => element.textContent.trim());
  return {
    pages: () => texts('.page-button'),
    options: () => texts('.option'),
    // Sees only the options that are rendered, so a choice on another page does not appear here.
    chosen: () => texts('.option:has(:checked)'),
    async tap(text: string) {
      const all = [...view.querySelectorAll<HTMLElement>('button, label')];
      // The whole text has to match, so "No. 4" does not hit "No. 41". A text that is not found
      // taps nothing and raises no error.
      all.find((element) => element.textContent.trim() === text)?.click();
      await fixture.whenStable();
    },
    async search(text: string) {
      const field = view.querySelector('input') as HTMLInputElement;
      field.value = text;
      field.dispatchEvent(new Event('input'));
      await fixture.whenStable();
    },
  };
}

describe('the sheet for long lists', () => {
  beforeAll(withoutIntersections);
  afterAll(() => vi.unstubAllGlobals());

  // 20 items fit on one page and need no buttons. The last label names a full page even if fewer
  // items are left, as 41-60 does for 45.
  it.each([
    [20, []],
    [21, ['1-20', '21-40']],
    [45, ['1-20', '21-40', '41-60']],
  ])('shows %i options on the pages %j', async (count, pages) => {
    const sheet = await open({}, count);
    expect(sheet.pages()).toEqual(pages);
    expect(sheet.options()).toHaveLength(20);
  });

  it('answers at once where one is chosen', async () => {
    const sheet = await open({ selectedValue: 2 });
    await sheet.tap('No. 3');
    expect(dismiss).toHaveBeenCalledExactlyOnceWith([3], 'confirm', undefined);
  });

  it('keeps what is chosen on other pages, and answers in the order of the list', async () => {
    // The text '41' selects the item with the number 41. It is on page three, so only No. 2 shows
    // as chosen at first; the later tap on No. 41 removes it again.
    const sheet = await open({ multiple: 'true', selectedValue: ['41', 2] });
    expect(sheet.chosen()).toEqual(['No. 2']);
    await sheet.tap('41-60');
    await sheet.tap('No. 45');
    await sheet.tap('No. 41');
    await sheet.tap('1-20');
    await sheet.tap('No. 5');
    await sheet.tap('common.submit');
    expect(dismiss).toHaveBeenCalledExactlyOnceWith([2, 5, 45], 'confirm', undefined);
  });

  it('shows what was searched for without pages, and the first page afterwards', async () => {
    const sheet = await open({});
    await sheet.tap('21-40');
    // The search covers the whole list and ignores case: No. 4 is found although the page shown
    // before began at 21.
    await sheet.search('NO. 4');
    expect(sheet.pages()).toEqual([]);
    expect(sheet.options()).toEqual(
      ['4', '40', '41', '42', '43', '44', '45'].map((id) => `No. ${id}`),
    );
    await sheet.search('');
    expect(sheet.pages()).toHaveLength(3);
    expect(sheet.options()[0]).toBe('No. 1');
  });
});
