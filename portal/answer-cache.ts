import { NOT_LOGGED_IN, type RequestContext } from './operations';
import { keepRecent } from './recent';

interface Answer {
  id: string;
  text: string;
  size: number;
}

/**
 * A browser repeats a request by itself when a reused connection breaks before the answer. The repetition has the same
 * `Idempotency-Key`: it gets the first answer again, and the operation does not run twice.
 */
export class AnswerCache {
  private readonly answers: Answer[] = [];

  once(
    key: string | undefined,
    path: string,
    context: RequestContext,
    answer: () => unknown,
  ): unknown {
    const { session } = context;
    const cookie = session?.cookie;
    if (!key) return answer();
    const id = [session?.user.id, path, key].join(' ');
    const known = this.answers.find((entry) => entry.id === id);
    if (known) return JSON.parse(known.text);

    const reply = answer();
    // This refusal no longer holds after a login.
    if (reply === NOT_LOGGED_IN) return reply;
    const text = JSON.stringify(reply);
    // A login that changes the session runs again, since its answer needs the new cookie.
    if (context.session?.cookie === cookie)
      keepRecent(this.answers, { id, text, size: text.length });
    return reply;
  }
}
