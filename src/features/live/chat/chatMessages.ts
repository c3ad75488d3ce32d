import {z} from 'zod';

/** Stream events have the same fields as the history, but no `__typename`. */
const message = z.object({
  __typename: z.literal('LiveSessionMessage').default('LiveSessionMessage'),
  id: z.string(),
  /** Server time. */
  createdAt: z.string(),
  text: z.string(),
  profile: z.object({
    __typename: z.literal('LiveSessionMessageProfile').default('LiveSessionMessageProfile'),
    name: z.string(),
    avatar: z.string().nullable().default(null),
  }),
});

export type LiveSessionChatMessage = z.output<typeof message> & {
  /** Only set for messages from the stream, not from the history. */
  receivedAt?: number;
};

/** Returns undefined for invalid data. */
export function parseMessage(data: unknown): LiveSessionChatMessage | undefined {
  const {data: read} = message.safeParse(data);
  return read;
}

const byTime = (a: {createdAt: string | null}, b: {createdAt: string | null}) =>
  Date.parse(a.createdAt ?? '') - Date.parse(b.createdAt ?? '');

/** Don't rely on the server's order. */
export const newestFirst = <Message extends {createdAt: string | null}>(messages: readonly Message[]) =>
  [...messages].sort(byTime).reverse();

const MAX_MESSAGES = 50;

/** Adds new messages without duplicates, sorted by time. After a reconnect, the history fills the gap. */
export function mergeMessages(
  known: readonly LiveSessionChatMessage[],
  incoming: readonly LiveSessionChatMessage[],
): readonly LiveSessionChatMessage[] {
  const ids = new Set(known.map(({id}) => id));
  const added = incoming.filter(({id}) => !ids.has(id) && ids.add(id));
  if (added.length === 0) return known;
  return [...known, ...added].sort(byTime).slice(-MAX_MESSAGES);
}
