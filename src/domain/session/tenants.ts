import type { ServerEntry } from './login';

/** Merges the companies that are built into the app with a newer list, which takes precedence. */
export function mergeServers(
  shipped: readonly ServerEntry[],
  newer: readonly ServerEntry[],
): ServerEntry[] {
  const byName = new Map<string, ServerEntry>();
  for (const entry of shipped) if (!byName.has(entry.name)) byName.set(entry.name, entry);
  for (const entry of newer) {
    byName.delete(entry.name);
    byName.set(entry.name, entry);
  }
  return [...byName.values()];
}

/** The companies that a typed word means: by a whole keyword, or by the end of their name. */
export function findServers(servers: readonly ServerEntry[], typed: string): ServerEntry[] {
  const word = typed.trim().toLowerCase();
  if (word.length < 2) return [];
  return servers.filter(
    ({ keywords, displayName }) =>
      keywords?.includes(word) || displayName.toLowerCase().endsWith(word),
  );
}
