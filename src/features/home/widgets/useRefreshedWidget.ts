import {useApolloClient} from '@apollo/client/react';
import {useIsFocused} from '@react-navigation/native';
import {useEffect} from 'react';

import type {ProfileAppWidgetName} from '@/api/schemaTypes.generated';

import {getWidget} from './registry';

/** Brings a widget's data anew each time the screen comes to the front. */
export function useRefreshedWidget(name: ProfileAppWidgetName) {
  const {query} = useApolloClient();
  const isFocused = useIsFocused();
  useEffect(() => {
    if (isFocused)
      getWidget(name)
        ?.fetch?.({query})
        .catch(() => undefined); // what was known stays
  }, [isFocused, name, query]);
}
