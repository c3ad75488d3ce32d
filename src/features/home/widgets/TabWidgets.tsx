import type {ProfileAppNavigationTabName} from '@/api/schemaTypes.generated';
import {useProfileApp} from '@/core/profile/useProfile';

import {getWidget} from './registry';
import {Widget} from './Widget';

/** The widgets that the server has configured for a tab, in its order. */
export function TabWidgets({tab}: {tab: ProfileAppNavigationTabName}) {
  const {getNavigationTabByName} = useProfileApp();
  return getNavigationTabByName(tab)?.children?.map(({name}, position) => <Widget key={position} widgetName={name} />);
}

/** Whether the tab has a widget at all that this version of the app can draw. */
export function useHasWidgets(tab: ProfileAppNavigationTabName) {
  const {getNavigationTabByName} = useProfileApp();
  return Boolean(getNavigationTabByName(tab)?.children?.some(({name}) => getWidget(name)));
}
