import {ApolloLink} from '@apollo/client';
import {defer, finalize, mergeMap, type Observable, of, shareReplay, tap} from 'rxjs';

import {getQuestion} from './getQuestion';
import {isMutation} from './isMutation';

declare module '@apollo/client' {
  interface DefaultContext {
    /** For a part of a list, or all of it anew: the variables under which a screen shows the list. */
    list?: object;
  }
}

/** While answers come that are older than what is known, one asks again, but not for ever. */
const MOST_TRIES = 3;

/** Whether all that was known is as it was. What is new doesn't count: screens that open together bring each other's data. */
function isAsKnown(known: unknown, now: unknown): boolean {
  if (known === now) return true;
  if (!known || !now || typeof known !== 'object' || typeof now !== 'object') return false;
  if (Array.isArray(known) && known.length !== (now as unknown[]).length) return false;
  return Object.entries(known).every(([name, value]) => isAsKnown(value, (now as Record<string, unknown>)[name]));
}

/**
 * On a slow line an answer may tell how things were before a change that is stored by now, and what was just ticked or read would
 * turn back. So a question is asked again when a mutation has been answered since it left, and what was known has changed.
 * Until then whoever asks the same shares its answer.
 */
export function outdatedAnswerLink() {
  const underWay = new Map<string, Observable<ApolloLink.Result>>();
  let changes = 0;
  const noteChange = () => {
    changes++;
    underWay.clear();
  };

  return new ApolloLink((operation, forward) => {
    // It may have arrived though its answer is lost.
    if (isMutation(operation)) return forward(operation).pipe(tap({next: noteChange, error: noteChange}));

    const {client, query, operationName, variables, getContext} = operation;
    const {list, isRepeatable, isWatched} = getContext();
    const readKnown = () =>
      client.cache.diff({query, variables: list ?? variables, returnPartialData: true, optimistic: false}).result ?? {};
    const ask = (tries = 1): Observable<ApolloLink.Result> =>
      defer(() => {
        const changesBefore = changes;
        const known = readKnown();
        const isOutdated = () => changes > changesBefore && !isAsKnown(known, readKnown());
        return forward(operation).pipe(
          mergeMap(result => (tries < MOST_TRIES && isOutdated() ? ask(tries + 1) : of(result))),
        );
      });

    // Others may have changed a list since somebody asked.
    if (list) return ask();
    // Who wants to know at once doesn't wait for a repetition, and who wants a whole answer gets no filled one.
    const question = getQuestion(operationName, {variables, isRepeatable, isWhole: isWatched === false});
    const shared =
      underWay.get(question) ??
      ask().pipe(
        finalize(() => underWay.get(question) === shared && underWay.delete(question)),
        shareReplay({bufferSize: 1, refCount: true}),
      );
    underWay.set(question, shared);
    return shared;
  });
}
