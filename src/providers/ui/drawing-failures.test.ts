import { Component, inject, input, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { DrawingFailures, failedToDraw } from './drawing-failures';

@Component({
  selector: 'app-part',
  template: `
    {{ hasFailed() ? 'Not loaded' : name().trim() }}
  `,
})
class Part {
  readonly name = input.required<string>();
  protected readonly hasFailed = failedToDraw();
}

@Component({
  imports: [Part],
  template: `
    @for (name of names(); track $index) {
      <app-part [name]="name" />
    }
  `,
})
class Host {
  readonly names = signal<string[]>(['Sales', 'Hours']);
  readonly failures = inject(DrawingFailures);
}

it('puts something else in the place of a part that cannot be drawn, and draws the others', async () => {
  const home = TestBed.createComponent(Host);
  const shown = () => home.nativeElement.textContent.replace(/\s+/g, ' ').trim();
  await home.whenStable();
  expect(shown()).toBe('Sales Hours');
  home.componentInstance.names.set([null as never, 'Tasks']);
  await expect(home.whenStable()).rejects.toThrow(TypeError);
  expect(home.componentInstance.failures.handleFailedParts()).toBe(true);
  await home.whenStable();
  expect(shown()).toBe('Not loaded Tasks');
});
