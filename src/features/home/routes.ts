import type {YouTabKey} from './you/youTabs';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      TodayScreen: undefined;
      CommunicationScreen: undefined;
      ActivitiesScreen: undefined;
      NutritionScreen: undefined;
      /** Selects the given tab, even if the screen is already open. */
      YouScreen: {initialTabKey?: YouTabKey} | undefined;
      /** `onUpgradeRequested` runs after the request is sent, before the screen closes. */
      UpsellingScreen: {onUpgradeRequested?: () => void} | undefined;
    }
  }
}
