import type { Groups } from '@app/domain/home/dashboard';
import { itemsOf } from '@app/domain/tasks/task-lists';
import { KINDS, type TaskKind } from '../tasks/kinds';

const COLD_CHAIN = [KINDS.cooler, KINDS.recall, KINDS.move];

/** The kinds of task that make up a solution, by the ids of its containers in the landing. */
const SOLUTIONS: Partial<Record<string, readonly TaskKind[]>> = {
  7: COLD_CHAIN,
  8: [KINDS.restroom],
  9: COLD_CHAIN,
  20: COLD_CHAIN,
};

export function isSolution(containerId: unknown): boolean {
  return String(containerId) in SOLUTIONS;
}

/** Whether a container shows tasks of this kind; only those of solutions leave some out. */
export function showsKind(containerId: unknown, kindId: unknown): boolean {
  const kinds = SOLUTIONS[String(containerId)];
  return !kinds || kinds.some(({ id }) => id === Number(kindId));
}

export function groupsOfSolution(groups: Groups | null | undefined, containerId: unknown): Groups {
  const shown = Object.keys(groups ?? {}).map((key) => [
    key,
    itemsOf(groups, [key]).filter(({ desc12 }) => showsKind(containerId, desc12)),
  ]);
  return Object.fromEntries(shown);
}
