import {browser} from '@/platform/browser';

/** Schemes that can run code, read files or launch arbitrary app components. */
const BLOCKED_SCHEMES = ['javascript', 'file', 'content', 'data', 'intent'];

// Browsers ignore whitespace and control characters in a scheme.
const getScheme = (link: string) => /^([a-z][a-z0-9+.-]*):/i.exec(link.replace(/[\s\p{Cc}]/gu, ''))?.[1]?.toLowerCase();

export const isWebLink = (link: string) => /^https?$/.test(getScheme(link) ?? '');

function assertSafeLink(link: string) {
  const scheme = getScheme(link);
  if (!scheme || BLOCKED_SCHEMES.includes(scheme))
    throw new Error(`Refused to open a link with the scheme "${scheme ?? ''}"`);
}

/** Opens a link in the app that handles it. Throws if the scheme is unsafe. */
export async function openWithSystem(link: string) {
  assertSafeLink(link);
  await browser.openWithSystem(link.trim());
}

/** Opens web links in the in-app browser and all other links with the system. */
export async function openLink(link: string) {
  if (isWebLink(link)) {
    try {
      await browser.open(link.trim());
      return;
    } catch {
      // No in-app browser available: open it with the system.
    }
  }
  await openWithSystem(link);
}
