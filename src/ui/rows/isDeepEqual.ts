const isPlain = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' &&
  value !== null &&
  [Object.prototype, Array.prototype].includes(Object.getPrototypeOf(value) as object);

// Elements lead from `_owner` back to the tree that they were made in.
const keysOf = (value: object) => Object.keys(value).filter(key => !('$$typeof' in value && key.startsWith('_')));

/** Compares properties by their content: plain records, lists and elements. Everything else is equal only to itself. */
export function isDeepEqual(a: unknown, b: unknown): boolean {
  if (Object.is(a, b)) return true;
  if (!isPlain(a) || !isPlain(b) || Array.isArray(a) !== Array.isArray(b)) return false;
  const keys = keysOf(a);
  return keys.length === keysOf(b).length && keys.every(key => Object.hasOwn(b, key) && isDeepEqual(a[key], b[key]));
}
