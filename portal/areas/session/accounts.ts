/*
 * Keeps the passwords and security answers of portal users and registers new ones. A login without
 * a saved account falls back to one shared sample account, and saving puts a personal account in
 * its place. Signing in, password resets and password changes read accounts through accountOf and
 * write them through saveAccount, so both see the same map. Registration adds a person to the
 * company and then saves that person's account.
 */
import type { Choice } from '@app/domain/session/choice';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { RegisterInfo } from '@app/domain/session/registration';
import { DONE, refuse, type RequestContext } from '../../operations';
import type { Person, Store } from '../../store';

/** The password of every sample user, and the answer to each of their security questions. */
export const SAMPLE_PASSWORD = 'store';

interface Account {
  password: string;
  /** Security questions by their id, in the order in which they are asked. */
  answers: [question: string, answer: string][];
}

const QUESTIONS: Choice[] = [
  { value: '1', label: 'What was the name of your first school?' },
  { value: '2', label: 'In which town were you born?' },
  { value: '3', label: 'What was the name of your first pet?' },
];

const SAMPLE_ACCOUNT: Account = {
  password: SAMPLE_PASSWORD,
  answers: QUESTIONS.map(({ value }) => [String(value), SAMPLE_PASSWORD]),
};

const accounts = () => new Map<string, Account>();

/**
 * The fallback object is shared by many people, so callers must not modify the result; saveAccount
 * builds a new object instead.
 */
export function accountOf(store: Store, login: string): Account {
  return store.records(accounts).get(login) ?? SAMPLE_ACCOUNT;
}

export function authenticate(store: Store, login: string, password: string): Person | undefined {
  const person = store.person(login);
  // Looks the account up by the login of the person found, not by the typed text, because saved
  // accounts are filed under that spelling.
  return person && accountOf(store, person.login).password === password ? person : undefined;
}

export function saveAccount(store: Store, login: string, changes: Partial<Account>): void {
  // Changes are laid over the current account, so passing just a password keeps the answers. A key
  // that is present but undefined would overwrite the old value, so callers run passwordFault
  // first, which rejects a missing password.
  store.records(accounts).set(login, { ...accountOf(store, login), ...changes });
}

export function questionText(id: string): string {
  return QUESTIONS.find(({ value }) => value === id)?.label ?? '';
}

/** What is wrong with a new password, or the empty text. */
export function passwordFault(password = '', confirmation = ''): string {
  // A missing password counts as empty and fails here. Length is tested before equality, so "abcd"
  // typed twice is still refused.
  if (password.length < 5) return 'The password must have at least 5 characters.';
  return password === confirmation ? '' : 'The two passwords differ.';
}

export function enterRegister(): RegisterInfo {
  return {
    message: '',
    associateId: '',
    isSSN: 0,
    questionItems: QUESTIONS,
    question1Id: '1',
    answer1: '',
    question2Id: '2',
    answer2: '',
  };
}

/** A new user gets the store and position of the first sample person. */
export function saveRegister(info: RegisterInfo, { store }: RequestContext): PortalReply {
  // " Anna " becomes "anna", and both the check for a taken name and the saved account use that
  // form.
  const login = info.associateId?.trim().toLowerCase();
  if (!login) return refuse('Please type a user name.');
  if (store.person(login)) return refuse('This user name is taken.');
  const fault = passwordFault(info.password, info.confirmPassword);
  if (fault) return refuse(fault);
  if (!info.answer1?.trim() || !info.answer2?.trim())
    return refuse('Please answer both questions.');

  const { people } = store.company;
  // With ids 3, 7 and 5 the new id is 8. The list must hold at least one person, because the
  // maximum and the copied template both come from it.
  const id = Math.max(...people.map((person) => person.id)) + 1;
  people.push({ ...people[0], id, login, name: login, for: 'registered here' });
  saveAccount(store, login, {
    password: info.password,
    answers: [
      [info.question1Id ?? '', info.answer1],
      [info.question2Id ?? '', info.answer2],
    ],
  });
  return DONE;
}
