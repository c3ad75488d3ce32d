import {createHmac} from 'node:crypto';

/** The code that an authenticator app displays (RFC 6238, 30 seconds, SHA-1). */
export function authenticatorCode(key: string, moment = Date.now()) {
  const counter = Buffer.alloc(8);
  counter.writeBigUInt64BE(BigInt(Math.floor(moment / 30_000)));
  const digest = createHmac('sha1', key).update(counter).digest();
  const offset = (digest.at(-1) ?? 0) & 0xf;
  return String((digest.readUInt32BE(offset) & 0x7fffffff) % 1_000_000).padStart(6, '0');
}

/** The format in which users enter the key into an authenticator app. */
export function base32(key: string) {
  const bits = [...Buffer.from(key)].map(byte => byte.toString(2).padStart(8, '0')).join('');
  const digits = bits.match(/.{1,5}/g) ?? [];
  return digits.map(digit => 'ABCDEFGHIJKLMNOPQRSTUVWXYZ234567'[parseInt(digit.padEnd(5, '0'), 2)]).join('');
}

/** Also accepts the previous code, because typing takes time. */
export const isAuthenticatorCode = (code: string, key: string) =>
  [0, 30_000].some(age => code === authenticatorCode(key, Date.now() - age));
