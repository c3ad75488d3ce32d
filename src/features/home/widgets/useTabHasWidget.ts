import type {ProfileAppNavigationTabName, ProfileAppWidgetName} from '@/api/schemaTypes.generated';
import {useProfileApp} from '@/core/profile/useProfile';

import {getWidget} from './registry';

/** Tells whether the tab is set up with one of these widgets, and the app can draw it. While that isn't known, it may be. */
export function useTabHasWidget(tab: ProfileAppNavigationTabName) {
  const {getNavigationTabByName} = useProfileApp();
  const shown = getNavigationTabByName(tab)?.children?.map(({name}) => name);
  return (...names: ProfileAppWidgetName[]) => names.some(name => (!shown || shown.includes(name)) && getWidget(name));
}
