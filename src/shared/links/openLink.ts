import {browser} from '@/platform/browser';

/** These run code, read the phone's files or start any part of any app. Every other link belongs to an app that expects it. */
const REFUSED_SCHEMES = ['javascript', 'file', 'content', 'data', 'intent'];

// Browsers overlook blanks and control characters, before the scheme and inside it.
const schemeOf = (link: string) => /^([a-z][a-z0-9+.-]*):/i.exec(link.replace(/[\s\p{Cc}]/gu, ''))?.[1]?.toLowerCase();

export const isWebLink = (link: string) => /^https?$/.test(schemeOf(link) ?? '');

function assertOpenable(link: string) {
  const scheme = schemeOf(link);
  if (!scheme || REFUSED_SCHEMES.includes(scheme))
    throw new Error(`Links of the kind "${scheme ?? ''}" are not opened`);
}

/** Hands a link to whatever app the phone has for it. Fails for a scheme that could do harm. */
export async function openWithSystem(link: string) {
  assertOpenable(link);
  await browser.openWithSystem(link.trim());
}

/** Opens a web link over the app and every other link with the system. */
export async function openLink(link: string) {
  if (isWebLink(link)) {
    try {
      await browser.open(link.trim());
      return;
    } catch {
      // No browser that can show a page over the app: the system has another way.
    }
  }
  await openWithSystem(link);
}
