import {type AppRoutes, type AppStack, lazyScreen} from '@/shared/navigation';

interface CheckInParams {
  /** Shows a submitted check-in. Without an id, a new one starts. */
  coachFormResponseId?: string | null;
  /** Screen to open on "Close" after editing. Default: the tabs. */
  from?: keyof AppRoutes;
  /** Called once when the client leaves a new check-in after submitting it. Replaces the default navigation. */
  onComplete?: () => void;
  /** The first check-in can't be edited or deleted, because later ones are compared with it. */
  isFirstCheckIn?: boolean;
}

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      CheckInScreen: CheckInParams | undefined;
    }
  }
}

const getCheckInScreen = lazyScreen(async () => (await import('./CheckInScreen')).CheckInScreen);

export const useCheckInsScreens = ({Stack}: {Stack: AppStack}) => (
  <Stack.Screen
    name="CheckInScreen"
    getComponent={getCheckInScreen}
    getId={({params}) => params?.coachFormResponseId ?? 'new'}
    options={{title: '', headerVariant: 'secondary', presentation: 'modal'}}
  />
);
