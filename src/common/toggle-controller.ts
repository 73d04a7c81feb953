import { signal, WritableSignal } from '@angular/core';

/** Whether one group on a screen is open, and what its header and its rows look like then. */
export class ToggleController<T = unknown> {
  private readonly isExpanded: WritableSignal<boolean>;
  private readonly headerColor = signal('primary');
  private readonly controlColor = signal('white');

  constructor(
    readonly data?: T,
    expanded = false,
  ) {
    this.isExpanded = signal(expanded);
  }

  get expanded(): boolean {
    return this.isExpanded();
  }

  /** The content while the group is open, and no rows while it is closed. */
  get displayData(): T | undefined | never[] {
    return this.expanded ? this.data : [];
  }

  get icon(): string {
    return this.expanded ? 'remove-circle-outline' : 'add-circle-outline';
  }

  get class(): string {
    return this.expanded ? 'expanded-header-active' : 'expanded-header';
  }

  get color(): string {
    return this.headerColor();
  }

  set color(color: string) {
    this.headerColor.set(color);
  }

  /** Contrasts with the header's color. It changes only with `updateCtrlColor`. */
  get ctrlColor(): string {
    return this.controlColor();
  }

  toggle(): void {
    this.isExpanded.update((expanded) => !expanded);
  }

  updateCtrlColor(): void {
    this.controlColor.set(this.color === 'primary' ? 'white' : 'primary');
  }
}
