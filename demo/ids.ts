import {hash, randomUUID} from 'node:crypto';

/** Each new backend uses the same names again, and tests create many backends. */
function memoize<Result>(make: (hex: string) => Result) {
  const results = new Map<string, Result>();
  return (name: string) => {
    let result = results.get(name);
    if (result === undefined) {
      result = make(hash('sha1', name));
      results.set(name, result);
    }
    return result;
  };
}

/** The same id for the same name, so that logins and links still work after a restart of the backend. */
export const stableId = memoize(
  hex => `${hex.slice(0, 8)}-${hex.slice(8, 12)}-5${hex.slice(13, 16)}-a${hex.slice(17, 20)}-${hex.slice(20, 32)}`,
);

export const newId = () => randomUUID();

const toFraction = memoize(hex => parseInt(hex.slice(0, 8), 16) / 0xffffffff);

/** A pseudo-random number that is always the same for the same name. */
export const seededNumber = (name: string, lowest: number, highest: number) =>
  lowest + toFraction(name) * (highest - lowest);
