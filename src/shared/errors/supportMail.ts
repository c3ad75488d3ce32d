import {AppEnv} from '@/core/env';

const SUBJECT = 'Vexia App Support Request';

// Email apps expect CRLF line breaks.
const encode = (text: string) => encodeURIComponent(text.replace(/\r?\n/g, '\r\n'));

/** The subject contains the crash report's id, so that support can find it. */
export function supportMailLink(exceptionId?: string | null, body = '') {
  const subject = exceptionId ? `${SUBJECT} (${exceptionId})` : SUBJECT;
  return `mailto:${AppEnv.supportEmail}?subject=${encode(subject)}&body=${encode(body)}`;
}
