import { toFahrenheit } from '@app/domain/probes/frames';
import { ProbeDevice } from '@app/domain/probes/probe-device';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { FormulaQuestion, isCompliantReading } from './formula';

/** What a probe measures for, and when that counts. */
export interface CaptureRules {
  question: FormulaQuestion;
  isCelsius: boolean;
  /** How far apart two readings in a row may lie. Without it, or without the seconds, every reading counts at once. */
  range: number;
  /** How long a reading has to hold. */
  seconds: number;
  /** A settled reading with this verdict is submitted without a tap. */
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
  /** Null where the question judges no readings. */
  isCompliant: boolean | null;
  isSubmittedAtOnce: boolean;
}

/** Up to here readings have to lie closer than the store asks. */
const COLD = 10;
const COLD_RANGE = 0.1;

/** Judges what a probe has measured, beside the reading before it in the same capture. */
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
  // A TLC probe measures until it is sure, and tells the result once.
  const isStable = !mustSettle || !!isTLC || isNear(exact, previous?.exact, rules.range);
  const isTaken =
    (isCompliant === true && rules.takesCompliant) ||
    (isCompliant === false && rules.takesNonCompliant);
  const isSubmittedAtOnce = mustSettle && isStable && isTaken;
  return { exact, temperature, isStable, isCompliant, isSubmittedAtOnce };
}

/** Writes a reading into its question. Members that the portal has not sent stay absent. */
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

/** Halves go away from zero. */
function roundTo(value: number, decimals: number): number {
  const factor = 10 ** decimals;
  return (Math.sign(value) * Math.round(Math.abs(value) * factor)) / factor;
}
