import {
  hasSameContent,
  type ItemRules,
  mapVersions,
  mergeLists,
  type Versions,
} from '@app/domain/portal/merge';
import { gs1Value, labelWeight } from '../case-labels/label-data';
import { withoutRecord } from '../record-list';
import { sumOf } from '../summary';
import {
  isWeight,
  type YieldCut,
  type YieldItemInfo,
  type YieldRecord,
  type YieldStep,
} from './record';

const CUT_RULES: ItemRules<YieldCut> = {
  isSame: (one, other) => one.timestamp === other.timestamp,
  content: ({ upc, name, weight }) => [upc, name, weight],
};

/** A new cut for manual entry. */
export function emptyCut(sourcePage?: YieldStep): YieldCut {
  const fields = { text: '', name: '', weight: '', upc: '', itemId: '', orgTypeId: '' } as const;
  return { ...fields, sourcePage, timestamp: Date.now(), ifModifyUPC: true, ifModifyWeight: true };
}

/** A label without a weight is listed with 0, to be corrected before the submission. */
export function scannedCut(info: YieldItemInfo, text: string): YieldCut {
  const weight = labelWeight(info) || 0;
  return { ...itemOf(info), text, weight, timestamp: Date.now(), ifModifyWeight: !weight };
}

/** A typed cut with the item of its UPC. */
export function withItem(cut: YieldCut, info: YieldItemInfo): YieldCut {
  const item = itemOf(info);
  const weight = labelWeight(info);
  const flags = { ifModifyUPC: false, ifModifyName: !item.name, ifModifyWeight: !weight };
  return { ...cut, ...item, ...flags, weight };
}

function itemOf({ itemName, upc, itemId, orgTypeId }: YieldItemInfo) {
  return { name: gs1Value(itemName), upc: gs1Value(upc), itemId, orgTypeId };
}

/** Adds the cut at the top. Its timestamp is always unique, even if the device's clock was set back. */
export function withCut(record: YieldRecord, cut: YieldCut): YieldRecord {
  const cuts = record.taskCutDatas ?? [];
  const timestamp = Math.max(cut.timestamp, ...cuts.map((other) => other.timestamp + 1));
  return { ...record, taskCutDatas: [{ ...cut, timestamp }, ...cuts] };
}

export function withoutCut(record: YieldRecord, cut: YieldCut): YieldRecord {
  return { ...record, taskCutDatas: withoutRecord(record.taskCutDatas ?? [], cut, 'timestamp') };
}

export function withCutWeight(record: YieldRecord, cut: YieldCut, weight: string): YieldRecord {
  const changed = { ...cut, weight, ifModifyWeight: !isWeight(weight) };
  const taskCutDatas = (record.taskCutDatas ?? []).map((one) =>
    CUT_RULES.isSame(one, cut) ? changed : one,
  );
  return { ...record, taskCutDatas };
}

/** The user's test with the cuts that colleagues have added, changed and deleted. The same one if there are none. */
export function withTheirCuts(versions: Versions<YieldRecord>): YieldRecord {
  const { mine } = versions;
  const cuts = mapVersions(versions, ({ taskCutDatas }) => taskCutDatas ?? []);
  const merged = mergeLists(CUT_RULES, cuts, (conflict) => conflict.mine ?? conflict.present);
  if (hasSameContent(merged.map(CUT_RULES.content), cuts.mine.map(CUT_RULES.content))) return mine;
  return { ...mine, taskCutDatas: merged.sort((one, other) => other.timestamp - one.timestamp) };
}

export function totalWeight({ taskCutDatas }: YieldRecord): number {
  return sumOf((taskCutDatas ?? []).map(({ weight }) => weight));
}
