/*
 * Opens the number pad as a real component and checks two things in its DOM: the heading made from
 * the question's HTML, and which button lets the Enter key through.
 */
import { TestBed } from '@angular/core/testing';
import { ModalController } from '@ionic/angular/modal-controller';
import { provideTranslateService } from '@ngx-translate/core';
import { NumberPadPage } from './number-pad.page';

async function open(questionContent: string | null): Promise<HTMLElement> {
  TestBed.configureTestingModule({
    providers: [provideTranslateService(), { provide: ModalController, useValue: {} }],
  });
  const fixture = TestBed.createComponent(NumberPadPage);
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

// No translations are loaded, so the button to cancel carries its key as its text.
it.each([
  ['no key that was tapped before', '7', false],
  ['the button to cancel', 'common.cancel', true],
])('Enter on a keyboard presses %s', async (_, text, isPressed) => {
  const buttons = [...(await open(null)).querySelectorAll('button')];
  const button = buttons.find(({ textContent }) => textContent.trim() === text);
  const enter = new KeyboardEvent('keydown', { key: 'Enter', bubbles: true, cancelable: true });
  // `dispatchEvent` returns false once a listener has called `preventDefault`, so false means that
  // Enter does not press the button. A button that is not found gives `undefined` and fails either
  // case.
  expect(button?.dispatchEvent(enter)).toBe(isPressed);
});
