import {type AppRoutes, type AppStack, lazyScreen} from '@/shared/navigation';

interface CheckInParams {
  /** A sent check-in, to look at. Without one a new check-in begins. */
  coachFormResponseId?: string | null;
  /** Where "Close" leads once the sent check-in has been changed; to the tabs without one. */
  from?: keyof AppRoutes;
  /** Called once, when the client leaves a new check-in that was sent: in place of every way that "Close" would lead. */
  onComplete?: () => void;
  /** The first check-in stays as it is: every later one is measured against it. */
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

/** The client's word to the coach: a new one, or one that was sent. */
export const useCheckInsScreens = ({Stack}: {Stack: AppStack}) => (
  <Stack.Screen
    name="CheckInScreen"
    getComponent={getCheckInScreen}
    getId={({params}) => params?.coachFormResponseId ?? 'new'}
    options={{title: '', headerVariant: 'secondary', presentation: 'modal'}}
  />
);
