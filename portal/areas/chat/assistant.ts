/*
 * Answers typed questions by keyword, without regard to earlier ones. The first topic whose
 * pattern fits picks a responder, which reads the store's records and returns a piece of HTML. If
 * no topic fits, or the responder finds nothing, a fixed hint is the answer.
 */
import type { AgentEntry } from '@app/domain/chat/assistant';
import { dateTimeText } from '../../dates';
import type { Person, Store } from '../../store';
import { shiftsOf, timeOf } from '../schedule/shifts';
import { devices } from '../sensors/devices';

export const AGENTS: AgentEntry[] = [
  { agentCode: 'STORE', agentName: 'Store helper' },
  { agentCode: 'SAFETY', agentName: 'Food safety' },
  { agentCode: 'PEOPLE', agentName: 'People team', disabled: true },
];

type Responder = (question: string, person: Person, store: Store) => string | undefined;

/** The assistant's answers, by the topic of the question. */
const RESPONDERS: [RegExp, Responder][] = [
  [/shift|schedule|work|turno|horario/i, nextShift],
  [/price|cost|how much|precio|cuesta/i, price],
  [/temperature|cooler|freezer|cold/i, coldest],
];
const NO_ANSWER = 'Ask me about your next shift, a price or the coolers of your store.';

/** The assistant's answer, in HTML. */
export function answerTo(question: string, person: Person, store: Store): string {
  // The order of the topics decides where several fit: "What does a cold drink cost?" is answered
  // as a price, not with the coolers.
  const respond = RESPONDERS.find(([about]) => about.test(question))?.[1];
  return respond?.(question, person, store) ?? NO_ANSWER;
}

function nextShift(_question: string, person: Person, store: Store): string | undefined {
  // Looks at seven days, today included, and skips shifts that have already begun. Within a day
  // the first future start in the order of shiftsOf wins.
  for (let day = 0; day < 7; day++) {
    const starts = shiftsOf(store, person, store.day(day)).map((shift) =>
      timeOf(shift, shift.start),
    );
    const start = starts.find((time) => time > new Date());
    if (start) return `Your next shift starts <b>${dateTimeText(start, person)}</b>.`;
  }
  return undefined;
}

function price(question: string, _person: Person, { company }: Store): string | undefined {
  // Short words are dropped, so "how much is milk" leaves "much" and "milk". One of them must
  // equal a whole word of the product's name. The u flag lets \p{L} match accented letters too.
  const asked = question.toLowerCase().match(/\p{L}{4,}/gu) ?? [];
  const product = company.products.find(({ name }) =>
    asked.some((word) => name.toLowerCase().split(' ').includes(word)),
  );
  return product && `${product.name}: <b>$${product.price.toFixed(2)}</b>`;
}

function coldest(_question: string, { store: home }: Person, store: Store): string {
  const sensors = store
    .records(devices)
    .filter((sensor) => sensor.store === home && sensor.isActive);
  // Only a missing reading becomes a dash; a reading of 0 is shown.
  const rows = sensors.map(({ name, reading }) => `<li>${name}: <b>${reading ?? '-'} °F</b></li>`);
  return `Right now:<ul>${rows.join('')}</ul>`;
}
