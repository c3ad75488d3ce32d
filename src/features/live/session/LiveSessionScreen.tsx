/*
 * Loads one live session by the id in the route params and shows it to the coach or to a client.
 * The loaded session goes through useLiveSession, whose result drives the video, the notice and
 * the buttons alike. Leaving runs through one flag: the close button, or the hook with the same
 * callback, sets isLeaving, which lifts the guard against removal. The lower part holds the chat
 * while the user is joined and the session isn't over, and the action button otherwise.
 */
import {useQuery} from '@apollo/client/react';
import {useNavigation, usePreventRemove} from '@react-navigation/native';
import {type ReactNode, useEffect, useState} from 'react';
import {Keyboard, Pressable, StyleSheet} from 'react-native';
import Animated, {useAnimatedStyle} from 'react-native-reanimated';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {FetchLiveSessionDocument} from '@/api/operations/live/LiveSession.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useUser} from '@/core/login/UserContext';
import {useMobileTranslation} from '@/i18n';
import {useKeepAwake} from '@/platform/awake';
import {ErrorScreen, isNotFound, NotFoundScreen} from '@/shared/errors';
import {useCloseWhenDone} from '@/shared/form';
import {useParams} from '@/shared/navigation';
import {CenteredActivityIndicator, QueryContent, StatusBar} from '@/shared/screen';
import {Stack} from '@/ui';
import {useKeyboardAnimationFix} from '@/ui/inputs/useKeyboardAnimationFix';
import {useToastOffset} from '@/ui/overlays/useToastOffset';

import {LiveSessionScreenLiveChat} from '../chat/LiveSessionScreenLiveChat';
import {LiveSessionScreenBottomActions} from './LiveSessionScreenBottomActions';
import {LiveSessionScreenInactive} from './LiveSessionScreenInactive';
import {CloseButton, LiveSessionScreenTopActions, TOP_ACTIONS_HEIGHT} from './LiveSessionScreenTopActions';
import type {Session} from './sessionState';
import {useLiveSession} from './useLiveSession';
import {useTimeLimitWarning} from './useTimeLimitWarning';

/** For the broadcasting coach and the watching clients. */
export function LiveSessionScreen() {
  const {liveSessionId} = useParams('LiveSessionScreen');
  // The query's refetch is handed down to useLiveSession, so a newer response comes back through
  // here as a new session prop.
  const query = useQuery(FetchLiveSessionDocument, {variables: {liveSessionId}});
  // The session may be deleted while the user is waiting. Ignore the cached data then.
  if (isNotFound(query.error)) return <Unavailable />;
  return (
    <QueryContent
      query={query}
      select={({liveSession}) => liveSession}
      skeleton={<LoadingScreen />}
      whenMissing={<Unavailable />}
      module="liveSession"
    >
      {session => <LiveSession session={session} refetch={query.refetch} />}
    </QueryContent>
  );
}

/**
 * Serves both ways a session can be absent: a not-found error and a response without a session.
 * Only clients get the text written for live sessions.
 */
function Unavailable() {
  const {isCoach} = useUser();
  const {t} = useMobileTranslation({keyPrefix: 'live_session.unavailable_dialog'});
  return isCoach ? <NotFoundScreen /> : <ErrorScreen title={t('title')} body={t('description')} />;
}

/**
 * Brings its own close button because the top actions need the result of useLiveSession, which
 * exists only after loading. Going straight back works here: the guard against removal is part of
 * LiveSession, which isn't mounted yet.
 */
function LoadingScreen() {
  const navigation = useNavigation();
  const {top} = useSafeAreaInsets();
  return (
    <Stack f={1} bg="$surfaceInvert" pt={top}>
      <StatusBar style="light" />
      <Stack position="absolute" top={top + 8} left={8} zIndex={1}>
        <CloseButton onPress={navigation.goBack} />
      </Stack>
      <CenteredActivityIndicator />
    </Stack>
  );
}

interface LiveSessionProps {
  session: Session;
  refetch: Parameters<typeof useLiveSession>[0]['refetch'];
}

function LiveSession({session, refetch}: LiveSessionProps) {
  useKeepAwake('LiveSessionScreen');
  useToastOffset(TOP_ACTIONS_HEIGHT);
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  // Nothing sets this back to false, so leaving is final once requested.
  const [isLeaving, setIsLeaving] = useState(false);
  const leave = () => setIsLeaving(true);
  const live = useLiveSession({session, refetch, isLeaving, leave});
  const {isCoach, state, isSoon, isJoined, isOver, notice, Video} = live;

  // Only the screen's own buttons and notifications may close it: an accidental swipe must not end the session.
  usePreventRemove(!isLeaving && !live.broadcast.hasEnded, ({data: {action}}) => {
    // The guard has already stopped this action, and dispatching the same one again lets it
    // through. Other types, such as a swipe back, are dropped and the screen stays.
    if (action.type === 'NAVIGATE') navigation.dispatch(action);
  });
  // Tied to the flag instead of being done in leave, because the guard is still active until a
  // render has seen isLeaving as true.
  useCloseWhenDone(isLeaving);

  const isOnAir = isCoach && state === 'started' && !isOver;
  useEffect(() => navigation.setParams({isOnAir}), [navigation, isOnAir]);
  useTimeLimitWarning(isOnAir, live.startAt);

  // One visit can send several events as the session progresses: IntroFutureOpened, then
  // IntroSoonOpened once isSoon is true, then Joined when the state becomes "started".
  useEffect(() => {
    if (isCoach || state === 'ended') return;
    const action = state === 'started' ? 'Joined' : isSoon ? 'IntroSoonOpened' : 'IntroFutureOpened';
    trackEvent({feature: 'LiveSession', action, pageOrScreen: 'LiveSessionScreen'});
  }, [isCoach, state, isSoon, trackEvent]);

  // Later siblings lie above earlier ones, so the tap area must stay before the buttons and the
  // chat, or it would catch their touches. The coach's video stays mounted under a notice, a
  // client's doesn't.
  return (
    <Stack f={1} bg="$surfaceInvert">
      <StatusBar style="light" />
      {Video && (isCoach || (isJoined && !notice)) && <Video uid={live.uid} />}
      {notice && <LiveSessionScreenInactive isClient={!isCoach} notice={notice} scheduledAt={session.scheduledAt} />}
      {/* A sibling of the input, not its parent: in browsers, tapping the input would also trigger it. */}
      <Pressable accessible={false} tabIndex={-1} style={StyleSheet.absoluteFill} onPress={Keyboard.dismiss} />
      <LiveSessionScreenTopActions live={live} onLeave={leave} />
      <AboveKeyboard>
        {isJoined && !isOver ? (
          <LiveSessionScreenLiveChat liveSessionId={session.id} hideInput={isCoach} />
        ) : (
          <LiveSessionScreenBottomActions live={live} />
        )}
      </AboveKeyboard>
    </Stack>
  );
}

/** Moves up with the keyboard instead of shrinking, which would hide the messages. */
function AboveKeyboard({children}: {children: ReactNode}) {
  const {height} = useKeyboardAnimationFix();
  // The shared value is read inside the worklet, so the view follows the keyboard without a React
  // render.
  const animatedStyle = useAnimatedStyle(() => ({transform: [{translateY: height.get()}]}));
  return (
    <Animated.View style={[styles.lower, animatedStyle]} pointerEvents="box-none">
      {children}
    </Animated.View>
  );
}

/**
 * The lower part starts at 65% of the height, at 520 on a screen 800 high, and its content sits at
 * the bottom edge.
 */
const styles = StyleSheet.create({
  lower: {position: 'absolute', top: '65%', bottom: 0, left: 0, right: 0, justifyContent: 'flex-end'},
});
