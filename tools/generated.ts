import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';

/**
 * Writes a generated file for the build. One with the right content is not written again: another build may be reading
 * it.
 */
export function writeGenerated(name: string, content: string): void {
  const file = join('generated', name);
  if (existsSync(file) && readFileSync(file, 'utf8') === content) return;
  mkdirSync(dirname(file), { recursive: true });
  writeFileSync(file, content);
}
