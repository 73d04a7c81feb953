/*
 * Checks that events are delivered at once and in order, that their types are enforced, and that
 * `onEvent` ends with its owner.
 */
import { Injector, runInInjectionContext } from '@angular/core';
import { EventsService, onEvent } from './events.service';

/**
 * Adds an event for these tests by the same declaration merging that the areas use; it exists for
 * the type checker alone.
 */
declare module './events.service' {
  interface AppEvents {
    testText: string;
  }
}

describe('EventsService', () => {
  it('delivers an event at once to its own listeners, in their order, and keeps nothing', () => {
    const events = new EventsService();
    const heard: string[] = [];
    events.publish('testText', 'early');
    events.subscribe('testText', (text) => heard.push(`first ${text}`));
    events.subscribe('testText', (text) => heard.push(`second ${text}`));
    events.publish('testText', 'a');
    events.publish('homeDashboardReload');
    // Comes before the mistyped calls below, since those still run and would add "first 1" and
    // "second 1".
    expect(heard).toEqual(['first a', 'second a']);

    // @ts-expect-error The payload is a text.
    events.publish('testText', 1);
    // @ts-expect-error There is no such event.
    events.publish('testTxet');
  });

  it('stops delivering to a listener that is destroyed', () => {
    const injector = Injector.create({ providers: [EventsService] });
    const events = injector.get(EventsService);
    const heard: string[] = [];
    // `onEvent` injects both the service and the `DestroyRef`, so it needs this context;
    // destroying the injector then ends the subscription.
    runInInjectionContext(injector, () => onEvent('testText', (text) => heard.push(text)));
    events.publish('testText', 'a');
    injector.destroy();
    events.publish('testText', 'b');
    expect(heard).toEqual(['a']);
  });
});
