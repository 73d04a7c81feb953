import { plainText } from '@app/common/plain-text';
import type { TaskListItem } from './task-list-item';

const MAX_LINES = 3;
/** The width of a chip's edges, in characters. */
const EDGES = 4;
const ELLIPSIS = '...';

interface TaskChip {
  task: TaskListItem;
  /** The task's name, shortened where it would not fit into a line. */
  label: string;
}

export interface ChipLines {
  lines: TaskChip[][];
  /** The number of named tasks without a chip. */
  hiddenCount: number;
}

/** Tasks as chips with their names, in at most three lines of `room` characters. */
export function chipLines(tasks: readonly TaskListItem[], room: number): ChipLines {
  const chips = tasks
    .map((task) => ({ task, label: shortened(plainText(task.name), room) }))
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
  const marker = { label: `+${hidden()}` };
  if (widthOf(...last, marker) > room) last.splice(0, last.length - 1);
  return { lines: shown, hiddenCount: hidden() };
}

function shortened(name: string, room: number): string {
  const longest = Math.max(room - EDGES, 1 + ELLIPSIS.length);
  return name.length > longest ? name.slice(0, longest - ELLIPSIS.length) + ELLIPSIS : name;
}

function widthOf(...chips: Pick<TaskChip, 'label'>[]): number {
  return chips.reduce((width, { label }) => width + label.length + EDGES, 0);
}
