import {useApolloClient} from '@apollo/client/react';
import {useFocusEffect} from '@react-navigation/native';
import {useCallback} from 'react';

import type {WidgetComponent} from './widget.types';

/** Brings a widget's data anew each time the screen comes to the front. */
export function useRefreshedWidget(widget: WidgetComponent | null) {
  const {query} = useApolloClient();
  const fetch = widget?.fetch;
  useFocusEffect(
    useCallback(() => {
      fetch?.({query}).catch(() => undefined); // what was known stays
    }, [fetch, query]),
  );
}
