import {useApolloClient} from '@apollo/client/react';
import {useEffect, useEffectEvent} from 'react';

import type {ProfileAppWidgetName} from '@/api/schemaTypes.generated';
import {useProfileApp} from '@/core/profile/useProfile';
import {useDateInterval} from '@/shared/periods';

import {getWidget} from './registry';

interface WidgetNode {
  name: ProfileAppWidgetName;
  children?: WidgetNode[] | null;
}

const traverseWidgets = ({name, children}: WidgetNode): ProfileAppWidgetName[] => [
  name,
  ...(children ?? []).flatMap(traverseWidgets),
];

/** Asks for the data of every configured widget, so that the other tabs open with theirs. */
export function usePrefetchWidgetsData() {
  const {query} = useApolloClient();
  const {navigationTabs} = useProfileApp();
  const intervals = useDateInterval();

  const prefetch = useEffectEvent((names: ProfileAppWidgetName[]) => {
    for (const name of names) {
      getWidget(name)
        ?.fetch?.({query, ...intervals})
        .catch(() => undefined); // the widget asks again when it is drawn, and says so if that fails
    }
  });
  useEffect(() => {
    prefetch(navigationTabs.flatMap(tab => (tab.children ?? []).flatMap(traverseWidgets)));
  }, [navigationTabs]);
}
