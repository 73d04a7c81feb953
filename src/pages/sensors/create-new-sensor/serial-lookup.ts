import { computed, inject, signal } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import type { SensorEditData } from '@app/domain/sensors/sensor';
import { SensorService } from '@app/providers/sensors/sensor.service';

/**
 * A serial number and what the portal says about it. Create it in a field initializer. The lookup starts when the field
 * is left, so it shows no overlay: that would swallow the tap by which the user left.
 */
export class SerialLookup {
  private readonly sensorService = inject(SensorService);
  private readonly load = new ListLoad();
  private readonly verdict = signal<{ serial: string; isRight: boolean | null } | null>(null);
  private readonly running = signal<{ serial: string; done: Promise<void> } | null>(null);

  readonly typed = signal('');
  readonly serial = computed(() => this.typed().trim());
  readonly isChecking = computed(() => this.running()?.serial === this.serial());
  /** Null unless the portal has answered for the number that is in the field now. */
  readonly isRight = computed(() => {
    const verdict = this.verdict();
    return verdict?.serial === this.serial() ? verdict.isRight : null;
  });

  constructor(private readonly form: () => SensorEditData) {}

  async check(): Promise<void> {
    const serial = this.serial();
    if (!serial || this.isRight()) return;
    if (!this.isChecking()) this.running.set({ serial, done: this.ask(serial) });
    await this.settled();
  }

  /** Waits for the lookup that is on its way, if any. */
  async settled(): Promise<void> {
    await this.running()?.done;
  }

  private async ask(serial: string): Promise<void> {
    const form = this.form();
    const curSensor = { ...form.curSensor, serialNumber: serial };
    const { ok, reply } = await this.load.call(() =>
      this.sensorService.checkSerialNumber({ ...form, curSensor, credential: requestCredential() }),
    );
    if (ok) this.verdict.set({ serial, isRight: reply.serialNumberRight ?? null });
    if (this.running()?.serial === serial) this.running.set(null);
  }
}
