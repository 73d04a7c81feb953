import { toFahrenheit } from '@app/domain/probes/frames';
import { ProbeDevice } from '@app/domain/probes/probe-device';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { FormulaQuestion, isCompliantReading } from './formula';

/** The rules for accepting the readings of a probe. */
export interface CaptureRules {
  question: FormulaQuestion;
  isCelsius: boolean;
  /**
   * The largest difference between two consecutive readings that counts as stable. Without `range` or `seconds`, every
   * reading is accepted at once.
   */
  range: number;
  /** How long a reading must stay stable. */
  seconds: number;
  /** Whether a stable compliant reading is submitted without a tap. */
  takesCompliant: boolean;
  takesNonCompliant: boolean;
}

/** A reading of a probe in the unit of the task. */
export interface CapturedReading {
  /** As measured, for the comparison with the next one. */
  exact: number;
  /** As shown, judged and submitted. */
  temperature: number;
  isStable: boolean;
  /** Null if the question does not judge readings. */
  isCompliant: boolean | null;
  isSubmittedAtOnce: boolean;
}

/** Up to this temperature, readings must be closer together than `range`. */
const COLD = 10;
const COLD_RANGE = 0.1;

/** Evaluates a measurement, compared with the previous reading of the same capture. */
export function judgeReading(
  celsius: number,
  previous: CapturedReading | null,
  { isTLC, isSSWhite }: Pick<ProbeDevice, 'isTLC' | 'isSSWhite'>,
  rules: CaptureRules,
): CapturedReading {
  const exact = rules.isCelsius ? celsius : toFahrenheit(celsius);
  const temperature = roundTo(exact, isTLC || isSSWhite ? 1 : 2);
  const isCompliant = isCompliantReading(rules.question, temperature);
  const mustSettle = !Number.isNaN(rules.range) && !Number.isNaN(rules.seconds);
  // A TLC probe sends only one reading, after it has stabilized.
  const isStable = !mustSettle || !!isTLC || isNear(exact, previous?.exact, rules.range);
  const isTaken =
    (isCompliant === true && rules.takesCompliant) ||
    (isCompliant === false && rules.takesNonCompliant);
  const isSubmittedAtOnce = mustSettle && isStable && isTaken;
  return { exact, temperature, isStable, isCompliant, isSubmittedAtOnce };
}

/** Stores a reading in its question. Fields that the portal has not sent are not added. */
export function answerWithReading(
  question: QuestionLog,
  temperature: number,
  probeName: string,
): void {
  question.temperature = temperature;
  if ('tempDate' in question) question.tempDate = String(Date.now());
  if ('tempDevice' in question) question.tempDevice = probeName;
}

function isNear(reading: number, previous: number | undefined, range: number): boolean {
  if (previous === undefined) return false;
  return Math.abs(reading - previous) < (reading > COLD ? range : COLD_RANGE);
}

/** Rounds halves away from zero. */
function roundTo(value: number, decimals: number): number {
  const factor = 10 ** decimals;
  return (Math.sign(value) * Math.round(Math.abs(value) * factor)) / factor;
}
