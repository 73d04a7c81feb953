import { NgComponentOutlet } from '@angular/common';
import {
  afterNextRender,
  ApplicationRef,
  ChangeDetectorRef,
  Component,
  createComponent,
  ElementRef,
  inject,
  signal,
  ViewEncapsulation,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { hardwareChipOutline } from 'ionicons/icons';
import { ToggleController } from '@app/common/toggle-controller';
import { ToggleHead } from '@app/components/controls/toggle-head/toggle-head';
import { SECTIONS } from './sections';

const REFRESH_MS = 1000;

/**
 * Simulates the devices that a browser cannot reach, on top of any screen or sheet. Only development builds have it,
 * for as long as the app runs.
 */
@Component({
  selector: 'app-simulator-panel',
  imports: [IonIcon, NgComponentOutlet, ToggleHead],
  // A popover is in the browser's top layer, above Ionic's overlays.
  host: { popover: 'manual', role: 'complementary', 'aria-label': 'Simulator' },
  template: `
    <button
      type="button"
      class="btn primary"
      aria-label="Simulator"
      [attr.aria-expanded]="isOpen()"
      (click)="isOpen.set(!isOpen())"
    >
      <ion-icon name="hardware-chip-outline" />
    </button>
    @if (isOpen()) {
      <div>
        @for (section of sections; track section.name) {
          <section>
            <button [appToggle]="section.group">
              <h2>{{ section.name }}</h2>
            </button>
            @if (section.group.expanded) {
              <ng-container [ngComponentOutlet]="section.component" />
            }
          </section>
        }
      </div>
    }
  `,
  // The sections are components of their own, which scoped styles do not reach.
  encapsulation: ViewEncapsulation.None,
  styles: `
    app-simulator-panel {
      inset: 30% 0 auto auto;
      align-items: start;
      padding: 0;
      border: 0;
      background: none;
      color: var(--ion-text-color);
    }
    app-simulator-panel:popover-open {
      display: flex;
    }
    app-simulator-panel > .btn {
      min-height: 44px;
      padding: 0 4px;
      border-radius: 8px 0 0 8px;
    }
    app-simulator-panel > div {
      width: min(300px, 100vw - 40px);
      max-height: 65vh;
      padding: 12px 16px;
      overflow-y: auto;
      border: 1px solid var(--edge);
      background: var(--ion-background-color);
    }
    app-simulator-panel section > :not(.head) {
      display: grid;
      gap: 12px;
    }
  `,
})
class SimulatorPanel {
  protected readonly isOpen = signal(false);
  protected readonly sections = SECTIONS.map((section, index) => ({
    ...section,
    group: new ToggleController(undefined, index === 0),
  }));

  constructor() {
    addIcons({ hardwareChipOutline });
    const panel = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const view = inject(ChangeDetectorRef);
    afterNextRender(() => panel.showPopover());
    setInterval(() => this.isOpen() && view.markForCheck(), REFRESH_MS);
    // Hides the panel's focus events from an open sheet, which would take the focus back.
    const keepFocus = (event: FocusEvent): void => {
      if (event.target instanceof Node && panel.contains(event.target)) event.stopPropagation();
    };
    addEventListener('focus', keepFocus, { capture: true });
  }
}

/** Puts the panel beside the app's pages, whose look it shares. */
export function openSimulatorPanel(app: ApplicationRef): void {
  const panel = createComponent(SimulatorPanel, { environmentInjector: app.injector });
  app.attachView(panel.hostView);
  document.querySelector('ion-app')?.append(panel.location.nativeElement as HTMLElement);
}
