/*
 * Opens the choice sheet with a small list, taps what a test names and then OK, and compares the
 * answer that reaches the fake `Modals`. Each call of `answer` builds its own sheet and its own
 * fake, and also reports which rows and whether a search field were there before the first tap.
 */
import { TestBed } from '@angular/core/testing';
import { Modals } from '@app/providers/ui/modals';
import { provideTranslateService } from '@ngx-translate/core';
import { withoutIntersections } from '../long-list/observer.fixture';
import { SelectorSheet } from './selector.sheet';

const filterItems = [
  { value: 0, label: 'All' },
  { value: 1, label: 'Time off' },
  { value: 2, label: 'Swap' },
  { value: 3, label: 'Gig', disabled: true },
];

/** Opens the sheet, taps what is named, and gives the options that were shown and the answer. */
async function answer(inputs: object, ...taps: string[]) {
  const dismiss = vi.fn((..._answer: unknown[]) => Promise.resolve(true));
  TestBed.configureTestingModule({
    providers: [provideTranslateService(), { provide: Modals, useValue: { dismiss } }],
  });
  const fixture = TestBed.createComponent(SelectorSheet);
  for (const [name, value] of Object.entries({ filterItems, name: 'Type', ...inputs }))
    fixture.componentRef.setInput(name, value);
  await fixture.whenStable();
  const view = fixture.nativeElement as HTMLElement;
  const shown = [...view.querySelectorAll('.option')].map((row) => row.textContent.trim());
  const hasSearch = !!view.querySelector('app-search-field');
  // No translations are loaded, so the OK button is found by its key. It is tapped in every run,
  // even after a tap that has already closed the sheet.
  for (const text of [...taps, 'common.ok']) {
    const all = [...view.querySelectorAll<HTMLElement>('button, label, h2')];
    all.find((element) => element.textContent.trim() === text)?.click();
    await fixture.whenStable();
  }
  // The first call is the one that counts: the fake does not take the sheet away, so the OK after
  // a tap on the title can still reach it.
  return { shown, hasSearch, closed: dismiss.mock.calls[0].slice(0, 2) };
}

describe('the choice sheet', () => {
  beforeAll(withoutIntersections);
  afterAll(() => vi.unstubAllGlobals());

  // A value that no option has comes back unchanged in single choice, as 'gone' does, but is
  // dropped in multiple choice, as 8 is. "All" is an ordinary option unless the list is one of
  // requests; there it brings every shown option, even the disabled one.
  it.each<[object, string[], unknown]>([
    [{ filterConditions: '2' }, [], 2],
    [{ filterConditions: 'gone', mode: '' }, [], 'gone'],
    [{ filterConditions: 2 }, ['Time off'], 1],
    [{ filterConditions: 2 }, ['Gig'], 2],
    [{ filterConditions: [2, 8], mode: 'Muti' }, ['All'], [0, 2]],
    [{ filterConditions: [2], mode: 'Muti', isRequestList: true }, ['All'], [0, 1, 2, 3]],
  ])('opened with %j, after taps on %j, answers %j', async (inputs, taps, value) => {
    const { closed } = await answer(inputs, ...taps);
    expect(closed).toEqual([{ filterConditionitem: value, name: 'Type' }, 'confirm']);
  });

  it('gives no answer when its title is tapped', async () => {
    // "Time off" is chosen first, to show that closing by the title discards a choice.
    const { closed } = await answer({}, 'Time off', 'Type');
    expect(closed).toEqual([undefined, 'cancel']);
  });

  // A single choice of requests leaves out the disabled option, which gives 3 of 4. The box for
  // all is a row of its own, hence 5, but it is absent where there are no options.
  it.each([
    [{}, 4],
    [{ isRequestList: true }, 3],
    [{ isRequestList: true, mode: 'Muti' }, 4],
    [{ isShowAllSelectBox: true, mode: 'Muti' }, 5],
    [{ isShowAllSelectBox: true, mode: 'Muti', filterItems: [] }, 0],
  ])('opened with %j shows %i rows', async (inputs, count) => {
    expect((await answer(inputs)).shown).toHaveLength(count);
  });

  // The input is compared with the exact text 'true', so neither capitals nor a real boolean turn
  // the search on.
  it.each([
    ['true', true],
    ['TRUE', false],
    [true, false],
    ['', false],
  ])('offers a search for %j: %j', async (isfilter, offered) => {
    expect((await answer({ isfilter })).hasSearch).toBe(offered);
  });
});
