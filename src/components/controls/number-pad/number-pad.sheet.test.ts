/*
 * Renders the pad with a fake `Modals` and drives it with DOM events. What the sheet answers is
 * read from the first argument of the `dismiss` spy.
 */
import { TestBed } from '@angular/core/testing';
import { Modals } from '@app/providers/ui/modals';
import { provideTranslateService } from '@ngx-translate/core';
import { NumberPadSheet } from './number-pad.sheet';

const dismiss = vi.fn((..._answer: unknown[]) => Promise.resolve(true));

async function open(questionContent: string | null): Promise<HTMLElement> {
  TestBed.configureTestingModule({
    providers: [provideTranslateService(), { provide: Modals, useValue: { dismiss } }],
  });
  const fixture = TestBed.createComponent(NumberPadSheet);
  fixture.componentRef.setInput('questionData', { questionContent });
  await fixture.whenStable();
  return fixture.nativeElement as HTMLElement;
}

it.each([
  ['<p>Core &amp; <b>skin</b></p>', 'Core & skin'],
  [null, ''],
])('asks %j as "%s"', async (questionContent, title) => {
  const pad = await open(questionContent);
  expect(pad.querySelector('h2')?.textContent).toBe(title);
});

it('takes Enter on a keyboard for Done once there is a number, but for the key that the keyboard stands on', async () => {
  const pad = await open(null);
  const press = (element: Element, key: string) =>
    element.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }));
  const [one] = pad.querySelectorAll('.keys button');
  press(pad, 'Enter');
  press(pad, '-');
  // The text is '-' at this point, which `canConfirm` refuses.
  press(pad, 'Enter');
  press(pad, '3');
  // The event bubbles to the document listener, but its target is a button. A dispatched keydown
  // causes no click either, so the text stays '-3'.
  press(one, 'Enter');
  expect(dismiss).not.toHaveBeenCalled();
  press(pad, 'Enter');
  expect(dismiss.mock.lastCall?.[0]).toMatchObject({ inputData: '-3' });
});

it('leaves the focus where it is when a key is tapped', async () => {
  const [one] = (await open(null)).querySelectorAll('.keys button');
  // `dispatchEvent` returns false once a handler has prevented the default, and for mousedown that
  // default includes moving the focus.
  expect(one.dispatchEvent(new MouseEvent('mousedown', { bubbles: true, cancelable: true }))).toBe(
    false,
  );
});
