/**
 * Creates the remaining fields of an object when one of them is first read. Speeds up the tests: each one creates a backend, and most
 * need only one client.
 */
export function withLazyFields<Start extends object, Rest extends object>(start: Start, createRest: () => Rest) {
  let isComplete = false;
  function complete(key?: PropertyKey) {
    if (isComplete || (key !== undefined && key in start)) return;
    isComplete = true;
    Object.assign(start, createRest());
  }
  return new Proxy(start, {
    get(_, key) {
      complete(key);
      return Reflect.get(start, key) as unknown;
    },
    set(_, key, value) {
      complete(key);
      return Reflect.set(start, key, value);
    },
    has(_, key) {
      complete(key);
      return key in start;
    },
    ownKeys() {
      complete();
      return Reflect.ownKeys(start);
    },
  }) as Start & Rest;
}
