import {useApolloClient} from '@apollo/client/react';
import {useIsFocused} from '@react-navigation/native';
import {useEffect} from 'react';

import type {WidgetComponent} from './widget.types';

/** Brings a widget's data anew each time the screen comes to the front. */
export function useRefreshedWidget(widget: WidgetComponent | null) {
  const {query} = useApolloClient();
  const isFocused = useIsFocused();
  const fetch = widget?.fetch;
  useEffect(() => {
    if (isFocused) fetch?.({query}).catch(() => undefined); // what was known stays
  }, [isFocused, fetch, query]);
}
