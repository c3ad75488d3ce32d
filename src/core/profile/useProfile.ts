import {useContext, useMemo} from 'react';

import {ProfileAppNavigationTabName, type ProfileAppWidgetName} from '@/api/schemaTypes.generated';

import {ProfileContext} from './ProfileProvider';

/** The signed-in account with its client profile and its coach. Returns defaults until they have loaded. */
export function useProfile() {
  const profile = useContext(ProfileContext);
  if (!profile) throw new Error('useProfile must be used within a LoginProvider');
  return profile;
}

export const useCoachFeatures = () => useProfile().coachFeatureFlags;

export function useProfileSettings() {
  const {settings, loaded} = useProfile();
  return useMemo(() => ({profileSettings: settings, loaded}), [settings, loaded]);
}

const TAB_NAMES: readonly string[] = Object.values(ProfileAppNavigationTabName);

/** The client's tabs and widgets, as configured on the server. */
export function useProfileApp() {
  const {app} = useProfile();
  return useMemo(() => {
    // A newer server may send tabs that this version doesn't have.
    const navigationTabs = app?.navigationTabs?.filter(({name}) => TAB_NAMES.includes(name)) ?? [];
    return {
      navigationTabs,
      getNavigationTabByName: (name: ProfileAppNavigationTabName) => navigationTabs.find(tab => tab.name === name),
      hasWidget: (name: ProfileAppWidgetName) =>
        navigationTabs.some(({children}) => children?.some(widget => widget.name === name)),
    };
  }, [app]);
}
