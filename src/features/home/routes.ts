import type {YouTabKey} from './you/youTabs';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      TodayScreen: undefined;
      CommunicationScreen: undefined;
      ActivitiesScreen: undefined;
      NutritionScreen: undefined;
      /** With a key it opens on that page, also when it is open already. */
      YouScreen: {initialTabKey?: YouTabKey} | undefined;
      /** `onUpgradeRequested` runs once the coach has been asked, before the screen closes. */
      UpsellingScreen: {onUpgradeRequested?: () => void} | undefined;
    }
  }
}
