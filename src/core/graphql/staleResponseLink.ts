import {type ApolloClient, ApolloLink} from '@apollo/client';
import {defer, finalize, mergeMap, type Observable, of, shareReplay, tap} from 'rxjs';

import {getQueryKey} from './getQueryKey';
import {isMutation} from './isMutation';

declare module '@apollo/client' {
  interface DefaultContext {
    /** For a part of a list, or all of it anew: the variables under which a screen shows the list. */
    list?: object;
    /** Brings what a screen will ask for as soon as it is there: the first to ask for it gets this answer. */
    isAhead?: boolean;
  }
}

/** While answers come that are older than what is known, one asks again, but not for ever. */
const MAX_ATTEMPTS = 3;

/** Between an answer that was fetched ahead and the first screen that is drawn with it. */
const FRESH_MS = 5000;

/** Whether all that was known is as it was. What is new doesn't count: screens that open together bring each other's data. */
function isAsKnown(known: unknown, now: unknown): boolean {
  if (known === now) return true;
  if (!known || !now || typeof known !== 'object' || typeof now !== 'object') return false;
  if (Array.isArray(known) && known.length !== (now as unknown[]).length) return false;
  return Object.entries(known).every(([name, value]) => isAsKnown(value, (now as Record<string, unknown>)[name]));
}

/**
 * On a slow connection a response can be older than a mutation that has completed since, and would undo it in the cache. Such a
 * query is sent again. Identical queries share one response until then.
 */
export function staleResponseLink() {
  const underWay = new Map<string, {answer: Observable<ApolloLink.Result>; keptUntil: number}>();
  // Each compares the cache after every mutation, since two can cancel each other out.
  const inFlight = new Set<() => void>();
  let changes = 0;
  const noteChange = () => {
    changes++;
    for (const compare of inFlight) compare();
    underWay.clear();
  };

  return new ApolloLink((operation, forward) => {
    // It may have arrived though its answer is lost.
    if (isMutation(operation)) return forward(operation).pipe(tap({next: noteChange, error: noteChange}));

    const {client, query, operationName, variables, getContext} = operation;
    const {list, canRetry, fillFromCache, isAhead} = getContext();
    const readCache = () =>
      client.cache.diff({query, variables: list ?? variables, returnPartialData: true, optimistic: false}).result ?? {};
    const ask = (tries = 1): Observable<ApolloLink.Result> =>
      defer(() => {
        const changesBefore = changes;
        let cached = readCache();
        let isAffected = false;
        const compare = () => {
          const now = readCache();
          isAffected ||= !isAsKnown(cached, now);
          cached = now;
        };
        inFlight.add(compare);
        return forward(operation).pipe(
          mergeMap(result => {
            if (changes > changesBefore) compare();
            const isOutdated = isAffected && !isAsKnown(cached, result.data);
            return isOutdated && tries < MAX_ATTEMPTS ? ask(tries + 1) : of(result);
          }),
          finalize(() => inFlight.delete(compare)),
        );
      });

    // Others may have changed a list since somebody asked.
    if (list) return ask();
    // Who wants to know at once doesn't wait for a repetition, and who wants a whole answer gets no filled one.
    const question = getQueryKey(operationName, {variables, canRetry, isWhole: fillFromCache === false});
    const known = underWay.get(question);
    const shared =
      known && performance.now() < known.keptUntil
        ? known
        : {keptUntil: Infinity, answer: ask().pipe(shareReplay({bufferSize: 1, refCount: true}))};
    underWay.set(question, shared);
    let hasFailed = true;
    return shared.answer.pipe(
      tap(result => {
        hasFailed = 'errors' in result && Boolean(result.errors);
      }),
      finalize(() => {
        if (isAhead && !hasFailed) shared.keptUntil = performance.now() + FRESH_MS;
        else if (underWay.get(question) === shared) underWay.delete(question);
      }),
    );
  });
}

/** The client's `query`, for what a screen is about to ask for by itself. */
export const prefetchQuery =
  ({query}: ApolloClient): ApolloClient['query'] =>
  options =>
    query({...options, context: {...options.context, isAhead: true}});
