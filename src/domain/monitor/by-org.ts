import { isNullOrEmpty, isSameValue, textOf } from '@app/common/records';
import type { Choice } from '@app/domain/session/choice';
import type { MonitorOrgRow, MonitorTaskByOrgData } from './monitored-task';

/**
 * Organization levels count from 1 at the top. A district is two levels above its stores; no screen lists the groups in
 * between.
 */
export interface OrgLevels {
  own: number;
  store: number;
}

/** An organization as one line of the tree. */
export interface OrgLine {
  org: MonitorOrgRow;
  level: number;
  /** What tapping the line opens. */
  opens?: 'detail' | 'district';
  /** Shown while the line is expanded. */
  departments: OrgLine[];
}

export interface OrgTree {
  head: OrgLine;
  lines: OrgLine[];
}

export type OrgFilter = Pick<
  MonitorTaskByOrgData,
  'selectedFilterTaskTypes' | 'selectedFilterOrgTypes'
>;

const TOP_LEVEL = 1;
const LOW_COMPLETION = 60;

/**
 * The organizations that a user sees, which depend on how far their own level is above the stores. At the top level,
 * one district can be expanded.
 */
export function orgTree(
  data: MonitorTaskByOrgData,
  levels: OrgLevels,
  districtId?: number,
): OrgTree {
  const { own, store } = levels;
  const root = rootOf(data);
  if (own >= store) return { head: line(root, store), lines: linesOf(below(root), store + 1) };
  if (own === TOP_LEVEL) return topTree(root, levels, districtId);
  const stores = { 1: below(root), 2: below(root).flatMap(below) }[store - own] ?? [];
  return { head: line(root, own), lines: stores.map((org) => storeLine(org, store)) };
}

export function hasLowCompletion({ completionPercent }: MonitorOrgRow): boolean {
  return !isNullOrEmpty(completionPercent) && completionPercent < LOW_COMPLETION;
}

/** The organizations below another one, with their heading. */
export function orgBreakdown(org: MonitorOrgRow, level: number, storeLevel: number) {
  if (level === storeLevel)
    return { labelKey: 'supervisor.scheduleEditFilter.Departments', orgs: below(org) };
  const byName = (one: MonitorOrgRow, other: MonitorOrgRow) =>
    textOf(one.orgName).localeCompare(textOf(other.orgName));
  const orgs = level === storeLevel - 2 ? below(org).flatMap(below).sort(byName) : below(org);
  return { labelKey: 'supervisor.ta.Store', orgs };
}

export function taskTypeLabel(types: readonly Choice[], key: string): string {
  return types.find(({ value }) => isSameValue(value, key))?.label ?? key;
}

export function orgFilterOf(data: MonitorTaskByOrgData): OrgFilter {
  const { selectedFilterTaskTypes = null, selectedFilterOrgTypes = null } = data;
  return { selectedFilterTaskTypes, selectedFilterOrgTypes };
}

function topTree(root: MonitorOrgRow, { own, store }: OrgLevels, districtId?: number): OrgTree {
  const district = below(root).find(({ orgId }) => isSameValue(orgId, districtId));
  if (district) {
    const stores = below(district).flatMap(below);
    return { head: line(district, store - 2), lines: stores.map((org) => storeLine(org, store)) };
  }
  // Stores right below the top have no district to open.
  const lines = below(root).map((org): OrgLine =>
    own + 1 === store ? storeLine(org, store) : { ...line(org, own + 1), opens: 'district' },
  );
  return { head: { ...line(root, own), opens: undefined }, lines };
}

/** The record's own organization, converted from fields with other names. */
function rootOf(data: MonitorTaskByOrgData): MonitorOrgRow {
  const orgId = Number(data.curParentorgId);
  return {
    orgId,
    orgName: data.curParentorgName,
    completionPercent: data.curParentcompletionPercent,
    scorePercent: data.scorePercent,
    taskStatistics: data.taskStatistics,
    mobileMonitorTaskDetailOfOrgTypeByOrg: data.monitorTaskDetailsByOrgMap?.[orgId],
  };
}

function below(org: MonitorOrgRow): MonitorOrgRow[] {
  return org.mobileMonitorTaskDetailOfOrgTypeByOrg ?? [];
}

function line(org: MonitorOrgRow, level: number): OrgLine {
  return { org, level, opens: 'detail', departments: [] };
}

function linesOf(orgs: MonitorOrgRow[], level: number): OrgLine[] {
  return orgs.map((org) => line(org, level));
}

function storeLine(org: MonitorOrgRow, level: number): OrgLine {
  return { ...line(org, level), departments: linesOf(below(org), level + 1) };
}
