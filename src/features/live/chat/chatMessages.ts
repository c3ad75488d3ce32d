import {z} from 'zod';

const message = z.object({
  id: z.string(),
  /** On the server's clock. */
  createdAt: z.string().transform(Date.parse),
  text: z.string(),
  profile: z.object({name: z.string(), avatar: z.string().nullish()}),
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

/** However long the session, nobody reads further back. */
const SHOWN = 50;

/**
 * What shows, with what has come: each message once, the latest at the end. After a lost connection the history brings what was
 * missed in between.
 */
export function joinMessages(
  known: readonly LiveSessionChatMessage[],
  incoming: readonly LiveSessionChatMessage[],
): readonly LiveSessionChatMessage[] {
  const ids = new Set(known.map(({id}) => id));
  const added = incoming.filter(({id}) => !ids.has(id) && ids.add(id));
  if (added.length === 0) return known;
  return [...known, ...added].sort((a, b) => a.createdAt - b.createdAt).slice(-SHOWN);
}
