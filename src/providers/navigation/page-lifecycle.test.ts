import { Component, inject, Injectable, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { onReturn, whileShown } from './page-lifecycle';

const log: string[] = [];

function logWhileShown(name: string): void {
  whileShown(() => {
    log.push(`start ${name}`);
    return () => log.push(`stop ${name}`);
  });
}

@Injectable()
class Scanner {
  constructor() {
    logWhileShown('scanner');
  }
}

@Component({ selector: 'app-test-card', template: '' })
class Card {
  constructor() {
    logWhileShown('card');
  }
}

@Component({
  imports: [Card],
  providers: [Scanner],
  host: { class: 'ion-page' },
  template: '@if (hasCard()) { <app-test-card /> }',
})
class TestPage {
  readonly scanner = inject(Scanner);
  readonly hasCard = signal(false);

  constructor() {
    onReturn(() => log.push('return'));
  }
}

it('runs what a page, its services and its components start only while the page is shown', async () => {
  const fixture = TestBed.createComponent(TestPage);
  await fixture.whenStable();
  const page = fixture.nativeElement as HTMLElement;
  const outlet = document.body.appendChild(document.createElement('ion-router-outlet'));
  const otherPage = document.createElement('div');
  outlet.append(page, otherPage);
  const after = (event: string, target = page) => {
    target.dispatchEvent(new Event(event));
    return log.splice(0);
  };

  expect(after('ionViewWillEnter', otherPage)).toEqual([]);
  expect(after('ionViewWillEnter')).toEqual(['start scanner']);
  fixture.componentInstance.hasCard.set(true);
  await fixture.whenStable();
  expect(log.splice(0)).toEqual(['start card']);

  expect(after('ionViewWillLeave')).toEqual(['stop scanner', 'stop card']);
  expect(after('ionViewWillEnter')).toEqual(['start scanner', 'return', 'start card']);

  fixture.destroy();
  expect(log.splice(0).sort()).toEqual(['stop card', 'stop scanner']);
  outlet.append(page);
  expect(after('ionViewWillEnter')).toEqual([]);
  outlet.remove();
});
