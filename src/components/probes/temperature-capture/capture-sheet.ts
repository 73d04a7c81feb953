/*
 * Joins a sheet to a ProbeCapture: the inputs go in as signals, the reading comes back as a
 * verdict and a list of facts, and a submitted question closes the sheet through confirm.
 * Measuring starts when the sheet has been entered and ends when it is about to leave. Concrete
 * sheets extend this class and bring their own template.
 */
import { computed, Directive, inject, input } from '@angular/core';
import { plainText } from '@app/common/plain-text';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { getComplianceFormula } from '@app/domain/perform/formula';
import { LogService } from '@app/providers/storage/log.service';
import { Sheet } from '@app/providers/ui/sheets';
import type { CaptureFact } from './capture-facts';
import { ProbeCapture } from './probe-capture';
import { verdictColour } from './temperature-gauge';

/**
 * Takes the temperature of a question. The reading is written into the record that was handed in, which is also what
 * is confirmed.
 */
@Directive()
export abstract class CaptureSheet extends Sheet<QuestionLog> {
  private readonly log = inject(LogService);

  readonly question = input.required<QuestionLog>();
  /** "C" in either case stands for Celsius, anything else for Fahrenheit. */
  readonly TemperatureUnit = input<string | null>();
  readonly taskName = input<string | null>();

  protected readonly isCelsius = computed(() => this.TemperatureUnit()?.toUpperCase() === 'C');
  protected readonly unit = computed(() => (this.isCelsius() ? '°C' : '°F'));
  /**
   * Hands over the signals and not their values: a required input has no value yet while the
   * fields are initialised, and reading it here would throw.
   */
  protected readonly capture = new ProbeCapture({
    question: this.question,
    isCelsius: this.isCelsius,
    onSubmit: (question) => this.confirm(question),
  });

  protected readonly verdict = computed(() => {
    const isCompliant = this.capture.reading()?.isCompliant ?? null;
    // Three states: without a reading or without a judgement there is no verdict at all, which is
    // not the same as a non-compliant one.
    if (isCompliant === null) return null;
    const text = isCompliant
      ? 'task.taskQuestionList.Compliant'
      : 'task.taskQuestionList.NonCompliant';
    return { text, colour: verdictColour(isCompliant) };
  });

  /** The small print: what is measured, and with which probe. */
  protected readonly facts = computed((): CaptureFact[] => {
    const { questionContent, upc, upcItem } = this.question();
    // A level of 0 gives a null text, so the battery line is left out until a level is known.
    const battery = this.capture.battery();
    return [
      { label: 'task.temperature.question', text: plainText(questionContent) },
      { label: 'task.temperature.barcode', text: upc },
      { label: 'task.temperature.item', text: upcItem },
      { label: 'task.temperature.ComplianceTemp', text: getComplianceFormula(this.question()) },
      { label: 'task.temperature.CurrentDevice', text: this.capture.probe()?.name },
      { label: 'task.temperature.battery', text: battery ? `${battery} %` : null },
    ];
  });

  ionViewDidEnter(): void {
    this.capture.begin();
  }

  /**
   * Runs however the sheet is closed, by confirming or by cancelling, so the capture does not go
   * on behind it.
   */
  ionViewWillLeave(): void {
    this.capture.end();
  }

  protected cancelTemperature(): void {
    this.log.logToLocal('Cancel temperature reading');
    this.cancel();
  }
}
