import { Component, inject, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { DrawingFailures, failedToDraw } from './drawing-failures';

const reply = signal<{ name: string } | null>({ name: 'Sales' });

@Component({
  selector: 'app-part',
  template: `
    {{ hasFailed() ? 'Not loaded' : reply()!.name }}
  `,
})
class Part {
  protected readonly reply = reply;
  protected readonly hasFailed = failedToDraw();
}

@Component({
  selector: 'app-other-part',
  template: `
    {{ reply()?.name ?? 'Empty' }}
  `,
})
class OtherPart {
  protected readonly reply = reply;
  protected readonly hasFailed = failedToDraw();
}

@Component({
  imports: [OtherPart, Part],
  template: `
    <app-part />
    <app-other-part />
  `,
})
class Host {
  readonly failures = inject(DrawingFailures);
}

it('puts something else in the place of a part that cannot be drawn, and draws the others', () => {
  const home = TestBed.createComponent(Host);
  const shown = () => home.nativeElement.textContent.replace(/\s+/g, ' ').trim();
  home.detectChanges();
  expect(shown()).toBe('Sales Sales');
  reply.set(null);
  expect(() => home.detectChanges()).toThrow(TypeError);
  expect(home.componentInstance.failures.handleFailedParts()).toBe(true);
  home.detectChanges();
  expect(shown()).toBe('Not loaded Empty');
});
