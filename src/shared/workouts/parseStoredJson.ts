/** Treats invalid JSON as missing: a corrupt entry must not prevent a session from opening. */
export function parseStoredJson<Value>(text: string | null): Value | null {
  try {
    return JSON.parse(text ?? 'null') as Value | null;
  } catch {
    return null;
  }
}
