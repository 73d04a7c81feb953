import { computed, Directive } from '@angular/core';
import { HomeContainer } from '../home-container';

/** A container with the tasks of the store, or only with those of one solution, which names it. */
@Directive()
export abstract class TaskContainer extends HomeContainer {
  /** The id of the solution; undefined for all tasks of the store. */
  protected readonly solutionId = computed(() =>
    this.container().xhtml?.endsWith('Solution') ? this.containerId() : undefined,
  );
  protected readonly solutionName = computed(() =>
    this.solutionId() === undefined ? undefined : this.container().solutionName || this.name(),
  );
}
