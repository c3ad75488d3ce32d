/*
 * Shows a session that is running or due today and opens it on tap. The tap looks up the current
 * session id, but waits for it no longer than the timeout. The result is navigation to the
 * session, a dialog if there is no session any more, or a toast if the lookup fails. A spinner
 * replaces the arrow in the meantime.
 */
import {useApolloClient} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useState} from 'react';
import {ActivityIndicator} from 'react-native';

import {LiveSessionDocument} from '@/api/operations/live/LiveSessionList.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {useFormatDate} from '@/shared/formatting';
import {Banner, Dialog, Toast} from '@/ui';

import type {LiveBannerProps} from './LiveSessionWidgetLiveBanner';

export function LiveSessionWidgetLiveNowBanner({liveSession, coachInitials, avatarUrl}: LiveBannerProps) {
  const {t} = useMobileTranslation();
  const {formatDate} = useFormatDate();
  const {id, name, scheduledAt, startAt} = liveSession;
  const {isOpening, open} = useOpenSession(id);
  const formattedToday = scheduledAt ? formatDate(scheduledAt, {format: 'time'}) : '';
  return (
    <Banner
      title={name ?? ''}
      subtitle={startAt ? t('live_session.started') : t('live_session.scheduled_for_today', {formattedToday})}
      startComponent={
        <Banner.Avatar
          src={avatarUrl}
          initials={coachInitials}
          badge={
            <Banner.Avatar.Badge value={t('live_session.badge_value')} colorVariant={startAt ? 'error' : 'inactive'} />
          }
        />
      }
      endComponent={isOpening ? <ActivityIndicator size="small" /> : <Banner.Icon name="ChevronRightIcon" />}
      accessibilityRole="button"
      onPress={() => void open()}
    />
  );
}

/** On a slow network, open the cached session after this time. Its screen shows whether it is still available. */
const FETCH_TIMEOUT_MS = 1000;

/** Opens the current session, as the banner may be hours old. */
function useOpenSession(knownId: string) {
  const client = useApolloClient();
  const navigation = useNavigation();
  const {t} = useMobileTranslation();
  const {trackEvent} = useAnalyticsTracker();
  const [isOpening, setIsOpening] = useState(false);

  const findCurrentId = async () => {
    const {data} = await client.query({
      query: LiveSessionDocument,
      errorPolicy: 'none',
      // Show a network error immediately after the tap.
      context: {canRetry: false},
    });
    // Undefined if there is no session now, which leads to the dialog in `findAndOpen`.
    return data?.me?.coach?.liveSession?.id;
  };
  const findAndOpen = async () => {
    const timeout = new Promise<string>(resolve => setTimeout(resolve, FETCH_TIMEOUT_MS, knownId));
    // If the query takes 3 seconds, the timeout wins after 1 second and the id from the banner is
    // used. An error within that second rejects the race and ends in the toast; a later one has no
    // effect.
    const id = await Promise.race([findCurrentId(), timeout]);
    // The user may have opened another screen during the wait. Don't navigate or show a dialog on
    // top of it.
    if (!navigation.isFocused()) return;
    if (id) return navigation.navigate('LiveSessionScreen', {liveSessionId: id});
    Dialog.show({
      title: t('live_session.unavailable_dialog.title'),
      description: t('live_session.unavailable_dialog.description'),
      submitLabel: t('common.close'),
      onSubmit: () => undefined,
    });
  };
  const open = async () => {
    // Ignores further taps while the spinner is shown, or the session could be opened twice.
    if (isOpening) return;
    setIsOpening(true);
    trackEvent({feature: 'LiveSession', action: 'BannerPressed', pageOrScreen: 'TodayScreen'});
    try {
      await findAndOpen();
    } catch {
      Toast.show({status: 'error', title: t('common.error_occured')});
    } finally {
      // Also runs after an error or an early return, so the banner can be tapped again.
      setIsOpening(false);
    }
  };
  return {isOpening, open};
}
