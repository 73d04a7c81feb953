import type { Router } from '@angular/router';

/** Whether there is a page of this name. Nothing leads to one that is still to come. */
export function hasPage({ config }: Router, name: string): boolean {
  return config.some(({ path }) => path === name);
}
