import sample from './data/company.json';

export interface Org {
  id: number;
  name: string;
  /** Levels grow from the top down. */
  level: number;
  parent: number | null;
  timeZone?: string;
}

export interface Department {
  id: number;
  name: string;
  sub: string[];
}

interface Position {
  id: number;
  name: string;
}

export interface Person {
  id: number;
  login: string;
  /** Family name first. */
  name: string;
  /** Null for people above the stores, who belong to `org`. */
  store: number | null;
  org?: number;
  department: number | null;
  position: number;
  /** The code of the person's locale. */
  language: string;
  /** The portal gives this person the classic home and the classic task screen. */
  isClassic?: boolean;
  /** What somebody who tries the app can see as this person. */
  for: string;
}

export interface Product {
  upc: string;
  name: string;
  department: number;
  unit: string;
  price: number;
}

export interface Sensor {
  id: number;
  name: string;
  store: number;
  department: number;
  range: number[];
  reading: number | null;
}

export interface Company {
  orgs: Org[];
  departments: Department[];
  positions: Position[];
  people: Person[];
  products: Product[];
  sensors: Sensor[];
}

/** The levels of organizations. */
export const DISTRICT_LEVEL = 3;
export const STORE_LEVEL = 5;
export const DEPARTMENT_LEVEL = 6;

/** Positions and a department of the sample company, by their ids there. */
export const DEPARTMENT_LEAD = 2;
export const STORE_MANAGER = 3;
export const DISTRICT_MANAGER = 4;
export const MEAT_DEPARTMENT = 4;

/**
 * The sample company and everything that happened to it since this portal started. An area keeps its business data
 * in records of its own: a function that makes the sample, and `records` to reach them from any area and any test.
 */
export class Store {
  readonly company: Company = structuredClone(sample);
  private readonly values = new Map<unknown, unknown>();

  /** The records that `sample` makes, made at their first use and values from then on. */
  records<T>(sample: (store: Store) => T): T {
    if (!this.values.has(sample)) this.values.set(sample, sample(this));
    return this.values.get(sample) as T;
  }

  /** Finds a typed login: phones begin it with a capital and end it with a blank. */
  person(login: string): Person | undefined {
    const name = login.trim().toLowerCase();
    return this.company.people.find((person) => person.login === name);
  }

  org(id: number): Org {
    const org = this.company.orgs.find((entry) => entry.id === id);
    if (!org) throw new Error(`There is no organization ${id}.`);
    return org;
  }

  /** The store of a person, or the organization above the stores that they lead. */
  homeOrg(person: Person): Org {
    return this.org(person.store ?? person.org ?? 1);
  }

  /** The stores below an organization; for a store, the store itself. */
  storesOf({ id, level }: Org): Org[] {
    if (level >= STORE_LEVEL) return [this.org(id)];
    return this.company.orgs
      .filter((org) => org.parent === id)
      .flatMap((org) => this.storesOf(org));
  }

  /** Midnight of a day relative to today, so that samples are never outdated. */
  day(fromToday: number): Date {
    const date = new Date();
    date.setHours(0, 0, 0, 0);
    date.setDate(date.getDate() + fromToday);
    return date;
  }
}
