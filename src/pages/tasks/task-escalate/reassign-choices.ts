import { computed, signal } from '@angular/core';
import { isSameValue } from '@app/common/records';
import type { TaskEscalateData } from '@app/domain/tasks/reassign';

type Id = string | undefined;

interface Option {
  value: string;
  label: string;
}

/** The choices for reassigning a task. Each choice limits the options of the next ones. Selected ids are texts. */
export class ReassignChoices {
  /** Whether the user first selects the level of the organization, as users above store level do. */
  readonly asksTopLevel: boolean;
  readonly topLevel = signal<Id>(undefined);
  readonly org = signal<Id>(undefined);
  readonly orgLevel = signal<Id>(undefined);
  readonly orgTypes = signal<string[]>([]);
  readonly positions = signal<string[]>([]);
  /** The level whose types and positions are offered. */
  private readonly listedLevel = computed(() => this.orgLevel() ?? this.topLevel());

  readonly topLevels: Option[];
  readonly orgs = computed(() => {
    const orgs = this.data.orgs ?? [];
    const offered = orgs.filter(({ orgLevelId }) => Number(orgLevelId) === Number(this.topLevel()));
    return offered.map(({ orgId, orgName }) => ({ value: String(orgId), label: orgName }));
  });
  readonly orgLevels = computed(() =>
    asOptions(this.data.orgLevels?.filter(({ id }) => Number(id) >= Number(this.topLevel()))),
  );
  /** A level described as "0" has them all. */
  readonly offeredTypes = computed(() => {
    const level = this.data.orgLevels?.find(({ id }) => isSameValue(id, this.listedLevel()));
    const hasAll = isSameValue(level?.description, 0);
    const isOffered = (levels: string) => hasAll || levels.includes(`,${this.orgLevel()},`);
    return asOptions(this.data.orgTypes?.filter(({ idString }) => isOffered(idString)));
  });
  readonly offeredPositions = computed(() =>
    asOptions(
      this.data.positions?.filter(({ idString }) => isSameValue(idString, this.listedLevel())),
    ),
  );
  /** Whether to ask for organization types. Stores have none. */
  readonly asksOrgTypes = computed(() => !isSameValue(this.orgLevel(), this.data.unitOrgLevel));

  constructor(private readonly data: TaskEscalateData) {
    const lowest = Number(data.currentOrgLevel);
    const highest = Number(data.unitOrgLevel);
    this.asksTopLevel = lowest < highest;
    this.topLevels = asOptions(data.orgLevels?.filter(({ id }) => lowest <= id && id <= highest));
    this.org.set(data.orgIds ?? undefined);
    this.orgLevel.set(data.orgLevel ?? undefined);
    this.orgTypes.set(data.orgTypesId ?? []);
    this.positions.set(data.positionsId ?? []);
    if (!this.asksTopLevel) this.chooseTopLevel(String(data.unitOrgLevel));
  }

  /**
   * Selects a level and clears all values that it does not offer. Otherwise they would still be sent although they are
   * no longer visible.
   */
  chooseTopLevel(level: Id): void {
    this.topLevel.set(level);
    this.org.update((org) => stillOffered(org, this.orgs()));
    this.orgLevel.update((orgLevel) => stillOffered(orgLevel, this.orgLevels()));
    this.forgetPeople();
  }

  chooseOrgLevel(level: Id): void {
    this.orgLevel.set(level);
    this.forgetPeople();
  }

  private forgetPeople(): void {
    this.orgTypes.set([]);
    this.positions.set([]);
  }
}

function asOptions(items: readonly { id: number; name: string }[] = []): Option[] {
  return items.map(({ id, name }) => ({ value: String(id), label: name }));
}

function stillOffered(chosen: Id, options: readonly Option[]): Id {
  return options.find(({ value }) => isSameValue(value, chosen))?.value;
}
