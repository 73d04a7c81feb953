/*
 * Checks when a focused field gets its text selected, with two real inputs and a log in place of
 * the browser's own `select`. The log holds the value at the moment of each call, which shows both
 * which field was selected and when.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { SelectOnFocus } from './select-on-focus';

@Component({
  imports: [SelectOnFocus],
  template: `
    <input appSelectOnFocus value="12" />
    <input appSelectOnFocus value="34" />
  `,
})
class Fields {}

it.each([
  { name: 'is selected', next: () => undefined, selected: ['12'] },
  {
    name: 'is selected once, before a quick first letter',
    // A second selection by the timer would log '5', as the value has changed by then.
    next: ([first]: HTMLInputElement[]) => {
      first.dispatchEvent(new KeyboardEvent('keydown', { key: '5' }));
      first.value = '5';
    },
    selected: ['12'],
  },
  {
    name: 'does not take the focus back from the next field',
    next: ([, second]: HTMLInputElement[]) => second.focus(),
    selected: ['34'],
  },
])('the text of a field that gets the focus $name', async ({ next, selected }) => {
  const log: string[] = [];
  vi.spyOn(HTMLInputElement.prototype, 'select').mockImplementation(function (
    this: HTMLInputElement,
  ) {
    log.push(this.value);
  });
  const host = TestBed.createComponent(Fields).nativeElement as HTMLElement;
  // Only an element within the document can take the focus.
  document.body.append(host);
  const fields = [...host.querySelectorAll('input')];
  fields[0].focus();
  next(fields);
  // This timer is set after those of the directive and so runs after them.
  await new Promise((resolve) => setTimeout(resolve));
  expect(log).toEqual(selected);
  host.remove();
  vi.restoreAllMocks();
});
