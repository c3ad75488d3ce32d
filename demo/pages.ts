/*
 * Builds the HTML pages of the demo backend as strings: a control page, the list of sent emails,
 * and a page that hands a link back to the app. The control page shows the state of the stores and
 * faults it is given, and its forms post changes to paths under /demo. Scripts in the pages reach
 * the app through a BroadcastChannel, which connects only tabs of the same browser and origin. The
 * link page writes its URL into a script as JSON with "<" escaped, because a closing script tag in
 * the URL would otherwise end the script early.
 */
import {locales} from '../src/i18n/locales';

import {authenticatorCode, base32} from './authenticator';
import {drawBarcode} from './barcode';
import type {Faults} from './faults';
import type {DemoFeature} from './feature';
import {features} from './features';
import {barcodes} from './features/foodDiary';
import {type DemoStore, PASSWORD} from './store';

/**
 * Both kinds of quotes are included because escaped texts also end up in attributes.
 */
const ENTITIES: Record<string, string> = {'&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&#39;'};
/**
 * A single pass replaces all characters, so the "&" of an entity that was just written isn't
 * escaped again. Other values are turned into text first: null becomes "null".
 */
export const escape = (text: unknown) => String(text).replace(/[&<>"']/g, character => ENTITIES[character]!);

/**
 * Embedded in each page, so that no page depends on a separate request for styles.
 */
const STYLE = `body{font:16px/1.5 system-ui,sans-serif;color:#1f2428;background:#f6f6f4;margin:0}main{max-width:44rem;margin:0 auto;padding:1.5rem 1rem 4rem}
h1{font-size:1.6rem}h2{font-size:1.15rem;margin-top:2rem}section,article{background:#fff;overflow-wrap:anywhere;border-radius:12px;padding:1rem;margin:1rem 0;box-shadow:0 1px 3px #0001}
a{color:#7b3b5e}dt{margin-top:.6rem}dd{margin:0;color:#5d6570}code{background:#f1f0ee;border-radius:4px;padding:.1em .35em}
button,.button{display:inline-block;font:inherit;background:#7b3b5e;color:#fff;border:0;border-radius:8px;padding:.6rem 1rem;margin:.25rem .5rem .25rem 0;text-decoration:none;cursor:pointer}
label{display:block;margin:.5rem 0}input,select{font:inherit;box-sizing:border-box;width:100%;padding:.5rem;border:1px solid #ccc;border-radius:8px}small{color:#5d6570}`;

/**
 * The title is escaped here, but the content is inserted as it is. Callers have to escape the
 * texts that they put into it.
 */
export const page = (title: string, content: string) =>
  `<!doctype html><html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>${escape(title)}</title><style>${STYLE}</style><main><h1>${escape(title)}</h1>${content}</main></html>`;

/**
 * Without a label, the value is also the visible text.
 */
const option = (value: string, label = value) => `<option value="${escape(value)}">${escape(label)}</option>`;

/** By title. */
const notifications = Object.assign({}, ...features.map(area => area.notifications)) as NonNullable<
  DemoFeature['notifications']
>;

/** Makes the change that the notification is about, and returns the notification's data. */
export const triggerNotification = (title: string, store: DemoStore) =>
  notifications[title]?.(store.clients[0]!, store) ?? null;

/**
 * The keys are the values that the form posts, and the empty one means that no maintenance is set.
 * The same labels also show the current status below the form.
 */
const MAINTENANCE = {
  '': 'No maintenance',
  PRE_MAINTENANCE: 'Maintenance planned',
  DB_UPGRADE: 'Maintenance in progress',
};

/**
 * Everything is computed anew for each call, so a reload shows the current authenticator code,
 * faults and maintenance status. The status is read from the first store only, and without a store
 * it counts as no maintenance.
 */
export function homePage(stores: DemoStore[], faults: Faults) {
  // An empty array drops an account without a purpose, so filtering and formatting take one pass.
  // HTML allows the closing tags of dt and dd to be left out.
  const rows = stores.flatMap(({accounts, region}) =>
    accounts.flatMap(({email, purpose}) =>
      purpose ? [`<dt><code>${escape(email)}</code><dd>${escape(purpose)}${region === 'US' ? ' (US)' : ''}`] : [],
    ),
  );
  const accounts = stores.flatMap(store =>
    store.accounts.filter(({purpose}) => purpose).map(({email}) => option(`${store.region} ${email}`, email)),
  );
  // Turns a locale into an English name, such as "German (Germany)" for "de-DE".
  const languageNames = new Intl.DisplayNames('en', {type: 'language'});
  // In the script, "Send it" keeps the promise of a notification's data under its title, not the
  // data itself. A tap that comes before the response therefore waits for the same notification
  // instead of triggering another. Tapping removes the entry, so the next tap without sending asks
  // for a new notification. "Start the app with it" opens the window before it waits for the data,
  // since browsers tend to block windows that aren't opened directly by a click, and sets the
  // address once the data is there.
  return page(
    'Demo backend',
    `<section><p><a class="button" href="/">Open the app</a><a class="button" href="/demo/mail">Emails</a></p>
<p>All data is kept in memory. To restore the sample data, restart the backend or use the button at the end of this page.</p></section>
<h2>Accounts</h2><section><p>The password for all accounts is <code>${PASSWORD}</code></p><dl>${rows.join('')}</dl>
<p>Authenticator code for <code>authenticator@demo.test</code>: <strong>${authenticatorCode('authenticator@demo.test')}</strong> <small>(key ${base32('authenticator@demo.test')}; reload the page for a new code)</small></p></section>
<h2>Send a magic link</h2><section><form method="post" action="/demo/magic-link"><label>To <select name="account">${accounts.join('')}</select></label><button>Send</button></form></section>
<h2>Change an account’s language</h2><section><form method="post" action="/demo/language"><label>Account <select name="account">${accounts.join('')}</select></label>
<label>Language <select name="locale">${locales.map(locale => option(locale, languageNames.of(locale))).join('')}</select></label><button>Change</button> <small>Takes effect when the app restarts.</small></form></section>
<h2>Notifications and links</h2><section><p><small>Notifications are sent to every browser in which client@demo.test or coach@demo.test is signed in. Taps and links only reach the app in another tab of this browser.</small></p>
<label>Notification <select id="notification">${Object.keys(notifications)
      .map(title => option(title))
      .join(
        '',
      )}</select></label><button id="arrive">Send it</button><button id="tap">Tap it</button><button id="start">Start the app with it</button><button id="forbid">Ask for permission at the next login</button>
<label>Link <input id="link" value="vexia://?type=benefits"></label><button id="open">Open link</button></section>
<h2>Scan a food</h2><section>${barcodes
      .map(
        ({barcode, name}) =>
          `<figure>${drawBarcode(barcode)}<figcaption>${escape(name)} <code>${barcode}</code></figcaption></figure>`,
      )
      .join('')}</section>
<h2>Simulate slow or failing requests</h2><section><form method="post" action="/demo/faults">
<label>Operation, end of a URL, or * for all requests <input name="match" required placeholder="TodayScreenGreeting or /login/password"></label>
<label>Delay in milliseconds <input name="delay" type="number" min="0"></label><label>HTTP status, 0 for a broken connection <input name="status" type="number" min="0"></label>
<label>GraphQL error <input name="message"></label><label>Only in this field <input name="field" placeholder="posts.2.comments"></label><label>Number of requests (empty: all) <input name="times" type="number" min="1"></label><button>Add</button></form>
${faults.list.length > 0 ? `<ul>${faults.list.map(fault => `<li><code>${escape(JSON.stringify(fault))}</code>`).join('')}</ul>` : '<p>No simulated failures.</p>'}
<form method="post" action="/demo/faults/clear"><button>Stop all simulated failures</button></form></section>
<h2>Maintenance</h2><section><form method="post" action="/demo/maintenance"><label>Notice for signed-in users when the app starts <select name="status">${Object.entries(
      MAINTENANCE,
    )
      .map(([status, label]) => option(status, label))
      .join('')}</select></label><button>Set</button></form>
<p>${escape(MAINTENANCE[stores[0]?.maintenanceStatus ?? ''])}</p></section>
<h2>Sessions and data</h2><section><form method="post" action="/demo/expire"><button>End all sessions</button> <small>Requests with an existing token will fail with status 401.</small></form>
<form method="post" action="/demo/reset"><button>Restore the sample data</button></form></section>
<script>const phone = new BroadcastChannel('vexia-demo'), at = id => document.getElementById(id);
const arrived = {}, titleOf = () => at('notification').value;
const ask = async title => (await fetch('/demo/notification', {method: 'POST', body: new URLSearchParams({title})})).json();
const tap = title => { const data = arrived[title] ?? ask(title); delete arrived[title]; return data; };
at('arrive').onclick = () => { arrived[titleOf()] = ask(titleOf()); };
at('tap').onclick = async () => phone.postMessage({type: 'notification', data: await tap(titleOf())});
at('start').onclick = () => {
  const app = window.open();
  Promise.resolve(tap(titleOf())).then(data => { app.location = '/?notification=' + encodeURIComponent(JSON.stringify(data)); });
};
at('forbid').onclick = () => localStorage.setItem('browser.notificationPermission', 'not asked');
at('open').onclick = () => phone.postMessage({type: 'link', url: at('link').value});</script>`,
  );
}

export function mailPage(stores: DemoStore[]) {
  // Newest first. Comparing texts gives the order in time as long as all are ISO texts in the same
  // format and time zone. flatMap creates a new array, so sorting leaves the stores' own lists as
  // they are.
  const mails = stores.flatMap(({mails: sent}) => sent).sort((a, b) => b.sentAt.localeCompare(a.sentAt));
  // Codes and links are optional: a mail without a code omits that paragraph, and missing links
  // count as an empty list. The data-code attribute lets a script or test find the code without
  // relying on the layout.
  const articles = mails.map(
    ({
      to,
      subject,
      text,
      code,
      links = [],
      sentAt,
    }) => `<article><small>To ${escape(to)} · ${escape(new Date(sentAt).toLocaleTimeString('en-GB'))}</small><h2 style="margin:.25rem 0">${escape(subject)}</h2>
<p>${escape(text)}</p>${code ? `<p style="font-size:1.6rem;letter-spacing:.2em"><strong data-code>${escape(code)}</strong></p>` : ''}
${links.map(({label, url}) => `<a class="button" href="${escape(url)}">${escape(label)}</a>`).join('')}</article>`,
  );
  // With no mails the joined text is empty and therefore falsy, which selects the hint instead.
  return page(
    'Emails',
    `<p><a href="/demo">Back to the demo page</a></p>${articles.join('') || '<p>No emails yet. Codes, magic links and password reset links will appear here.</p>'}`,
  );
}

/** Opens a deep link: on a phone directly, in a browser by sending it to the app in the other tab. */
export const returnPage = (url: string) =>
  page(
    'Back to the app',
    `<p>You can close this window.</p><p><a class="button" href="${escape(url)}">Open the app</a></p>
<script>const url = ${JSON.stringify(url).replaceAll('<', '\\u003c')};
new BroadcastChannel('vexia-demo').postMessage({type: 'link', url});
if (window.opener) window.close(); else if (/Android|iPhone/.test(navigator.userAgent)) location.href = url;</script>`,
  );
