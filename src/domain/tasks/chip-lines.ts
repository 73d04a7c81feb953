import { plainText } from '@app/common/plain-text';
import type { TaskListItem } from './task-list-item';

const MAX_LINES = 3;
/** The width of a chip's edges, in characters. */
const EDGES = 4;
/** The width of a chip's icon, in characters. */
const ICON = 3;
const ELLIPSIS = '...';

interface TaskChip {
  task: TaskListItem;
  /** The task's name, shortened where it would not fit into a line. */
  label: string;
  /** The width of what the chip has beside its name, in characters. */
  edges: number;
}

export interface ChipLines {
  lines: TaskChip[][];
  /** The number of named tasks without a chip. */
  hiddenCount: number;
}

/** Tasks as chips with their names, in at most three lines of `room` characters. */
export function chipLines(
  tasks: readonly TaskListItem[],
  room: number,
  hasIcon: (task: TaskListItem) => boolean = () => false,
): ChipLines {
  const chips = tasks
    .map((task) => {
      const edges = EDGES + (hasIcon(task) ? ICON : 0);
      return { task, label: shortened(plainText(task.name), room - edges), edges };
    })
    .filter(({ label }) => label);
  const lines: TaskChip[][] = [];
  for (const chip of chips) {
    const line = lines.at(-1);
    if (line && widthOf(...line, chip) <= room) line.push(chip);
    else lines.push([chip]);
  }
  if (lines.length <= MAX_LINES) return { lines, hiddenCount: 0 };

  const shown = lines.slice(0, MAX_LINES);
  const hidden = () => chips.length - shown.flat().length;
  const last = shown[MAX_LINES - 1];
  const marker = { label: `+${hidden()}`, edges: EDGES };
  if (widthOf(...last, marker) > room) last.splice(0, last.length - 1);
  return { lines: shown, hiddenCount: hidden() };
}

function shortened(name: string, room: number): string {
  const longest = Math.max(room, 1 + ELLIPSIS.length);
  return name.length > longest ? name.slice(0, longest - ELLIPSIS.length) + ELLIPSIS : name;
}

function widthOf(...chips: Omit<TaskChip, 'task'>[]): number {
  return chips.reduce((width, { label, edges }) => width + label.length + edges, 0);
}
