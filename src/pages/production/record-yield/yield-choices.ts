/*
 * Holds three dependent lists with their choices and loads each from the server when the one above
 * it is chosen. In the meat department the way leads from species to subprimal; elsewhere the
 * department leads straight to the items, which take the subprimal's place. Requests share one
 * `load`, whose state tells whether the last list failed, and `selection` gathers the choices for
 * checks and saves.
 */
import { computed, inject, signal } from '@angular/core';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import type { YieldSelection } from '@app/domain/production/yield/checks';
import type { YieldOption } from '@app/domain/production/yield/operations';
import { YieldService } from '@app/providers/production/yield.service';

/** A list to choose from, and the choice. */
class ChoiceList {
  readonly options = signal<{ value: string; label: string }[]>([]);
  readonly value = signal<string | undefined>(undefined);
  readonly label = computed(
    () => this.options().find(({ value }) => value === this.value())?.label,
  );

  /**
   * Replacing the options also drops the choice, which might not be among them. A missing list
   * counts as empty, and a missing id becomes "0".
   */
  offer(list?: readonly YieldOption[] | null): void {
    this.options.set((list ?? []).map(({ id, name }) => ({ value: String(id ?? 0), label: name })));
    this.value.set(undefined);
  }
}

/** Department, species and subprimal. Each choice clears those below it and loads the next list. */
export class YieldChoices {
  private readonly client = inject(YieldService);
  private readonly meatDepartOrgId = signal('');

  readonly load = new ListLoad();
  readonly department = new ChoiceList();
  readonly species = new ChoiceList();
  /** The subprimal; in other departments than meat, the item. */
  readonly subprimal = new ChoiceList();
  /**
   * False until a department is chosen, since undefined differs from the initial empty text.
   */
  readonly isMeat = computed(() => this.department.value() === this.meatDepartOrgId());

  selection(orgId?: number): YieldSelection {
    return {
      orgId,
      departmentId: this.department.value(),
      isMeat: this.isMeat(),
      species: this.species.value(),
      subprimalId: this.subprimal.value(),
    };
  }

  /** The departments are the same in every store, so they are loaded once. */
  async loadDepartments(): Promise<void> {
    if (this.department.options().length) return;
    const reply = await this.ask(() => this.client.getYieldDepartment());
    if (!reply?.list?.length) return;
    // Must be set before `chooseDepartment`, which reads `isMeat` to decide what to load.
    this.meatDepartOrgId.set(String(reply.meatOrgId ?? 0));
    this.department.offer(reply.list);
    await this.chooseDepartment(this.department.options()[0].value);
  }

  async chooseDepartment(departmentId = ''): Promise<void> {
    this.department.value.set(departmentId);
    // Both lists are emptied before the request, so that a failure leaves no options of the
    // previous department.
    this.species.offer([]);
    this.subprimal.offer([]);
    if (this.isMeat()) {
      const reply = await this.ask(() => this.client.getspeciesByDept({ departmentId }));
      if (reply) this.species.offer(reply.list);
    } else {
      const reply = await this.ask(() => this.client.findItems(departmentId));
      if (reply) this.subprimal.offer(reply.subPrimalList);
    }
  }

  async chooseSpecies(species = ''): Promise<void> {
    this.species.value.set(species);
    this.subprimal.offer([]);
    const reply = await this.ask(() => this.client.getSubprimalBySpecies({ species }));
    if (reply) this.subprimal.offer(reply.list);
  }

  /** Loads the list that is missing after a failure. */
  retry(): Promise<void> {
    const departmentId = this.department.value();
    const species = this.species.value();
    if (!departmentId) return this.loadDepartments();
    return species ? this.chooseSpecies(species) : this.chooseDepartment(departmentId);
  }

  /**
   * Gives undefined after a failure; the callers then leave their list empty.
   */
  private async ask<Reply>(request: () => Promise<Reply>): Promise<Reply | undefined> {
    return (await this.load.call(request, { overlay: true })).reply;
  }
}
