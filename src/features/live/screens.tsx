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
        /** Set by the screen while the coach is live. Links and notifications must not open other screens then. */
        isOnAir?: boolean;
      };
      ScheduleLiveScreen: {
        coachId: string;
        coachAvatarUrl?: string;
        coachInitials: string;
        /** Undefined for a new session. */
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
        // The notification of the next session opens a new screen above the ended one.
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
