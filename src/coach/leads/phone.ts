/**
 * A number in groups of two, for reading: "+45 12 34 56". One that was written with blanks stays as it is.
 */
export function prettyPhone(phone: string | null | undefined) {
  const trimmed = phone?.trim();
  if (!trimmed) return undefined;
  if (trimmed.includes(' ')) return trimmed;
  return trimmed.match(/\+1|\+?\d{1,2}/g)?.join(' ') ?? trimmed;
}

/** Whoever fills in a web form may write anything: only digits go into a link, after a plus if there is one. */
export function toDialable(phone: string | null | undefined) {
  const digits = phone?.replace(/\D/g, '') ?? '';
  return digits && /^\D*\+/.test(phone!) ? `+${digits}` : digits;
}
