import type { CaseField } from '../case-labels/case-fields';
import { type Gs1Extra, ITF } from '../case-labels/label-data';
import {
  areComplementaryGs1,
  classifyDualBarcodePart,
  type ComparedField,
  type DualBarcodePart,
  findConflictingGs1Field,
  hasGtinConflict,
  hasMissingGs1Field,
  isCompleted,
  mergeDualBarcodeParts,
  mergeGs1Extra,
} from '../case-labels/two-labels';
import type { ReadLabel, TrimBinItem } from './bin-item';

/** The first barcode of a case that still needs a second one. */
export interface FirstLabel {
  extra: Gs1Extra;
  /** Undefined if the label is not half of a pair but lacks a field. */
  part?: DualBarcodePart;
}

export type BinLabelVerdict =
  /** The label is ignored; `message` is a key. */
  | { kind: 'refused'; message: string }
  /** The label is of another product than the waiting first label. */
  | { kind: 'mismatch' }
  /** The label is of another case of the same product. */
  | { kind: 'conflict'; field: ComparedField }
  /** `isJoined`: the label has completed the waiting case; otherwise it begins a new one. */
  | { kind: 'case'; extra: Gs1Extra; waits?: FirstLabel; isJoined?: true };

/**
 * Decides what to do with a scanned label. Unlike in a grind, the two halves of a pair are recognized by their format.
 */
export function judgeBinLabel(
  { code, info, isLegacy }: ReadLabel,
  first?: FirstLabel,
): BinLabelVerdict {
  const extra = info.extra ?? {};
  if (code.format !== ITF && (extra.gtin ?? null) === null)
    return { kind: 'refused', message: 'ImsTask.Primal.ParsingError' };
  if (isLegacy || code.format === ITF) return { kind: 'case', extra };
  const part = classifyDualBarcodePart(code.text);
  const unpaired = (data: Gs1Extra) => ({
    kind: 'case' as const,
    extra: data,
    waits: hasMissingGs1Field(data) ? { extra: data, part } : undefined,
  });
  if (!first) return unpaired(extra);

  if (hasGtinConflict(first.extra, extra)) return { kind: 'mismatch' };
  const field = findConflictingGs1Field(first.extra, extra);
  if (field) return { kind: 'conflict', field };
  if (!first.part)
    return areComplementaryGs1(first.extra, extra)
      ? { ...unpaired(mergeGs1Extra(first.extra, extra)), isJoined: true }
      : unpaired(extra);
  if (!part || part === first.part) return { kind: 'refused', message: 'ImsTask.Case.SecondLabel' };
  const [primary, secondary] = part === 'primary' ? [extra, first.extra] : [first.extra, extra];
  return { kind: 'case', extra: mergeDualBarcodeParts(primary, secondary), isJoined: true };
}

/** The label that a listed case still waits for, when it is opened again. */
export function waitingLabelOf(item: TrimBinItem): FirstLabel | undefined {
  const { gs1Extra, gtin, lot } = item;
  if (!gs1Extra || item.legacyBarcodeResponse || item.format === ITF) return undefined;
  const filled = Object.entries({ gtin, lot }).filter(([, value]) => value);
  if (isCompleted(gs1Extra, new Set(filled.map(([field]) => field as CaseField)))) return undefined;
  const part = classifyDualBarcodePart(item.text);
  return part || hasMissingGs1Field(gs1Extra) ? { extra: gs1Extra, part } : undefined;
}
