import {type ApolloClient, ApolloLink} from '@apollo/client';
import {defer, mergeMap, Observable, of} from 'rxjs';

import {isMutation} from './isMutation';

interface Question {
  operation: ApolloLink.Operation;
  /** How many mutations had been answered when it left. */
  changesBefore: number;
  isOutdated: boolean;
}

const questions = new WeakMap<ApolloClient, Set<Question>>();

/** The queries that wait for an answer or for their repetition, by name, whoever has sent them. */
export const getQueriesUnderWay = (client: ApolloClient) =>
  new Set(Array.from(questions.get(client) ?? [], ({operation}) => operation.operationName));

/** While answers come that are older than what is known, one asks again, but not for ever. */
const MOST_TRIES = 3;

/** The same object as before, as long as nothing in it has changed. */
const readKnown = ({operation: {client, query, variables}}: Question) =>
  client.cache.diff({query, variables, returnPartialData: true, optimistic: false});

/**
 * On a slow line the answer to a question may tell how things were before a change that is stored by now, and what was just
 * ticked or entered would turn back. So where a mutation, or what was asked for after it, has changed what the phone knows of a
 * question under way, its answer doesn't count, and it is asked again.
 */
export function outdatedAnswerLink() {
  const underWay = new Set<Question>();
  let changes = 0;

  /** Hands an answer on, by which it gets into the cache, and looks which of the others it makes outdated. */
  const deliver = ({operation, changesBefore}: Question, hand: () => void) => {
    const isChange = isMutation(operation);
    const older = [...underWay]
      .filter(question => question.changesBefore < changesBefore && !question.isOutdated)
      .map(question => ({question, known: readKnown(question)}))
      // Screens that open together bring each other's data: nobody has seen it yet.
      .filter(({known}) => isChange || known.complete);
    hand();
    for (const {question, known} of older) question.isOutdated = readKnown(question).result !== known.result;
  };

  return new ApolloLink((operation, forward) => {
    const question: Question = {operation, changesBefore: 0, isOutdated: false};
    const ask = (tries = 1): Observable<ApolloLink.Result> =>
      defer(() => {
        question.changesBefore = changes;
        question.isOutdated = false;
        return forward(operation);
      }).pipe(mergeMap(result => (question.isOutdated && tries < MOST_TRIES ? ask(tries + 1) : of(result))));
    return new Observable(subscriber => {
      questions.set(operation.client, underWay);
      if (!isMutation(operation)) underWay.add(question);
      subscriber.add(() => underWay.delete(question));
      const answer = ask().subscribe({
        next: result => {
          underWay.delete(question);
          if (isMutation(operation)) question.changesBefore = ++changes;
          deliver(question, () => subscriber.next(result));
        },
        error: error => subscriber.error(error),
        complete: () => subscriber.complete(),
      });
      subscriber.add(answer);
    });
  });
}
