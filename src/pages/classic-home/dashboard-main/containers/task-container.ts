import { computed, Directive } from '@angular/core';
import { HomeContainer } from '../home-container';

/** A container of the store's tasks, or of those of one solution under the solution's name. */
@Directive()
export abstract class TaskContainer extends HomeContainer {
  /** The container's id where it belongs to a solution. */
  protected readonly solutionId = computed(() =>
    this.container().xhtml?.endsWith('Solution') ? this.containerId() : undefined,
  );
  protected readonly solutionName = computed(() =>
    this.solutionId() === undefined ? undefined : this.container().solutionName || this.name(),
  );
}
