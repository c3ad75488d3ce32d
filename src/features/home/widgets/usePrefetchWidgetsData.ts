import {useApolloClient} from '@apollo/client/react';
import {useEffect, useEffectEvent} from 'react';

import {useProfileApp} from '@/core/profile/useProfile';
import {useDateInterval} from '@/shared/periods';

import {getConfiguredWidgets, preloadWidgets} from './configuredWidgets';

/** Asks for the data and the code of every configured widget, so that the other tabs open with theirs. */
export function usePrefetchWidgetsData() {
  const {query} = useApolloClient();
  const {navigationTabs} = useProfileApp();
  const intervals = useDateInterval();

  const prefetch = useEffectEvent((tabs: typeof navigationTabs) => {
    void preloadWidgets(tabs);
    for (const {fetch} of getConfiguredWidgets(tabs)) {
      fetch?.({query, ...intervals}).catch(() => undefined); // the widget asks again when it is drawn, and says so if that fails
    }
  });
  useEffect(() => prefetch(navigationTabs), [navigationTabs]);
}
