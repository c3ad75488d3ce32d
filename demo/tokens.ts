import {createHmac} from 'node:crypto';

import type {Region} from './context';

interface Claims {
  accountId: string;
  region: Region;
  /** Incremented to end all sessions. */
  generation: number;
  /** Seconds since 1970 */
  exp: number;
}

// Not a secret: the demo accounts and their password are public.
const sign = (text: string) => createHmac('sha256', 'demo').update(text).digest('base64url');
const encode = (value: object) => Buffer.from(JSON.stringify(value)).toString('base64url');

export function createToken(claims: Omit<Claims, 'exp'>, lifetimeInSeconds: number) {
  const exp = Math.floor(Date.now() / 1000) + lifetimeInSeconds;
  const text = `${encode({alg: 'HS256', typ: 'JWT'})}.${encode({...claims, exp})}`;
  return `${text}.${sign(text)}`;
}

/** Returns null if the token is invalid or has expired. */
export function readToken(token: string): Claims | null {
  const [header = '', payload = '', signature] = token.split('.');
  if (signature !== sign(`${header}.${payload}`)) return null;
  const claims = JSON.parse(Buffer.from(payload, 'base64url').toString()) as Claims;
  return claims.exp * 1000 > Date.now() ? claims : null;
}
