import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';

/** The first download in bytes as sent: scripts and styles of the start page, and all that they import at once. */
export function firstDownload(folder: string): number {
  const files = new Set<string>();
  const add = (file: string): void => {
    if (files.has(file)) return;
    files.add(file);
    if (!file.endsWith('.js')) return;
    const script = readFileSync(join(folder, file), 'utf8');
    for (const [, imported] of script.matchAll(/(?:from|import)\s*["']\.\/([^"']+)["']/g))
      add(imported);
  };
  const page = readFileSync(join(folder, 'index.html'), 'utf8');
  for (const [, file] of page.matchAll(/(?:src|href)="([^":]+\.(?:js|css))"/g)) add(file);
  return [...files]
    .map((file) => gzipSync(readFileSync(join(folder, file)), { level: 9 }).length)
    .reduce((sum, size) => sum + size, 0);
}
