import type {ProfileAppNavigationTabName, ProfileAppWidgetName} from '@/api/schemaTypes.generated';
import {useProfileApp} from '@/core/profile/useProfile';

import {getWidget} from './registry';

/**
 * Returns a function that checks if the tab shows one of the given widgets. Assumes so until the configuration has
 * loaded.
 */
export function useTabHasWidget(tab: ProfileAppNavigationTabName) {
  const {getNavigationTabByName} = useProfileApp();
  const configured = getNavigationTabByName(tab)?.children?.map(({name}) => name);
  return (...names: ProfileAppWidgetName[]) =>
    names.some(name => (!configured || configured.includes(name)) && getWidget(name));
}
