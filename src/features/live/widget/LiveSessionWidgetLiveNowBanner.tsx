import {useApolloClient} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useRef} from 'react';

import {LiveSessionDocument} from '@/api/operations/live/LiveSessionList.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {useFormatDate} from '@/shared/formatting';
import {Banner, Dialog, Toast} from '@/ui';

import type {LiveBannerProps} from './LiveSessionWidgetLiveBanner';

/** Leads into the session of today. */
export function LiveSessionWidgetLiveNowBanner({liveSession, coachInitials, avatarUrl}: LiveBannerProps) {
  const {t} = useMobileTranslation();
  const {formatDate} = useFormatDate();
  const open = useOpenSession();
  const {name, scheduledAt, startAt} = liveSession;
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
      endComponent={<Banner.Icon name="ChevronRightIcon" />}
      onPress={() => void open()}
    />
  );
}

/** Opens the session that there is by now: the banner may be hours old. */
function useOpenSession() {
  const client = useApolloClient();
  const navigation = useNavigation();
  const {t} = useMobileTranslation();
  const {trackEvent} = useAnalyticsTracker();
  const isAsking = useRef(false);

  const ask = async () => {
    const {data} = await client.query({
      query: LiveSessionDocument,
      errorPolicy: 'none',
      // Whoever has pressed hears at once that there is no network.
      context: {isRepeatable: false},
    });
    if (!navigation.isFocused()) return;
    const id = data?.me?.coach?.liveSession?.id;
    if (id) return navigation.navigate('LiveSessionScreen', {liveSessionId: id});
    Dialog.show({
      title: t('live_session.unavailable_dialog.title'),
      description: t('live_session.unavailable_dialog.description'),
      submitLabel: t('common.close'),
      onSubmit: () => undefined,
    });
  };
  return async () => {
    if (isAsking.current) return;
    isAsking.current = true;
    trackEvent({feature: 'LiveSession', action: 'BannerPressed', pageOrScreen: 'TodayScreen'});
    try {
      await ask();
    } catch {
      Toast.show({status: 'error', title: t('common.error_occured')});
    } finally {
      isAsking.current = false;
    }
  };
}
