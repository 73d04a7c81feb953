import { TestBed } from '@angular/core/testing';
import { ModalController } from '@ionic/angular/modal-controller';
import { provideTranslateService } from '@ngx-translate/core';
import { NumberPadPage } from './number-pad.page';

it.each([
  ['no key that was tapped before', '7', false],
  ['the button to cancel', 'common.cancel', true],
])('Enter on a keyboard presses %s', async (_, text, isPressed) => {
  TestBed.configureTestingModule({
    providers: [provideTranslateService(), { provide: ModalController, useValue: {} }],
  });
  const fixture = TestBed.createComponent(NumberPadPage);
  fixture.componentRef.setInput('questionData', {});
  await fixture.whenStable();
  const buttons = [...(fixture.nativeElement as HTMLElement).querySelectorAll('button')];
  const button = buttons.find(({ textContent }) => textContent.trim() === text);
  const enter = new KeyboardEvent('keydown', { key: 'Enter', bubbles: true, cancelable: true });
  expect(button?.dispatchEvent(enter)).toBe(isPressed);
});
