/*
 * Shows the coach's stories and, below them, the one session that is scheduled or running. The
 * session query feeds getCoach, and its result decides between a session card, an invitation to
 * schedule and a loading or error state. From there the coach goes either to the form, which
 * receives the coach's details as parameters, or to the session itself, which receives only the
 * id.
 */
import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {LiveSessionDocument} from '@/api/operations/live/LiveSessionList.generated';
import {CoachStories} from '@/features/stories';
import {useMobileTranslation} from '@/i18n';
import {RetryAlert} from '@/shared/errors';
import {useFormatDate} from '@/shared/formatting';
import {useRefreshOnReturn} from '@/shared/navigation';
import {EmptyState, TabPage} from '@/shared/screen';
import {hasLoadFailed} from '@/shared/widgets';
import {Button, PromoCard, Skeleton, Text, YStack} from '@/ui';

import stage from '../../../../assets/images/liveSessions/stage.jpg';
import {getCoach} from '../getCoach';
import type {ScheduledSession} from '../screens';

/**
 * Shared by the card and its placeholder, so the layout doesn't jump when the session arrives.
 */
const CARD_HEIGHT = 240;

/** The coach's Live tab, with the stories and the scheduled or running session. */
export function LiveSessionListScreen() {
  const {top} = useSafeAreaInsets();
  return (
    <TabPage
      bg="$surfacePrimary"
      contentContainerStyle={{flexGrow: 1, paddingTop: top + 16, paddingBottom: 32, gap: 32}}
    >
      <CoachStories />
      <LiveSection />
    </TabPage>
  );
}

/**
 * Below the title there is one of four things: the session card, the empty state, a retry or the
 * placeholder. The last two appear only without a coach, so data that is already loaded stays
 * visible if a later refresh fails.
 */
function LiveSection() {
  const {t} = useMobileTranslation({keyPrefix: 'live_session.schedule'});
  const navigation = useNavigation();
  const query = useQuery(LiveSessionDocument);
  const {data, refetch} = query;
  useRefreshOnReturn(refetch);

  const coach = getCoach(data);
  // Opens an empty form when called without a session. The schedule button therefore wraps it in a
  // function of its own, or the press event would be passed as the session. Does nothing until the
  // coach is loaded, since the form needs the coach's id.
  const openForm = (liveSession?: ScheduledSession) =>
    coach &&
    navigation.navigate('ScheduleLiveScreen', {
      coachId: coach.id,
      coachAvatarUrl: coach.avatarUrl,
      coachInitials: coach.initials,
      liveSession,
    });
  return (
    <YStack f={1} gap="$12" mx="$16">
      <Text variant="title2" accessibilityRole="header">
        {t('title')}
      </Text>
      {coach?.liveSession && <UpcomingSession session={coach.liveSession} onEdit={openForm} />}
      {coach && !coach.liveSession && (
        <YStack f={1} gap="$24" pt="$16">
          <EmptyState
            illustration="PaperPlaneIllustration"
            headline={t('empty.title')}
            subtitle={t('empty.description')}
          />
          <Button text={t('schedule')} onPress={() => openForm()} />
        </YStack>
      )}
      {!coach &&
        (hasLoadFailed(query, coach) ? (
          <RetryAlert onRetry={refetch} />
        ) : (
          <Skeleton height={CARD_HEIGHT} borderRadius="$16" />
        ))}
    </YStack>
  );
}

interface UpcomingSessionProps {
  session: ScheduledSession;
  onEdit: (session: ScheduledSession) => void;
}

/**
 * startAt decides what the card does. Before the start, the card opens the form and only the
 * button opens the session. Once it runs, both open the session.
 */
function UpcomingSession({session, onEdit}: UpcomingSessionProps) {
  const {id, name, scheduledAt, startAt} = session;
  const {t} = useMobileTranslation({keyPrefix: 'live_session'});
  const navigation = useNavigation();
  const {formatDate} = useFormatDate();
  const open = () => navigation.navigate('LiveSessionScreen', {liveSessionId: id});
  return (
    <>
      {!startAt && <Text variant="headline">{t('schedule.upcoming')}</Text>}
      <PromoCard
        title={name ?? ''}
        subtitle={scheduledAt ? formatDate(scheduledAt, {format: 'date', year: 'numeric'}) : ''}
        imageSrc={stage}
        height={CARD_HEIGHT}
        gradient={<PromoCard.Gradient />}
        // A running session can't be edited.
        onPress={startAt ? open : () => onEdit(session)}
        button={
          <PromoCard.Button
            size="md"
            colorVariant={startAt ? 'positive' : 'secondary'}
            text={t(startAt ? 'resume_dialog.submit' : 'start')}
            onPress={open}
          />
        }
      />
    </>
  );
}
