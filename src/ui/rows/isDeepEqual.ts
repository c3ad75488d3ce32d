const isPlain = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' &&
  value !== null &&
  [Object.prototype, Array.prototype].includes(Object.getPrototypeOf(value) as object);

// React elements reference their component tree through `_owner`.
const keysOf = (value: object) => Object.keys(value).filter(key => !('$$typeof' in value && key.startsWith('_')));

/** Compares plain objects, arrays and React elements by content, everything else by identity. */
export function isDeepEqual(a: unknown, b: unknown): boolean {
  if (Object.is(a, b)) return true;
  if (!isPlain(a) || !isPlain(b) || Array.isArray(a) !== Array.isArray(b)) return false;
  const keys = keysOf(a);
  return keys.length === keysOf(b).length && keys.every(key => Object.hasOwn(b, key) && isDeepEqual(a[key], b[key]));
}
