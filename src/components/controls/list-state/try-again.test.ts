import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { SessionRenewal } from '@app/providers/portal/session-renewal';
import { provideTexts } from '@app/providers/ui/provide-texts';
import { TryAgain } from './try-again';

@Component({
  imports: [TryAgain],
  template: `
    <button appTryAgain (retry)="loads.push('list')"></button>
    <button appTryAgain manual (retry)="loads.push('new bin')"></button>
  `,
})
class FailedPage {
  readonly loads: string[] = [];
}

it.each<[string, (renewal: SessionRenewal) => boolean, string[]]>([
  ['has logged in again', () => true, ['list']],
  ['has done so in another tab', (renewal) => (renewal.noteRenewal(), false), ['list']],
  ['gives up', () => false, []],
])('loads a failed list once the user %s, but makes no entry', async (_, answer, loads) => {
  TestBed.configureTestingModule({ providers: [provideTexts()] });
  const page = TestBed.createComponent(FailedPage);
  const renewal = TestBed.inject(SessionRenewal);
  renewal.askToLogIn = async () => answer(renewal);
  await Promise.all([renewal.ask(), renewal.ask()]);
  expect(page.componentInstance.loads).toEqual(loads);
  for (const button of (page.nativeElement as HTMLElement).querySelectorAll('button'))
    button.click();
  expect(page.componentInstance.loads).toEqual([...loads, 'list', 'new bin']);
});
