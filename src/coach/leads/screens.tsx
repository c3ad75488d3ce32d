/*
 * Registers the screens for viewing and editing a lead and declares their parameters. The code of
 * each screen is imported on demand through lazyScreen, and the exported getters let other modules
 * use or preload a screen without importing it directly.
 */
import {useMobileTranslation} from '@/i18n';
import type {Lead} from '@/shared/leads';
import {type AppStack, lazyScreen} from '@/shared/navigation';
import {useTheme} from '@/ui';

/**
 * Merges into React Navigation's global type, so navigate calls throughout the app are checked
 * against these parameters.
 */
declare global {
  namespace ReactNavigation {
    interface RootParamList {
      LeadScreen: {leadId: string};
      /** As loaded by `LeadScreen`. */
      EditLeadScreen: {lead: Lead};
    }
  }
}

/**
 * The imports must stay inside the callbacks, because a static import would load the screens
 * together with this module.
 */
export const getLeadListScreen = lazyScreen(async () => (await import('./list/LeadListScreen')).LeadListScreen);
export const getLeadScreen = lazyScreen(async () => (await import('./lead/LeadScreen')).LeadScreen);
const getEditLeadScreen = lazyScreen(async () => (await import('./edit/EditLeadScreen')).EditLeadScreen);

/** Each lead gets its own screens, so opening another one keeps unsaved input. */
export function useLeadScreens({Stack}: {Stack: AppStack}) {
  const {t} = useMobileTranslation({keyPrefix: 'leads'});
  const {surfaceSecondary} = useTheme().color;
  // The two screens carry the lead's ID in different places: LeadScreen gets the bare ID,
  // EditLeadScreen the whole lead.
  return (
    <>
      <Stack.Screen
        name="LeadScreen"
        getComponent={getLeadScreen}
        getId={({params}) => params.leadId}
        options={{
          title: '',
          headerVariant: 'secondary',
          presentation: 'card',
          headerShadowVisible: false,
          headerStyle: {backgroundColor: surfaceSecondary.val},
        }}
      />
      <Stack.Screen
        name="EditLeadScreen"
        getComponent={getEditLeadScreen}
        getId={({params}) => params.lead.id}
        options={{title: t('edit_lead'), headerVariant: 'primary', presentation: 'modal'}}
      />
    </>
  );
}
