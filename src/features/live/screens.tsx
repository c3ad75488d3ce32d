import type {LiveSessionQuery} from '@/api/operations/live/LiveSessionList.generated';
import {useUser} from '@/core/login/UserContext';
import {useMobileTranslation} from '@/i18n';
import {type AppStack, lazyScreen} from '@/shared/navigation';

type Coach = NonNullable<NonNullable<LiveSessionQuery['me']>['coach']>;
export type ScheduledSession = NonNullable<Coach['liveSession']>;

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      LiveSessionScreen: {
        liveSessionId: string;
        /** The screen says so itself while its coach is on air: nothing from outside may cover it then. */
        isOnAir?: boolean;
      };
      ScheduleLiveScreen: {
        coachId: string;
        coachAvatarUrl?: string;
        coachInitials: string;
        /** The one to change; without it a new one is planned. */
        liveSession?: ScheduledSession;
      };
    }
  }
}

export const getLiveSessionListScreen = lazyScreen(
  async () => (await import('./schedule/LiveSessionListScreen')).LiveSessionListScreen,
);
const getLiveSessionScreen = lazyScreen(async () => (await import('./session/LiveSessionScreen')).LiveSessionScreen);
const getScheduleLiveScreen = lazyScreen(
  async () => (await import('./schedule/ScheduleLiveScreen')).ScheduleLiveScreen,
);

export function useLiveSessionScreens({Stack}: {Stack: AppStack}) {
  const {isCoach} = useUser();
  const {t} = useMobileTranslation({keyPrefix: 'live_session.schedule'});
  return (
    <>
      <Stack.Screen
        name="LiveSessionScreen"
        getComponent={getLiveSessionScreen}
        // A notification of the next session opens above the one that has ended.
        getId={({params}) => params.liveSessionId}
        options={{headerShown: false, presentation: 'card'}}
      />
      {isCoach && (
        <Stack.Screen
          name="ScheduleLiveScreen"
          getComponent={getScheduleLiveScreen}
          options={{title: t('navigation_title'), headerVariant: 'secondary', presentation: 'modal'}}
        />
      )}
    </>
  );
}
