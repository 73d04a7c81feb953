import type { AgentEntry } from '@app/domain/chat/assistant';
import { dateTimeText, HOUR_MS } from '../../dates';
import type { Person, Store } from '../../store';
import { hoursOn } from '../schedule/shifts';

export const AGENTS: AgentEntry[] = [
  { agentCode: 'STORE', agentName: 'Store helper' },
  { agentCode: 'SAFETY', agentName: 'Food safety' },
  { agentCode: 'PEOPLE', agentName: 'People team', disabled: true },
];

type Answer = (question: string, person: Person, store: Store) => string | undefined;

/** What the assistant knows, by what the question is about. */
const ANSWERS: [RegExp, Answer][] = [
  [/shift|schedule|work|turno|horario/i, nextShift],
  [/price|cost|how much|precio|cuesta/i, price],
  [/temperature|cooler|freezer|cold/i, coldest],
];
const NO_ANSWER = 'Ask me about your next shift, a price or the coolers of your store.';

/** The assistant's answer, in HTML. */
export function answerTo(question: string, person: Person, store: Store): string {
  const answer = ANSWERS.find(([about]) => about.test(question))?.[1];
  return answer?.(question, person, store) ?? NO_ANSWER;
}

function nextShift(_question: string, person: Person, store: Store): string | undefined {
  for (let day = 0; day < 7; day++) {
    const start = store.day(day).getTime() + (hoursOn(person, day)?.[0] ?? 0) * HOUR_MS;
    if (hoursOn(person, day) && start > Date.now())
      return `Your next shift starts <b>${dateTimeText(new Date(start), person)}</b>.`;
  }
  return undefined;
}

function price(question: string, _person: Person, { company }: Store): string | undefined {
  const asked = question.toLowerCase().match(/\p{L}{4,}/gu) ?? [];
  const product = company.products.find(({ name }) =>
    asked.some((word) => name.toLowerCase().split(' ').includes(word)),
  );
  return product && `${product.name}: <b>$${product.price.toFixed(2)}</b>`;
}

function coldest(_question: string, { store: home }: Person, { company }: Store): string {
  const sensors = company.sensors.filter(({ store }) => store === home);
  const rows = sensors.map(({ name, reading }) => `<li>${name}: <b>${reading ?? '-'} °F</b></li>`);
  return `Right now:<ul>${rows.join('')}</ul>`;
}
