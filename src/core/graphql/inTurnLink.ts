import {ApolloLink} from '@apollo/client';
import {concatMap, defer, finalize, from} from 'rxjs';

declare module '@apollo/client' {
  interface DefaultContext {
    /**
     * Names what a mutation sets. Those of one name are sent one after the other, each once the one before it has been answered
     * or given up: what is repeated for a lost answer never overtakes a newer choice.
     */
    queueKey?: string;
  }
}

export function inTurnLink() {
  const lastTurns = new Map<string, Promise<void>>();
  return new ApolloLink((operation, forward) => {
    const {queueKey} = operation.getContext();
    if (!queueKey) return forward(operation);
    return defer(() => {
      const before = lastTurns.get(queueKey);
      let endTurn = () => {};
      const turn = new Promise<void>(resolve => {
        endTurn = resolve;
      });
      lastTurns.set(queueKey, turn);
      const sent = before ? from(before).pipe(concatMap(() => forward(operation))) : forward(operation);
      return sent.pipe(finalize(endTurn));
    });
  });
}
