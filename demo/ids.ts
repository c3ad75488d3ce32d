import {createHash, randomUUID} from 'node:crypto';

/** The same name always gives the same id, so that a login and a link outlive a restart of the backend. */
export function idOf(name: string) {
  const hex = createHash('sha1').update(name).digest('hex');
  return `${hex.slice(0, 8)}-${hex.slice(8, 12)}-5${hex.slice(13, 16)}-a${hex.slice(17, 20)}-${hex.slice(20, 32)}`;
}

export const newId = () => randomUUID();

/** A number between two others that looks random and stays the same for a name. */
export function vary(name: string, lowest: number, highest: number) {
  const share = parseInt(createHash('sha1').update(name).digest('hex').slice(0, 8), 16) / 0xffffffff;
  return lowest + share * (highest - lowest);
}
