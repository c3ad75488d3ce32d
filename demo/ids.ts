import {hash, randomUUID} from 'node:crypto';

/** Every new backend asks for the same names again. */
function remembered<Result>(make: (hex: string) => Result) {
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

/** The same name always gives the same id, so that a login and a link outlive a restart of the backend. */
export const stableId = remembered(
  hex => `${hex.slice(0, 8)}-${hex.slice(8, 12)}-5${hex.slice(13, 16)}-a${hex.slice(17, 20)}-${hex.slice(20, 32)}`,
);

export const newId = () => randomUUID();

const shareOf = remembered(hex => parseInt(hex.slice(0, 8), 16) / 0xffffffff);

/** A number between two others that looks random and stays the same for a name. */
export const seededNumber = (name: string, lowest: number, highest: number) =>
  lowest + shareOf(name) * (highest - lowest);
