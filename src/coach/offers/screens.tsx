/*
 * Registers the wizard as a modal route and loads its code through a dynamic import, separately
 * from this module.
 */
import type {Lead} from '@/shared/leads';
import {type AppStack, lazyScreen} from '@/shared/navigation';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      /** As loaded by `LeadScreen`. */
      LeadCreateOfferScreen: {lead: Lead};
    }
  }
}

const getLeadCreateOfferScreen = lazyScreen(
  async () => (await import('./LeadCreateOfferScreen')).LeadCreateOfferScreen,
);

/**
 * The lead's id identifies the route, so wizards for different leads are separate screens that
 * don't share state.
 */
export const useLeadOfferScreens = ({Stack}: {Stack: AppStack}) => (
  <Stack.Screen
    name="LeadCreateOfferScreen"
    getComponent={getLeadCreateOfferScreen}
    getId={({params}) => params.lead.id}
    options={{title: '', headerVariant: 'secondary', presentation: 'modal', headerShadowVisible: false}}
  />
);
