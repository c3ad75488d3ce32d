import {type ApolloClient, ApolloLink} from '@apollo/client';
import {defer, finalize, mergeMap, type Observable, of, shareReplay, tap} from 'rxjs';

import {getQueryKey} from './getQueryKey';
import {isMutation} from './isMutation';
import type {RequestContext} from './RequestContext';

declare module '@apollo/client' {
  interface DefaultContext {
    /** When loading a page of a list: the variables with which the screen queries the list. */
    listVariables?: object;
    /** Keeps the response for the first screen that sends the same query. */
    isPrefetch?: boolean;
  }
}

const MAX_ATTEMPTS = 3;

/** How long a prefetched response waits for its screen to open. */
const PREFETCH_TTL_MS = 5000;

/** Ignores fields that were added, because screens that open together load each other's data. */
function isUnchanged(before: unknown, after: unknown): boolean {
  if (before === after) return true;
  if (!before || !after || typeof before !== 'object' || typeof after !== 'object') return false;
  if (Array.isArray(before) && before.length !== (after as unknown[]).length) return false;
  return Object.entries(before).every(([name, value]) => isUnchanged(value, (after as Record<string, unknown>)[name]));
}

/**
 * On a slow connection, the response to a query can be older than a mutation that has completed in the meantime. It would undo
 * the mutation in the cache, so the query is sent again. Identical queries share one response until the next mutation.
 */
export function staleResponseLink() {
  const sharedResponses = new Map<string, {response: Observable<ApolloLink.Result>; expiresAt: number}>();
  // Each pending query compares the cache after every mutation, because two mutations can cancel each other out.
  const pendingChecks = new Set<() => void>();
  let mutationCount = 0;
  const onMutation = () => {
    mutationCount++;
    for (const checkCache of pendingChecks) checkCache();
    sharedResponses.clear();
  };

  return new ApolloLink((operation, forward) => {
    // A mutation may have gone through even if its response was lost.
    if (isMutation(operation)) return forward(operation).pipe(tap({next: onMutation, error: onMutation}));

    const {client, query, operationName, variables, getContext} = operation;
    const {listVariables, canRetry, fillFromCache, isPrefetch}: RequestContext = getContext();
    const readCache = () =>
      client.cache.diff({query, variables: listVariables ?? variables, returnPartialData: true, optimistic: false})
        .result ?? {};
    const send = (attempt = 1): Observable<ApolloLink.Result> =>
      defer(() => {
        const mutationsBefore = mutationCount;
        let cached = readCache();
        let isAffected = false;
        const checkCache = () => {
          const latest = readCache();
          isAffected ||= !isUnchanged(cached, latest);
          cached = latest;
        };
        pendingChecks.add(checkCache);
        return forward(operation).pipe(
          mergeMap(result => {
            if (mutationCount > mutationsBefore) checkCache();
            const isStale = isAffected && !isUnchanged(cached, result.data);
            return isStale && attempt < MAX_ATTEMPTS ? send(attempt + 1) : of(result);
          }),
          finalize(() => pendingChecks.delete(checkCache)),
        );
      });

    // A reload of a list must see the latest changes by other users.
    if (listVariables) return send();
    // Queries that must fail fast can't wait for another one's retries, and forms can't use a response filled from the cache.
    const key = getQueryKey(operationName, {variables, canRetry, isComplete: fillFromCache === false});
    const existing = sharedResponses.get(key);
    const shared =
      existing && performance.now() < existing.expiresAt
        ? existing
        : {expiresAt: Infinity, response: send().pipe(shareReplay({bufferSize: 1, refCount: true}))};
    sharedResponses.set(key, shared);
    let hasFailed = true;
    return shared.response.pipe(
      tap(result => {
        hasFailed = 'errors' in result && Boolean(result.errors);
      }),
      finalize(() => {
        if (isPrefetch && !hasFailed) shared.expiresAt = performance.now() + PREFETCH_TTL_MS;
        else if (sharedResponses.get(key) === shared) sharedResponses.delete(key);
      }),
    );
  });
}

/** `client.query` for data that a screen is about to load. */
export const prefetchQuery =
  ({query}: ApolloClient): ApolloClient['query'] =>
  options =>
    query({...options, context: {...options.context, isPrefetch: true}});
