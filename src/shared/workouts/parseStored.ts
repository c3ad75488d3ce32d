/** A stored record. Text that can't be read counts as none: a broken entry must not keep a session from opening. */
export function parseStored<Value>(text: string | null): Value | null {
  try {
    return JSON.parse(text ?? 'null') as Value | null;
  } catch {
    return null;
  }
}
