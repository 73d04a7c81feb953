import { computed, inject, Signal, signal } from '@angular/core';
import { catchError, EMPTY, merge, Observable, Subscription, switchMap, tap, timer } from 'rxjs';
import { answerWithReading, CapturedReading, judgeReading } from '@app/domain/perform/capture';
import { stringToBytes } from '@app/domain/probes/frames';
import { probe_smartsense_w, ProbeDevice } from '@app/domain/probes/probe-device';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { Bluetherm } from '@app/providers/devices/bluetherm';
import { LogService } from '@app/providers/storage/log.service';
import { probeReadings } from '@app/providers/devices/probe-readings';
import { Sheets } from '@app/providers/ui/sheets';
import { BLUETOOTH } from '../temperature-setting/bluetooth-central';
import { connectProbe } from '../temperature-setting/connect-probe';
import { TemperatureSettingSheet } from '@app/components/probes/temperature-setting/temperature-setting.sheet';
import { addSerialNumber, buttonPresses, probeDetails } from './probe-details';

/** A probe that has just been connected needs a moment. */
const START_MS = 500;

/** What the light of a SmartSense probe shows. */
const PROBE_LIGHT = { off: '0', notCompliant: '1', compliant: '2' };

/** While the user chooses a probe, and when the screen is closed, nothing is read. */
type State = 'closed' | 'choosing' | 'idle' | 'awaiting' | 'reading' | 'lost';

interface CaptureOptions {
  question: Signal<QuestionLog>;
  isCelsius: Signal<boolean>;
  /** Gets the question with its new temperature, once. */
  onSubmit: (question: QuestionLog) => void;
}

/**
 * Takes the temperature of a question with a probe. Each capture begins without a reading, so that none is offered
 * which an earlier capture, or another probe, has made.
 */
export class ProbeCapture {
  private readonly appData = inject(AppDataService);
  private readonly ble = inject(BLUETOOTH);
  private readonly log = inject(LogService);
  private readonly sheets = inject(Sheets);

  /** The driver has the same record; its name is completed in place. */
  readonly probe = signal<ProbeDevice | null>(null, { equal: () => false });
  /** In percent; 0 while it is not known. */
  readonly battery = signal(0);
  readonly reading = signal<CapturedReading | null>(null);
  private readonly state = signal<State>('closed');
  readonly canSubmit = computed(() => this.state() === 'reading' && !!this.reading()?.isStable);
  /** The probe has told no temperature, or is out of reach. */
  readonly isLost = computed(() => this.state() === 'lost');
  /** What the user has to do before there is a reading. */
  readonly tip = computed(() => {
    const probe = this.probe();
    if (this.state() === 'awaiting') return { text: 'temperature.turnOnProbe', name: probe?.name };
    if (this.state() === 'lost') return { text: 'task.temperatureSetting.movecloserMsg' };
    return probe?.isTLC && !this.reading() ? { text: 'temperature.tlcPress' } : null;
  });

  private readonly rules = computed(() => ({
    question: this.options.question(),
    isCelsius: this.options.isCelsius(),
    range: this.appData.getNumber('TEMPERATURE_STABILIZATION_RANGE', NaN),
    seconds: this.appData.getNumber('TEMPERATURE_STABILIZATION_TIME', NaN),
    takesCompliant: this.appData.getBoolean('TEMPERATURE_COMPLIANT_AUTOCAPTURE'),
    takesNonCompliant: this.appData.getBoolean('TEMPERATURE_NON_COMPLIANT_AUTOCAPTURE'),
  }));
  private capture?: Subscription;
  private light = PROBE_LIGHT.off;

  constructor(private readonly options: CaptureOptions) {}

  begin(): void {
    this.useProbe();
    if (this.probe()) return;
    this.log.logToLocal('NoTemperature device was found, open settings');
    void this.chooseProbe();
  }

  end(): void {
    this.pauseReading('closed');
  }

  async chooseProbe(): Promise<void> {
    if (this.state() === 'choosing') return;
    this.pauseReading('choosing');
    await this.sheets.open(TemperatureSettingSheet, { currentDevice: Bluetherm.device });
    // The screen may have been closed before the sheet came.
    if (this.state() === 'choosing') this.useProbe();
  }

  /** Reads the lost probe anew, which may have to be connected for that. */
  async tryAgain(): Promise<void> {
    const probe = this.probe();
    if (!probe || !this.isLost()) return;
    this.state.set('awaiting');
    const isReady = this.ble.isConnected(probe.id) || (await this.connect(probe));
    if (this.state() !== 'awaiting') return;
    if (isReady) this.useProbe();
    else this.state.set('lost');
  }

  submit(): void {
    const reading = this.reading();
    if (!reading || !this.canSubmit()) return;
    this.log.logToLocal(`submit temperature ${reading.temperature}`);
    this.stop();
    const question = this.options.question();
    answerWithReading(question, reading.temperature, this.probe()?.name ?? '');
    this.options.onSubmit(question);
  }

  private connect(probe: ProbeDevice): Promise<boolean> {
    return connectProbe(this.ble, this.appData, probe).then(
      () => true,
      () => false,
    );
  }

  /** Reads the connected probe, or waits for the one that connects by itself. */
  private useProbe(): void {
    Bluetherm.autoConnectCallBack = () => this.useProbe();
    // The driver also tells of connections that change nothing here.
    if (this.capture) return;
    this.log.logToLocal('start capture temperature');
    this.reading.set(null);
    const { device, autoConnectDevice: awaited } = Bluetherm;
    if (device && this.ble.isConnected(device.id)) return this.read(device);
    const isAwaited = !!awaited && this.ble.isAutoConnecting(awaited.id);
    this.probe.set(isAwaited ? awaited : null);
    this.state.set(isAwaited ? 'awaiting' : 'idle');
  }

  private read(probe: ProbeDevice): void {
    this.log.logToLocal(`Temperature device ${probe.name}`);
    this.probe.set(probe);
    this.battery.set(0);
    this.state.set('reading');
    this.capture = timer(START_MS)
      .pipe(switchMap(() => this.listen(probe)))
      .subscribe({ error: (error: unknown) => this.handleLostProbe(probe, error) });
  }

  /** All that a probe tells while it is in use. */
  private listen(probe: ProbeDevice): Observable<unknown> {
    this.log.logToLocal('Start reading temperature');
    const { seconds } = this.rules();
    const periodMs = seconds > 0 ? seconds * 1000 : 1000;
    const readings = probeReadings(this.ble, probe, periodMs).pipe(
      tap(({ celsius, serialNumber }) => {
        addSerialNumber(probe, serialNumber);
        this.probe.set(probe);
        this.take(judgeReading(celsius, this.reading(), probe, this.rules()));
      }),
    );
    const details = probeDetails(this.ble, probe, periodMs).pipe(
      tap((battery) => this.battery.set(battery)),
    );
    return merge(readings, details, this.presses(probe));
  }

  /** The probe's own button submits. Where it cannot be heard, the one on the screen is left. */
  private presses(probe: ProbeDevice): Observable<unknown> {
    if (!this.appData.getBoolean('USE_BLUETHERM_TEMP_BUTTON', true)) return EMPTY;
    return buttonPresses(this.ble, probe).pipe(
      tap(() => this.submit()),
      catchError((error: unknown) => {
        this.log.logToLocal(`Button press  Error${String(error)}`);
        return EMPTY;
      }),
    );
  }

  private take(reading: CapturedReading): void {
    this.reading.set(reading);
    if (reading.isCompliant === null) this.show(PROBE_LIGHT.off);
    else this.show(reading.isCompliant ? PROBE_LIGHT.compliant : PROBE_LIGHT.notCompliant);
    if (reading.isSubmittedAtOnce) this.submit();
  }

  private handleLostProbe(probe: ProbeDevice, error: unknown): void {
    this.log.logToLocal(`Reading Error${String(error)}`);
    this.stop();
    this.reading.set(null);
    // A probe that is still connected, and only sent no temperature, will not connect again by itself.
    const isAwaited = this.ble.isAutoConnecting(probe.id) && !this.ble.isConnected(probe.id);
    this.state.set(isAwaited ? 'awaiting' : 'lost');
  }

  private pauseReading(state: 'closed' | 'choosing'): void {
    this.stop();
    Bluetherm.autoConnectCallBack = undefined;
    this.state.set(state);
  }

  private stop(): void {
    if (!this.capture) return;
    this.log.logToLocal('Stop Capture');
    this.capture.unsubscribe();
    this.capture = undefined;
    this.state.set('idle');
    this.show(PROBE_LIGHT.off);
  }

  private show(light: string): void {
    const probe = this.probe();
    if (!probe?.isSSWhite || light === this.light) return;
    this.light = light;
    const { service, characteristic } = probe_smartsense_w.led;
    this.ble
      .writeWithoutResponse(probe.id, service, characteristic, stringToBytes(light))
      .catch(() => (this.light = PROBE_LIGHT.off));
  }
}
