import { signal, type Signal } from '@angular/core';
import { Load } from './portal';

/**
 * A choice that decides what the portal is asked: a week, a period, a category, a filter. It stands only once its data
 * has come. After a failure the old one is back over its own data, and the same choice can be tapped again:
 *
 * ```ts
 * protected readonly week = new LoadedChoice(thisWeek());
 * protected chooseWeek(week: Week) {
 *   return this.week.choose(week, () => this.loadRows(week));   // resolves with whether the rows have come
 * }
 * ```
 */
export class LoadedChoice<T> {
  private readonly chosen = signal<T>(undefined as T);
  private readonly confirmed = signal<T>(undefined as T);
  private readonly loads = new Load();
  /** For `keepLastDrawn`: the choice goes back together with its data. */
  readonly kept = Object.assign(() => this.loaded(), {
    set: (choice: T) => this.setLoaded(choice),
  });

  /** For the control: the newest choice, even while its data is loading. */
  readonly value: Signal<T> = this.chosen.asReadonly();
  /** For labels: the choice to which the data on the screen belongs. */
  readonly loaded: Signal<T> = this.confirmed.asReadonly();

  constructor(initial: T) {
    this.setLoaded(initial);
  }

  /** False when the data did not come, or a newer choice has overtaken this one. */
  async choose(choice: T, load: (choice: T) => Promise<boolean>): Promise<boolean> {
    const isNewest = this.loads.begin();
    this.chosen.set(choice);
    const hasCome = await load(choice).catch(() => false);
    if (!isNewest()) return false;
    if (hasCome) this.confirmed.set(this.chosen());
    else this.chosen.set(this.confirmed());
    return hasCome;
  }

  /** Sets the choice without loading: its data has come another way, or the portal has corrected it. */
  setLoaded(choice: T): void {
    this.loads.cancel();
    this.chosen.set(choice);
    this.confirmed.set(choice);
  }
}
