/*
 * Releases the replies of a stubbed fetch by hand, to check which picture appGlyph shows when
 * replies come out of order or a load fails.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Glyph } from './glyph';

@Component({ imports: [Glyph], template: '<span [appGlyph]="icon()"></span>' })
class Host {
  readonly icon = signal('assets/first.svg');
}

describe('an icon from a file', () => {
  afterEach(() => vi.unstubAllGlobals());

  it('shows the present picture when an earlier one arrives late, and loads a missing one again', async () => {
    const answers = new Map<string, (reply: Response | Promise<never>) => void>();
    // Stays pending until the test answers. A second request for an address replaces its resolver,
    // so an answer goes to the newest one.
    const load = vi.fn(
      (address: string) => new Promise((resolve) => answers.set(address, resolve)),
    );
    vi.stubGlobal('fetch', load);
    const answer = async (name: string): Promise<void> => {
      answers.get(`assets/${name}.svg`)?.(new Response(`<svg xmlns="x" id="${name}"/>`));
      // Lets the promise callbacks that follow the reply run before the picture is read.
      await new Promise((resolve) => setTimeout(resolve));
    };
    const fixture = TestBed.createComponent(Host);
    const show = async (name: string): Promise<void> => {
      fixture.componentInstance.icon.set(`assets/${name}.svg`);
      await fixture.whenStable();
    };
    const shown = () => fixture.nativeElement.querySelector('span').firstElementChild?.id;

    await show('first');
    await show('second');
    await answer('second');
    await answer('first');
    expect(shown()).toBe('second');

    await show('third');
    // Resolving with a rejected promise makes the fetch itself fail.
    answers.get('assets/third.svg')?.(Promise.reject(new TypeError('Failed to fetch')));
    await show('first');
    expect(shown()).toBe('first');
    await show('third');
    await answer('third');
    expect(shown()).toBe('third');
    // One for first, one for second and two for third: the return to first needed no request.
    expect(load).toHaveBeenCalledTimes(4);
  });
});
