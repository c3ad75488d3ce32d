import {isAuthenticatorCode} from './authenticator';
import {escape, page, returnPage} from './pages';
import {type Account, type DemoStore} from './store';
import {createToken} from './tokens';

/**
 * Wrong second-factor codes count towards this limit too.
 */
const MAX_WRONG_PASSWORDS = 5;
/**
 * The keys are the last part of the login path and the values are the names displayed. A new entry
 * is enough to open its route.
 */
const PROVIDERS: Record<string, string> = {google: 'Google', apple: 'Apple', facebook: 'Facebook'};

const html = (content: string, status = 200) =>
  new Response(content, {status, headers: {'content-type': 'text/html; charset=utf-8'}});
const json = (value: unknown) => new Response(JSON.stringify(value), {headers: {'content-type': 'application/json'}});
const text = (content: string, status: number, headers = {}) => new Response(content, {status, headers});

/**
 * The token carries the generation at the time of signing in, so raising the store's generation
 * outdates the tokens issued before.
 */
const tokenFor = (store: DemoStore, {id}: Account) =>
  createToken({accountId: id, region: store.region, generation: store.generation}, store.tokenLifetime);

/**
 * Returns null if sign-in may go on, otherwise the response to send. Status 400 means that a code
 * is still needed and 401 that it was wrong. The caller relies on this difference when it counts
 * failures.
 */
function checkSecondFactor(store: DemoStore, account: Account, code: string | undefined) {
  if (account.secondFactor === 'app') {
    if (!code) return text('2FA-CODE-MISSING', 400);
    return isAuthenticatorCode(code, account.email) ? null : text('2FA-CODE-INVALID', 401);
  }
  if (account.secondFactor === 'email') {
    if (!code) {
      // Adding 100,000 avoids leading zeros, so the code has six digits: a random value of 0 gives
      // 100000 and 0.5 gives 550000.
      const mailed = String(Math.floor(100_000 + Math.random() * 900_000));
      // Replaces an earlier code of the account, so only the latest e-mail works.
      store.mailedCodes.set(account.id, mailed);
      store.mail({to: account.email, subject: 'Your sign-in code', text: 'Enter this code in the app.', code: mailed});
      return text('2FA-VIA-EMAIL', 400);
    }
    // A wrong code leaves the mailed one in place, so the user can correct a typing error.
    if (store.mailedCodes.get(account.id) !== code) return text('2FA-CODE-INVALID', 401);
    // A code works only once.
    store.mailedCodes.delete(account.id);
  }
  return null;
}

async function logInWithPassword(request: Request, store: DemoStore) {
  const body = (await request.json()) as {email?: string; password?: string; twoFactorAuthenticationCode?: string};
  const email = (body.email ?? '').trim().toLowerCase();
  // Checked before the password, so even the right password is refused while the limit applies.
  const seconds = store.isLimited(`login ${email}`, MAX_WRONG_PASSWORDS);
  if (seconds) return text('Too many requests', 429, {'retry-after': String(seconds)});
  const account = store.accounts.find(one => one.email === email);
  // An unknown address and a wrong password are counted and answered alike, so the response
  // doesn't reveal which of them it was.
  if (!account || account.password !== body.password) {
    store.count(`login ${email}`);
    return text('Unauthorized', 401);
  }
  // Comes after the password check, so a code is only mailed to someone who knows the password.
  const rejection = checkSecondFactor(store, account, body.twoFactorAuthenticationCode);
  if (rejection) {
    // A 400 is the normal first step of a sign-in with two factors and must not use up an attempt.
    if (rejection.status === 401) store.count(`login ${email}`);
    return rejection;
  }
  store.clearAttempts(`login ${email}`);
  return json({token: tokenFor(store, account)});
}

/** Replaces the provider's login page with a list of demo accounts. */
function socialPage(provider: string, scheme: string, store: DemoStore) {
  // The action consists of a query only, so the form posts to the same provider's path and keeps
  // the app's scheme for finishSocialLogin.
  const button = (label: string, query: string) =>
    `<form method="post" action="?app_scheme=${encodeURIComponent(scheme)}"><input type="hidden" name="account" value="${escape(query)}"><button>${escape(label)}</button></form>`;
  // Leaves out accounts with a second factor, because the social login never asks for a code.
  const accounts = store.accounts.filter(({purpose, secondFactor}) => purpose && !secondFactor);
  return html(
    page(
      `Sign in with ${provider}`,
      `<p>This page replaces ${provider} in the demo. Choose an account.</p>${accounts.map(({firstName, email}) => button(`${firstName} (${email})`, email)).join('')}${button('Someone without an account', '')}`,
    ),
  );
}

async function finishSocialLogin(request: Request, scheme: string, store: DemoStore) {
  const email = new URLSearchParams(await request.text()).get('account');
  const account = store.accounts.find(one => one.email === email);
  const query = account
    ? new URLSearchParams({type: 'socialLogin', jwtToken: tokenFor(store, account), region: store.region})
    : new URLSearchParams({type: 'socialLoginError'});
  return html(returnPage(`${scheme}://?${query.toString()}`));
}

/**
 * The form has no action, so it posts to the current address, which still contains the token. Its
 * length limits repeat those in resetPassword and have to change with them.
 */
const passwordForm = page(
  'Choose a new password',
  '<section><form method="post"><label>New password <input name="password" type="password" autocomplete="new-password" minlength="8" maxlength="50" required></label><button>Save</button></form></section>',
);

async function resetPassword(request: Request, token: string, store: DemoStore) {
  const account = store.readAccessToken(token);
  if (!account) return html(page('This link no longer works', '<p>Request a new one in the app.</p>'), 410);
  // Opening the link only displays the form. The token is used up further down, once a password of
  // 8 to 50 characters has arrived, so a rejected password doesn't cost the user the link.
  if (request.method !== 'POST') return html(passwordForm);
  const password = new URLSearchParams(await request.text()).get('password') ?? '';
  if (password.length < 8 || password.length > 50) return html(passwordForm, 400);
  store.useAccessToken(token);
  account.password = password;
  // Someone who was locked out after wrong guesses can sign in with the new password at once.
  store.clearAttempts(`login ${account.email}`);
  return html(
    page(
      'Your password has been changed',
      '<p>You can now sign in to the app with your new password.</p><p><a class="button" href="/">Open the app</a></p>',
    ),
  );
}

function confirmEmail(query: URLSearchParams, store: DemoStore) {
  const token = query.get('token') ?? '';
  const account = store.readAccessToken(token);
  const email = query.get('email');
  if (!account || !email) return html(page('This link no longer works', '<p>Request a new one in the app.</p>'), 410);
  store.useAccessToken(token);
  account.email = email;
  // The address is also stored in the profile of each client, and an account with several coaches
  // has several clients.
  for (const {accountId, profile} of store.clients) if (accountId === account.id) profile.email = email;
  return html(page('Your e-mail has been changed', `<p>Sign in with ${escape(email)} from now on.</p>`));
}

/** Sends links that open the app and sign in: one for the phone, one for the browser. */
export function mailMagicLink(store: DemoStore, account: Account, origin: string) {
  // Both links contain the same one-time token, so using one makes the other invalid.
  const query = `region=${store.region}&access_token=${store.createAccessToken(account)}`;
  store.mail({
    to: account.email,
    subject: 'Your sign-in link',
    text: 'This link signs you in without a password. It only works once.',
    links: [
      {label: 'Open in the browser', url: `${origin}/auth?${query}`},
      {label: 'Open on the phone', url: `vexia://auth?${query}`},
    ],
  });
}

const LEGAL_PAGES: Record<string, string> = {
  '/terms-and-conditions': page(
    'Terms and conditions',
    '<p>This is the demo backend. The real service publishes its terms here.</p><p>The demo is only for testing the app. Nothing is sold, and signing in creates no obligations.</p>',
  ),
  '/privacy-notice': page(
    'Privacy notice',
    '<p>This is the demo backend. The real service publishes its privacy notice here.</p><p>The data you enter is only kept in the memory of the computer that runs the demo, and is deleted when the demo stops. Emails are never sent, only displayed on the demo’s email page.</p>',
  ),
};

/** Handles the URLs that the app uses before sign-in. Returns null for all others. */
export async function handleSignIn(
  request: Request,
  path: string,
  query: URLSearchParams,
  store: DemoStore,
): Promise<Response | null> {
  if (path === '/login/password' && request.method === 'POST') return logInWithPassword(request, store);
  if (path === '/logout') return text('Signed out', 200);
  if (LEGAL_PAGES[path]) return html(LEGAL_PAGES[path]);
  if (path === '/access-token') {
    const token = query.get('token') ?? '';
    const account = store.readAccessToken(token);
    // The account was read first because useAccessToken removes the entry. A token that is unknown
    // or already used makes it return false, which leads to 404.
    return store.useAccessToken(token) && account ? json({jwtToken: tokenFor(store, account)}) : text('Not found', 404);
  }
  if (path === '/reset-password') return resetPassword(request, query.get('token') ?? '', store);
  if (path === '/confirm-email') return confirmEmail(query, store);
  // '/login/google' gives 'google' and then 'Google'. A GET of '/login/password' also gets here,
  // finds no provider and returns null.
  const provider = path.startsWith('/login/') ? PROVIDERS[path.slice('/login/'.length)] : undefined;
  if (!provider) return null;
  // Keeps only characters that a URL scheme may contain, as the value becomes the start of a link:
  // 'my app:' turns into 'myapp'.
  const scheme = (query.get('app_scheme') ?? 'vexia').replace(/[^a-z\d+.-]/gi, '');
  return request.method === 'POST' ? finishSocialLogin(request, scheme, store) : socialPage(provider, scheme, store);
}
