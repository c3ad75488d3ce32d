import {type DependencyList, useEffect} from 'react';

/** `operation` must handle its own errors. */
export function useAsyncEffect(operation: () => Promise<unknown>, dependencies: DependencyList) {
  useEffect(() => {
    void operation();
    // oxlint-disable-next-line react/exhaustive-deps -- passed by the caller
  }, dependencies);
}
