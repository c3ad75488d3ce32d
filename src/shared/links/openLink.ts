import {AppEnv} from '@/core/env';
import {browser} from '@/platform/browser';

/** The schemes that a link from outside may start something with. */
const OPENABLE_SCHEMES = ['http', 'https', 'mailto', 'tel', 'sms', AppEnv.slug];

const schemeOf = (link: string) => /^\s*([a-z][a-z0-9+.-]*):/i.exec(link)?.[1]?.toLowerCase();

export const isWebLink = (link: string) => /^https?$/.test(schemeOf(link) ?? '');

function assertOpenable(link: string) {
  const scheme = schemeOf(link);
  if (!scheme || !OPENABLE_SCHEMES.includes(scheme))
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
