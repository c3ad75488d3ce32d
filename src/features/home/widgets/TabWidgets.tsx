import type {ProfileAppNavigationTabName} from '@/api/schemaTypes.generated';
import {useProfileApp} from '@/core/profile/useProfile';

import {FailedSetup} from './FailedSetup';
import {usePrefetchedWidgets} from './usePrefetchedWidgets';
import {Widget} from './Widget';
import {WidgetsSkeleton} from './WidgetsSkeleton';

/** The widgets that the server has configured for a tab, in its order. */
export function TabWidgets({tab}: {tab: ProfileAppNavigationTabName}) {
  const {getNavigationTabByName} = useProfileApp();
  const widgets = getNavigationTabByName(tab)?.children;
  if (!usePrefetchedWidgets(tab)) return <WidgetsSkeleton />;
  if (!widgets) return <FailedSetup />;
  return widgets.map(({name}, position) => <Widget key={position} widgetName={name} />);
}
