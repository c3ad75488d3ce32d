import {ApolloLink} from '@apollo/client';
import {concatMap, defer, finalize, from} from 'rxjs';

declare module '@apollo/client' {
  interface DefaultContext {
    /** Mutations with the same key are sent one at a time, so the retry of an old value can't overwrite a newer one. */
    queueKey?: string;
  }
}

export function queueLink() {
  const lastInQueue = new Map<string, Promise<void>>();
  return new ApolloLink((operation, forward) => {
    const {queueKey} = operation.getContext();
    if (!queueKey) return forward(operation);
    return defer(() => {
      const previous = lastInQueue.get(queueKey);
      let finish = () => {};
      const finished = new Promise<void>(resolve => {
        finish = resolve;
      });
      lastInQueue.set(queueKey, finished);
      const response = previous ? from(previous).pipe(concatMap(() => forward(operation))) : forward(operation);
      return response.pipe(finalize(finish));
    });
  });
}
