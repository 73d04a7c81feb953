/*
 * Answers both sign-on addresses: a request gets one of two fixed pages or, when it posts
 * credentials, a check against the store. The sign-on page posts to its own address, so one
 * handler serves the form and its submission. Success is noted twice: in `Sessions`, where
 * `takeSignOn` uses it up, and in the browser, by the page's script.
 */
import type { IncomingMessage, ServerResponse } from 'node:http';
import { authenticate } from './areas/session/accounts';
import { readJson, sendJson, sendPage } from './http';
import type { Sessions } from './sessions';
import type { Store } from './store';

/** The company's own sign-on pages. The app reads who signed on from the page's session storage. */
export const SIGN_ON_PATHS = { login: '/sso/login', logout: '/sso/logout' };

const page = (title: string, content: string) => `<!doctype html>
<html lang="en">
  <meta charset="utf-8" />
  <meta name="viewport" content="width=device-width" />
  <title>${title}</title>
  <style>
    body { font: 1.1rem system-ui; max-width: 20rem; margin: 20vh auto; padding: 0 1rem; }
    label, input, button { display: block; width: 100%; box-sizing: border-box; font: inherit; }
    input, button { margin: 0.3rem 0 1rem; padding: 0.7rem; }
  </style>
  <h1>${title}</h1>
  ${content}
</html>`;

/**
 * The script forgets the last name as soon as the page loads, and stores the typed one only after
 * an ok status. A failed attempt therefore leaves no name behind.
 */
const SIGN_ON_PAGE = page(
  'Kerova Markets sign-on',
  `<form>
    <label>User ID <input name="userName" autocomplete="username" required /></label>
    <label>Password <input name="password" type="password" autocomplete="current-password" required /></label>
    <button>Sign on</button>
    <p role="alert"></p>
  </form>
  <script>
    const form = document.querySelector('form');
    sessionStorage.removeItem('userName');
    form.onsubmit = async (event) => {
      event.preventDefault();
      const { userName, password } = Object.fromEntries(new FormData(form));
      const body = JSON.stringify({ userName, password });
      const { ok } = await fetch('', { method: 'POST', body });
      if (ok) sessionStorage.setItem('userName', userName);
      document.querySelector('p').textContent = ok ? 'You are signed on.' : 'Please try again.';
    };
  </script>`,
);

const SIGN_OFF_PAGE = page(
  'Signed off',
  `<p>You can close this page.</p>
  <script>sessionStorage.removeItem('userName');</script>`,
);

/** A correct password lets the app log in once with only the name of the user. */
export async function serveSignOn(
  request: IncomingMessage,
  response: ServerResponse,
  { store, sessions }: { store: Store; sessions: Sessions },
): Promise<void> {
  // Tested before the method, so even a POST to the logout path gets the page and reaches no
  // password check. The prefix match lets a query string follow the path.
  if (request.url?.startsWith(SIGN_ON_PATHS.logout)) return sendPage(response, SIGN_OFF_PAGE);
  if (request.method !== 'POST') return sendPage(response, SIGN_ON_PAGE);

  const { userName, password } = (await readJson(request)) as {
    userName: string;
    password: string;
  };
  const user = authenticate(store, userName, password);
  // Noted under the stored login, not the typed name, so `takeSignOn` has to be asked with the
  // stored spelling.
  if (user) sessions.signOn(user.login);
  sendJson(response, {}, user ? 200 : 403);
}
