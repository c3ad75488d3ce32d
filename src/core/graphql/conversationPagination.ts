import type {FieldMergeFunction, FieldPolicy, Reference} from '@apollo/client';

interface EventEdge {
  node?: Reference | null;
  /** Added by the messenger after sending. There may be events between this one and the next that aren't loaded. */
  isSent?: boolean;
}

interface EventPages {
  edges?: readonly EventEdge[] | null;
  pageInfo?: {hasNextPage?: boolean; endCursor?: string | null; startCursor?: string | null};
}

/**
 * Pagination for a conversation, newest event first. When the first page is refetched, older pages stay loaded, because the user
 * may be reading them. To drop them, write the first page to the cache with `overwrite`.
 */
export function conversationPagination(keyArgs: string[]): FieldPolicy {
  const getId = ({node}: EventEdge) => node?.__ref;
  const merge: FieldMergeFunction<EventPages | null> = (existing, incoming, {args, readField}) => {
    if (!existing?.edges) return incoming;
    if (!incoming?.edges) return existing;
    const {edges: loaded, pageInfo} = existing;
    const page = incoming.edges;

    if (args?.after) {
      // Stale page, requested before the list was reset.
      if (args.after !== pageInfo?.endCursor) return existing;
      const loadedIds = new Set(loaded.map(getId));
      return {
        ...incoming,
        edges: [...loaded, ...page.filter(edge => !loadedIds.has(getId(edge)))],
        pageInfo: {...incoming.pageInfo, startCursor: pageInfo?.startCursor},
      };
    }

    const getTime = ({node}: EventEdge) => Date.parse(readField<string>('createdAt', node ?? undefined) ?? '');
    const pageIds = new Set(page.map(getId));
    const [first] = page;
    const last = page.at(-1);
    // Messages that were sent while this page was loading.
    const newer = loaded.filter(
      edge => edge.isSent && !pageIds.has(getId(edge)) && !(first && getTime(edge) < getTime(first)),
    );
    const isContiguous =
      incoming.pageInfo?.hasNextPage && loaded.some(edge => !edge.isSent && pageIds.has(getId(edge)));
    const lastIndex = last ? loaded.findIndex(edge => getId(edge) === getId(last)) : -1;
    // The id of a bundled activity changes, so the page's last event may not be in the loaded list. Then compare times.
    const isOlder = (edge: EventEdge, index: number) =>
      lastIndex >= 0 ? index > lastIndex : last && getTime(edge) < getTime(last) && !pageIds.has(getId(edge));
    const older = isContiguous ? loaded.filter(isOlder) : [];
    return {
      ...incoming,
      edges: [...newer, ...page, ...older],
      pageInfo: older.length > 0 ? {...pageInfo, startCursor: incoming.pageInfo?.startCursor} : incoming.pageInfo,
    };
  };
  return {keyArgs, merge};
}
