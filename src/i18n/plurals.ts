/**
 * A text holds its own singular and plural: "{{count}} {{count|task|tasks}}" reads "1 task" or "3 tasks". The first
 * part names the parameter that decides. English and Spanish both take the singular for exactly one.
 */
const PLURAL = /{{(\w+)\|([^{}|]*)\|([^{}|]*)}}/g;

/** Without its parameter a word is plural, so that the same text can be a heading. */
export function choosePlurals(text: string, parameters?: Record<string, unknown>): string {
  return text.replace(PLURAL, (_, name: string, one: string, other: string) =>
    Number(parameters?.[name]) === 1 ? one : other,
  );
}
