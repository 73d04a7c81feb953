/*
 * Searches for probes over Bluetooth, connects to the one that is pressed and shows its
 * temperature. A probe that is already connected is read at once; otherwise the reading starts
 * from a callback when the connection is made. That callback stays set, so a probe that returns
 * after a failed reading is read again. The state and temperature signals feed the card, which
 * turns to alarm on a reading that does not comply.
 */
import { Component, computed, OnDestroy, signal } from '@angular/core';
import { Subscription } from 'rxjs';
import { bluetooth } from '@app/device/bluetooth/bluetooth';
import { getComplianceFormula, isCompliantReading } from '@app/domain/perform/formula';
import { inAllowedList, PROBE_SERVICES, ProbeDevice } from '@app/domain/probes/probe-device';
import { Bluetherm } from '@app/providers/devices/bluetherm';
import { probeReadings } from '@app/providers/devices/probe-readings';

/** Finds the thermometers nearby and reads one of them, again after it was out of reach. */
@Component({
  selector: 'app-bluetherm-demo',
  template: `
    @if (inUse(); as probe) {
      <div class="card" [class.alarm]="isCompliant() === false">
        <b class="figure">{{ celsius() ?? '–' }} °C</b>
        <b>{{ probe.name }}</b>
        <small>{{ state() }}</small>
        <small>Compliant: {{ formula }}</small>
      </div>
    }
    @for (probe of found(); track probe.id) {
      <button class="row" (click)="keep(probe)">
        <span>
          <b>{{ probe.name }}</b>
          <small>{{ probe.id }}</small>
        </span>
      </button>
    }
    <button class="btn" [disabled]="isSearching()" (click)="search()">
      {{ isSearching() ? 'Searching...' : 'Search for probes' }}
    </button>
    @if (error(); as text) {
      <p class="error">{{ text }}</p>
    }
  `,
})
export class BluethermDemo implements OnDestroy {
  private readonly question = {
    formatType: 2,
    optionList: [{ label: 'Choose' }, { label: 'Cold' }, { label: 'Warm' }],
    formulaList: '<= 5|> 5',
    complianceCriteria: 'Cold',
  };
  protected readonly formula = getComplianceFormula(this.question);
  protected readonly found = signal<ProbeDevice[]>([]);
  protected readonly isSearching = signal(false);
  protected readonly error = signal('');
  protected readonly inUse = signal<ProbeDevice | undefined>(undefined);
  protected readonly state = signal('');
  protected readonly celsius = signal<number | undefined>(undefined);
  /**
   * Null means that there is no reading yet. The template compares with false, so the card shows
   * no alarm until a temperature has been judged.
   */
  protected readonly isCompliant = computed(() =>
    this.celsius() === undefined ? null : isCompliantReading(this.question, this.celsius()),
  );
  private reading?: Subscription;

  protected async search(): Promise<void> {
    this.isSearching.set(true);
    this.error.set('');
    this.found.set([]);
    const add = (probe: ProbeDevice): void => {
      // A probe may be reported repeatedly during one search, so its id must be new as well as its
      // name allowed.
      const isNew = inAllowedList(probe.name) && this.found().every(({ id }) => id !== probe.id);
      if (isNew) this.found.update((probes) => [...probes, probe]);
    };
    // The failure is caught here and becomes the error text, so the next line still runs and the
    // button is enabled again.
    await bluetooth
      .search({ services: PROBE_SERVICES, durationMs: 3000 }, add)
      .catch((error: unknown) => this.error.set(String(error)));
    this.isSearching.set(false);
  }

  protected keep(probe: ProbeDevice): void {
    if (Bluetherm.device?.id === probe.id) return this.read(Bluetherm.device);
    this.inUse.set(probe);
    this.state.set('Connecting');
    // The callback is set before connecting, so that a quick connection is not missed.
    Bluetherm.autoConnectCallBack = () => {
      if (Bluetherm.device) this.read(Bluetherm.device);
    };
    Bluetherm.autoConnect(bluetooth, probe);
  }

  private read(probe: ProbeDevice): void {
    // Only one reading may run, or two probes would write to the same temperature.
    this.reading?.unsubscribe();
    this.inUse.set(probe);
    this.state.set(probe.isTLC ? "Press the probe's button" : 'Measuring');
    this.reading = probeReadings(bluetooth, probe).subscribe({
      // Rounded to one decimal: 4.26 becomes 42.6, then 43, then 4.3. Compliance is judged on this
      // rounded value.
      next: ({ celsius }) => this.celsius.set(Math.round(celsius * 10) / 10),
      error: () => {
        // Clearing the temperature also ends the alarm, so an old reading does not look current.
        this.celsius.set(undefined);
        this.state.set('Out of reach. It is read again when it comes back.');
      },
    });
  }

  ngOnDestroy(): void {
    this.reading?.unsubscribe();
    // The callback is held outside the component and would otherwise start a reading for a page
    // that is gone.
    Bluetherm.autoConnectCallBack = undefined;
  }
}
