/*
 * Types into the real input and compares, after each step, what the field displays with what
 * `text` holds.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { SearchField } from './search-field';

it('keeps the blank between two words, searches without it, and shows what the page sets', async () => {
  TestBed.configureTestingModule({ providers: [provideTranslateService()] });
  const fixture = TestBed.createComponent(SearchField);
  const input = (fixture.nativeElement as HTMLElement).querySelector('input') as HTMLInputElement;
  const shown = async () => {
    await fixture.whenStable();
    return [input.value, fixture.componentInstance.text()];
  };
  const type = (typed: string) => {
    input.value = typed;
    input.dispatchEvent(new Event('input'));
    return shown();
  };
  // A tap on the keyboard's suggestion adds the word and a blank at once.
  expect(await type('Maria ')).toEqual(['Maria ', 'Maria']);
  // Had the field been redrawn without its blank, the next letter would have made 'MariaL'.
  expect(await type('Maria L')).toEqual(['Maria L', 'Maria L']);
  expect(await type('Maria ')).toEqual(['Maria ', 'Maria']);
  // The field's trimmed 'Maria' no longer equals the model's '', so the binding replaces what was
  // typed.
  fixture.componentInstance.text.set('');
  expect(await shown()).toEqual(['', '']);
});
