declare global {
  namespace ReactNavigation {
    interface RootParamList {
      TodayScreen: undefined;
      CommunicationScreen: undefined;
      ActivitiesScreen: undefined;
      NutritionScreen: undefined;
    }
  }
}

export {};
