/** Groups the digits in pairs: "+45 12 34 56". Numbers that contain spaces stay as they are. */
export function prettyPhone(phone: string | null | undefined) {
  const trimmed = phone?.trim();
  if (!trimmed) return undefined;
  if (trimmed.includes(' ')) return trimmed;
  return trimmed.match(/\+1|\+?\d{1,2}/g)?.join(' ') ?? trimmed;
}

/** Web forms accept any text, so links only get the digits and a leading plus. */
export function toDialable(phone: string | null | undefined) {
  const digits = phone?.replace(/\D/g, '') ?? '';
  return digits && /^\D*\+/.test(phone!) ? `+${digits}` : digits;
}
