import { type Gs1Extra, gs1Value, ITF } from '../case-labels/label-data';
import {
  areComplementaryGs1,
  type ComparedField,
  findConflictingGs1Field,
  hasGtinConflict,
  hasMissingGs1Field,
  mergeGs1Extra,
} from '../case-labels/two-labels';
import { WEIGHT_UNIT } from './entry';

export type LabelVerdict =
  /** No label for this grind; `message` is a key. */
  | { kind: 'refused'; message: string }
  /** The label is of another product than the waiting first label. */
  | { kind: 'mismatch' }
  /** The label is of another case of the same product. */
  | { kind: 'conflict'; field: ComparedField }
  /** `isJoined`: the label has completed the waiting case; otherwise it begins a new one. */
  | { kind: 'case'; extra: Gs1Extra; needsSecondLabel: boolean; isJoined: boolean };

/** Decides what to do with a scanned label. `waiting` is a first label that lacks fields. */
export function judgeLabel(
  { extra, format, isLegacy }: { extra: Gs1Extra; format: string; isLegacy: boolean },
  waiting?: Gs1Extra,
): LabelVerdict {
  const first = isLegacy ? undefined : waiting;
  if (format !== ITF && !gs1Value(extra.gtin))
    return { kind: 'refused', message: 'ImsTask.Case.InvalidFormat' };
  if (first && hasGtinConflict(first, extra)) return { kind: 'mismatch' };
  if (gs1Value(extra.unit) && extra.unit !== WEIGHT_UNIT.unit)
    return { kind: 'refused', message: 'ImsTask.Case.WrongUnit' };
  const field = first && findConflictingGs1Field(first, extra);
  if (field) return { kind: 'conflict', field };
  const isJoined = !!first && areComplementaryGs1(first, extra);
  const whole = isJoined ? mergeGs1Extra(first, extra) : extra;
  return {
    kind: 'case',
    extra: whole,
    needsSecondLabel: format !== ITF && !isLegacy && hasMissingGs1Field(whole),
    isJoined,
  };
}
