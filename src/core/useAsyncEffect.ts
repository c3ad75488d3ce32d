import {type DependencyList, useEffect} from 'react';

/** Starts an asynchronous operation as an effect and doesn't wait for it. The operation catches its own failures. */
export function useAsyncEffect(operation: () => Promise<unknown>, dependencies: DependencyList) {
  useEffect(() => {
    void operation();
    // oxlint-disable-next-line react/exhaustive-deps -- the caller names them
  }, dependencies);
}
