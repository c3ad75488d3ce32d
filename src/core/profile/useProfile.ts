import {useContext, useMemo} from 'react';

import type {ProfileAppNavigationTabName, ProfileAppWidgetName} from '@/api/schemaTypes.generated';

import {ProfileContext} from './ProfileProvider';

/** The signed-in account, its client profile and its coach in one record; defaults until they are known. */
export function useProfile() {
  const profile = useContext(ProfileContext);
  if (!profile) throw new Error('useProfile must be used within a LoginProvider');
  return profile;
}

/** Which of the app's features the coach has. */
export const useCoachFeatures = () => useProfile().coachFeatureFlags;

export function useProfileSettings() {
  const {settings, loaded} = useProfile();
  return useMemo(() => ({profileSettings: settings, loaded}), [settings, loaded]);
}

/** The tabs that the server has configured for this client, and the widgets on them. */
export function useProfileApp() {
  const {app} = useProfile();
  return useMemo(() => {
    const navigationTabs = app?.navigationTabs ?? [];
    return {
      navigationTabs,
      getNavigationTabByName: (name: ProfileAppNavigationTabName) => navigationTabs.find(tab => tab.name === name),
      hasWidget: (name: ProfileAppWidgetName) =>
        navigationTabs.some(({children}) => children?.some(widget => widget.name === name)),
    };
  }, [app]);
}
