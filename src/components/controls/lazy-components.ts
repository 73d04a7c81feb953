import { signal, type Signal, type Type } from '@angular/core';

type Loads<Component> = Partial<Record<string, () => Promise<Type<Component>>>>;

/**
 * Components by a code that the portal sends, each downloaded when it is first shown. For templates: the function that
 * comes back reads a signal, so the component replaces its placeholder as soon as it is there.
 */
export function lazyComponents<Component, Missing>(
  loads: Loads<Component>,
  { pending, missing }: { pending: Type<Component>; missing: Missing },
): (code: string | null | undefined) => Type<Component> | Missing {
  const requested = new Map<string, Signal<Type<Component> | Missing>>();
  return (code) => {
    const load = code && Object.hasOwn(loads, code) && loads[code];
    if (!load) return missing;
    const component = requested.get(code) ?? download(load, pending, missing);
    requested.set(code, component);
    return component();
  };
}

function download<Component, Missing>(
  load: () => Promise<Type<Component>>,
  pending: Type<Component>,
  missing: Missing,
): Signal<Type<Component> | Missing> {
  const component = signal<Type<Component> | Missing>(pending);
  load().then(
    (loaded) => component.set(loaded),
    (error: unknown) => {
      console.error('A card was not loaded:', error);
      component.set(missing);
    },
  );
  return component;
}
