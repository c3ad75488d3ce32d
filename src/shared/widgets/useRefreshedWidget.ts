import {useApolloClient} from '@apollo/client/react';
import {useCallback} from 'react';

import {useRefreshInFront} from '@/shared/navigation';

import type {WidgetComponent} from './widget.types';

/** Brings a widget's data anew each time the screen comes to the front. */
export function useRefreshedWidget(widget: WidgetComponent | null) {
  const {query} = useApolloClient();
  const fetch = widget?.fetch;
  useRefreshInFront(
    useCallback(() => {
      fetch?.({query}).catch(() => undefined); // what was known stays
    }, [fetch, query]),
  );
}
