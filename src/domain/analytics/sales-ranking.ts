import type { Choice } from '@app/domain/session/choice';

/** An item or a category in a ranking. */
export interface RankedEntry {
  name?: string | null;
  /** How much of it was sold. */
  desc2?: number | string | null;
  /** An item's UPC, a colon and its description. */
  desc4?: string | null;
  /** The day of the figures. */
  desc5?: string | null;
}

/**
 * Lists by department and kind, such as "Store_Item" or "All_category", then by `rankingCode`. Each list ends with the
 * entry that ranks first.
 */
type RankingLists = Partial<
  Record<string, Partial<Record<string, (RankedEntry | null)[] | null>> | null>
>;

/** What sold best and worst, as the dashboard's first data set has it. Lists of departments end each with ";". */
export interface SalesRankings {
  upcArrayNew?: RankingLists | null;
  /** The units in which a department sells. */
  sourceTypeMap?: Partial<Record<string, readonly string[] | string | null>> | null;
  subDeptList?: Choice[] | null;
  /** Set for a user who belongs to a department: "All" then means that department, not the whole store. */
  deptOrgType?: string | null;
  subDeptStr?: string | null;

  categoryArrayNew?: RankingLists | null;
  categoryTypeList?: Choice[] | null;
  categoryType?: Choice['value'] | null;
  subDeptCateStr?: string | null;
  subDeptSubCateStr?: string | null;
  subDeptVGStr?: string | null;
}

export const ALL_DEPARTMENTS = 'All';
const UNITS = ['Item', 'Pound', 'Fuel'] as const;
export type Unit = (typeof UNITS)[number];

export const PERIODS = ['lastWeek', 'weekToDate', 'yesterday'] as const;
export type Period = (typeof PERIODS)[number];
export type End = 'top' | 'bottom';

/** The kinds of category by the portal's code. */
export const CATEGORY_TYPES = {
  0: { kind: 'category', labelKey: 'dashboard.sales.category', departments: 'subDeptCateStr' },
  1: {
    kind: 'sub_category',
    labelKey: 'dashboard.sales.subCategory',
    departments: 'subDeptSubCateStr',
  },
  2: { kind: 'volume_group', labelKey: 'dashboard.sales.volumeGroup', departments: 'subDeptVGStr' },
} as const;
export type CategoryType = (typeof CATEGORY_TYPES)[keyof typeof CATEGORY_TYPES];

interface Ranked {
  name: string;
  sold: number;
  /** The sold amount as the portal writes it. */
  figure: string;
  /** Set where the ranking has one entry for each department. */
  department?: string;
  description?: string;
  /** The key to the item's quantities. */
  upc?: string;
}

/** Entries with the first-ranked one first. */
export interface Ranking {
  entries: Ranked[];
  asOf: string;
}

const FIVE = 5;

/** The portal's code for the best or the worst of a period, "1" to "6". */
export function rankingCode(end: End, period: Period): string {
  return String(2 * PERIODS.indexOf(period) + (end === 'top' ? 1 : 2));
}

export function unitsOf(data: SalesRankings, subDepartment: string): Unit[] {
  const names = spellings(departmentOf(data, subDepartment, 'Store'));
  const sold = names.map((name) => data.sourceTypeMap?.[name]).find((units) => units?.length);
  return UNITS.filter((unit) => sold?.includes(unit));
}

export function itemRanking(
  data: SalesRankings,
  subDepartment: string,
  unit: Unit,
  code: string,
): Ranking {
  const department = departmentOf(data, subDepartment, 'Store');
  return rankingOf(listOf(data.upcArrayNew, department, unit, code).slice(0, FIVE));
}

/**
 * Takes from each department the item that ranks first: the one that sold most, or least at the bottom, in any unit.
 */
export function itemRankingByDepartment(data: SalesRankings, end: End, code: string): Ranking {
  return rankingByDepartment(data.subDeptStr, (department) => {
    const firsts = UNITS.map((unit) => listOf(data.upcArrayNew, department, unit, code)[FIVE - 1]);
    const [best] = firsts
      .filter((entry) => entry?.name)
      .sort((one, other) => soldOf(other) - soldOf(one))
      .slice(end === 'top' ? 0 : -1);
    return best;
  });
}

export function categoryRanking(
  data: SalesRankings,
  subDepartment: string,
  { kind }: CategoryType,
  code: string,
): Ranking {
  const department = departmentOf(data, subDepartment, ALL_DEPARTMENTS);
  return rankingOf(listOf(data.categoryArrayNew, department, kind, code));
}

export function categoryRankingByDepartment(
  data: SalesRankings,
  { kind, departments }: CategoryType,
  code: string,
): Ranking {
  return rankingByDepartment(data[departments], (department) =>
    listOf(data.categoryArrayNew, department, kind, code).at(-1),
  );
}

/** Reads a number from a text in which the portal may write thousands with commas. */
export function numberIn(text: unknown): number {
  return parseFloat(String(text ?? '').replaceAll(',', '')) || 0;
}

/** The pieces of a text in which each is followed by ";". */
export function piecesOf(text: string | null | undefined): string[] {
  return (text ?? '').split(';').filter(Boolean).sort();
}

function departmentOf(data: SalesRankings, subDepartment: string, whole: string): string {
  return subDepartment === ALL_DEPARTMENTS ? data.deptOrgType || whole : subDepartment;
}

function rankingByDepartment(
  departments: string | null | undefined,
  firstOf: (department: string) => RankedEntry | undefined,
): Ranking {
  const firsts = piecesOf(departments).flatMap((department) => {
    const entry = firstOf(department);
    return entry ? [{ entry, department: department.replace('_', ' ') }] : [];
  });
  return {
    entries: firsts.map(({ entry, department }) => ({ ...ranked(entry), department })),
    asOf: dayOf(firsts.map(({ entry }) => entry)),
  };
}

function rankingOf(list: RankedEntry[]): Ranking {
  return { entries: list.map(ranked).reverse(), asOf: dayOf(list) };
}

function dayOf(list: readonly RankedEntry[]): string {
  return list.find(({ desc5 }) => desc5)?.desc5 ?? '';
}

function ranked(entry: RankedEntry): Ranked {
  const description = entry.desc4 || undefined;
  return {
    name: entry.name ?? '',
    sold: soldOf(entry),
    figure: String(entry.desc2 ?? 0),
    // The UPC alone remains where the description only repeats the name.
    description: description?.replace(`: ${entry.name}`, ''),
    upc: description?.split(':')[0].trim(),
  };
}

function soldOf({ desc2 }: RankedEntry): number {
  return numberIn(desc2);
}

function listOf(
  lists: RankingLists | null | undefined,
  department: string,
  kind: string,
  code: string,
): RankedEntry[] {
  const found = spellings(department).map((name) => lists?.[`${name}_${kind}`]?.[code]);
  return (found.find(Boolean) ?? []).filter((entry) => entry !== null);
}

/** The portal joins the first two words of a department with an underscore in some places, and not in others. */
function spellings(department: string): string[] {
  return [department, department.replace(' ', '_'), department.replace('_', ' ')];
}
