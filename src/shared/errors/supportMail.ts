import {AppEnv} from '@/core/env';

const SUBJECT = 'Vexia App Support Request';

// Mail programs want a line's end in both its signs.
const encode = (text: string) => encodeURIComponent(text.replace(/\r?\n/g, '\r\n'));

/** A mail to support. The report's id in the subject is how support finds what happened. */
export function supportMailLink(exceptionId?: string | null, body = '') {
  const subject = exceptionId ? `${SUBJECT} (${exceptionId})` : SUBJECT;
  return `mailto:${AppEnv.supportEmail}?subject=${encode(subject)}&body=${encode(body)}`;
}
