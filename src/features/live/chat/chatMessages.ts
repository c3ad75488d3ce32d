import {z} from 'zod';

/** The stream tells what the history does, without the names of the types. */
const message = z.object({
  __typename: z.literal('LiveSessionMessage').default('LiveSessionMessage'),
  id: z.string(),
  /** On the server's clock. */
  createdAt: z.string(),
  text: z.string(),
  profile: z.object({
    __typename: z.literal('LiveSessionMessageProfile').default('LiveSessionMessageProfile'),
    name: z.string(),
    avatar: z.string().nullable().default(null),
  }),
});

export type LiveSessionChatMessage = z.output<typeof message> & {
  /** When the stream has brought it; without it, it was there before. */
  receivedAt?: number;
};

/** Nothing where the data is no whole message. */
export function readMessage(data: unknown): LiveSessionChatMessage | undefined {
  const {data: read} = message.safeParse(data);
  return read;
}

const byTime = (a: {createdAt: string | null}, b: {createdAt: string | null}) =>
  Date.parse(a.createdAt ?? '') - Date.parse(b.createdAt ?? '');

/** Gives them the latest first, whichever way the server does. */
export const newestFirst = <Message extends {createdAt: string | null}>(messages: readonly Message[]) =>
  [...messages].sort(byTime).reverse();

/** However long the session, nobody reads further back. */
const SHOWN = 50;

/**
 * What shows, with what has come: each message once, the latest at the end. After a lost connection the history brings what was
 * missed in between.
 */
export function mergeMessages(
  known: readonly LiveSessionChatMessage[],
  incoming: readonly LiveSessionChatMessage[],
): readonly LiveSessionChatMessage[] {
  const ids = new Set(known.map(({id}) => id));
  const added = incoming.filter(({id}) => !ids.has(id) && ids.add(id));
  if (added.length === 0) return known;
  return [...known, ...added].sort(byTime).slice(-SHOWN);
}
