import {useApolloClient} from '@apollo/client/react';

import {useRefreshOnReturn} from '@/shared/navigation';

import type {WidgetComponent} from './widget.types';

/** Refetches a widget's data when the user returns to its screen or to the app. */
export function useRefreshWidgetOnReturn(widget: WidgetComponent | null) {
  const {query} = useApolloClient();
  useRefreshOnReturn(() => widget?.fetch?.({query}));
}
