/*
 * Draws a tab's widgets in the order of its configuration, after a skeleton that stays until the
 * prefetch is done or has taken too long.
 */
import type {ProfileAppNavigationTabName} from '@/api/schemaTypes.generated';
import {useProfileApp} from '@/core/profile/useProfile';

import {MissingConfigAlert} from './MissingConfigAlert';
import {usePrefetchedWidgets} from './usePrefetchedWidgets';
import {Widget} from './Widget';
import {WidgetsSkeleton} from './WidgetsSkeleton';

export function TabWidgets({tab}: {tab: ProfileAppNavigationTabName}) {
  const {getNavigationTabByName} = useProfileApp();
  const widgets = getNavigationTabByName(tab)?.children;
  // An unknown tab counts as prefetched, so it gets the alert instead of an endless skeleton.
  if (!usePrefetchedWidgets(tab)) return <WidgetsSkeleton />;
  if (!widgets) return <MissingConfigAlert />;
  return widgets.map(({name}, position) => <Widget key={position} widgetName={name} />);
}
