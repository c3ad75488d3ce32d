declare global {
  namespace ReactNavigation {
    interface RootParamList {
      TodayScreen: undefined;
      CommunicationScreen: undefined;
      ActivitiesScreen: undefined;
      NutritionScreen: undefined;
      /** `onUpgradeRequested` runs once the coach has been asked, before the screen closes. */
      UpsellingScreen: {onUpgradeRequested?: () => void} | undefined;
    }
  }
}

export {};
