import {useApolloClient} from '@apollo/client/react';

import {useRefreshOnReturn} from '@/shared/navigation';

import type {WidgetComponent} from './widget.types';

/** Brings a widget's data anew when the user comes back to its screen or to the app. */
export function useRefreshedWidget(widget: WidgetComponent | null) {
  const {query} = useApolloClient();
  useRefreshOnReturn(() => widget?.fetch?.({query}));
}
