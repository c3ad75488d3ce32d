import type {ProfileAppNavigationTabName} from '@/api/schemaTypes.generated';
import {useProfileApp} from '@/core/profile/useProfile';

import {usePrefetchedWidgets} from './usePrefetchedWidgets';
import {Widget} from './Widget';

/** The widgets that the server has configured for a tab, in its order. */
export function TabWidgets({tab}: {tab: ProfileAppNavigationTabName}) {
  const {getNavigationTabByName} = useProfileApp();
  if (!usePrefetchedWidgets()) return null;
  return getNavigationTabByName(tab)?.children?.map(({name}, position) => <Widget key={position} widgetName={name} />);
}
