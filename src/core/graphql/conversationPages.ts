import type {FieldMergeFunction, FieldPolicy, Reference} from '@apollo/client';

interface EventEdge {
  node?: Reference | null;
  /** The messenger has put it there itself: between it and the next one there may be others. */
  isSent?: boolean;
}

interface EventPages {
  edges?: readonly EventEdge[] | null;
  pageInfo?: {hasNextPage?: boolean; endCursor?: string | null; startCursor?: string | null};
}

/**
 * A conversation, the newest event first. Its first page, when it is asked for again, is laid over what is loaded: that takes
 * nothing from who reads further up. Whoever doesn't writes it with `overwrite`, since what is older may have changed.
 */
export function conversationPages(keyArgs: string[]): FieldPolicy {
  const getId = ({node}: EventEdge) => node?.__ref;
  const merge: FieldMergeFunction<EventPages | null> = (existing, incoming, {args, readField}) => {
    if (!existing?.edges) return incoming;
    if (!incoming?.edges) return existing;
    const {edges: loaded, pageInfo} = existing;
    const page = incoming.edges;

    if (args?.after) {
      // Asked for before the list began anew: it would leave a gap.
      if (args.after !== pageInfo?.endCursor) return existing;
      const known = new Set(loaded.map(getId));
      return {
        ...incoming,
        edges: [...loaded, ...page.filter(edge => !known.has(getId(edge)))],
        pageInfo: {...incoming.pageInfo, startCursor: pageInfo?.startCursor},
      };
    }

    const getTime = ({node}: EventEdge) => Date.parse(readField<string>('createdAt', node ?? undefined) ?? '');
    const fresh = new Set(page.map(getId));
    const [first] = page;
    const last = page.at(-1);
    // Sent while this page was on its way.
    const newer = loaded.filter(
      edge => edge.isSent && !fresh.has(getId(edge)) && !(first && getTime(edge) < getTime(first)),
    );
    const isJoined = incoming.pageInfo?.hasNextPage && loaded.some(edge => !edge.isSent && fresh.has(getId(edge)));
    const end = last ? loaded.findIndex(edge => getId(edge) === getId(last)) : -1;
    // Bundled activities change their id, so the page's last event may be unknown here.
    const isOlder = (edge: EventEdge, index: number) =>
      end >= 0 ? index > end : last && getTime(edge) < getTime(last) && !fresh.has(getId(edge));
    const older = isJoined ? loaded.filter(isOlder) : [];
    return {
      ...incoming,
      edges: [...newer, ...page, ...older],
      pageInfo: older.length > 0 ? {...pageInfo, startCursor: incoming.pageInfo?.startCursor} : incoming.pageInfo,
    };
  };
  return {keyArgs, merge};
}
