/*
 * Announces a session on a later day until the user closes the banner. Closing stores the
 * session's id, and the banner renders nothing while the stored id equals the current one. Only
 * one id is kept, so a session with another id is shown again.
 */
import {z} from 'zod';

import {useStoredRecord} from '@/core/storage/storedRecord';
import {userRecord} from '@/core/storage/userRecord';
import {useMobileTranslation} from '@/i18n';
import {useFormatDate} from '@/shared/formatting';
import {Banner} from '@/ui';

import type {ScheduledSession} from '../screens';

/** Id of the session whose banner was dismissed last. */
const hiddenBannerId = userRecord('hiddenLiveSessionBannerId', z.string(), '', {expiresAfter: {days: 365}});

export interface LiveBannerProps {
  liveSession: ScheduledSession;
  coachInitials: string;
  avatarUrl?: string;
}

export function LiveSessionWidgetLiveBanner({liveSession, coachInitials, avatarUrl}: LiveBannerProps) {
  const {t} = useMobileTranslation();
  const {formatDate} = useFormatDate();
  const [hiddenId, hide] = useStoredRecord(hiddenBannerId());
  if (hiddenId === liveSession.id) return null;
  // The date can't be null here: `LiveSessionWidget` renders this banner only after checking
  // `scheduledAt`.
  const formattedDate = formatDate(liveSession.scheduledAt!, {month: 'short', year: 'numeric'});
  return (
    <Banner
      title={liveSession.name ?? ''}
      subtitle={t('live_session.scheduled_later', {formattedDate})}
      startComponent={
        <Banner.Avatar
          src={avatarUrl}
          initials={coachInitials}
          badge={<Banner.Avatar.Badge value={t('live_session.badge_value')} colorVariant="inactive" />}
        />
      }
      endComponent={
        <Banner.IconButton icon="CloseIcon" aria-label={t('common.close')} onPress={() => hide(liveSession.id)} />
      }
    />
  );
}
