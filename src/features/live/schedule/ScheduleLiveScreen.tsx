/*
 * Holds the name and time the coach enters, shows them in a preview and hands them to
 * useLiveSessionForm, which saves or deletes. Whether a liveSession was passed in decides the
 * mode: without one the form creates a session, with one it changes only the name and offers
 * deletion in the header.
 */
import {useNavigation} from '@react-navigation/native';
import {max} from 'date-fns';
import {useLayoutEffect, useState} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useNow} from '@/core/react/today';
import {useMobileTranslation} from '@/i18n';
import {FormPage} from '@/shared/form';
import {useFormatDate} from '@/shared/formatting';
import {useConfirmDiscard, useHeaderButton, useParams} from '@/shared/navigation';
import {CardListItem, DatePicker, Input, Text, YStack} from '@/ui';

import {useLiveSessionForm} from './useLiveSessionForm';

const MAX_NAME_LENGTH = 40;

/** Schedules a live session, or renames or deletes the scheduled one. */
export function ScheduleLiveScreen() {
  const {coachId, coachAvatarUrl, coachInitials, liveSession} = useParams('ScheduleLiveScreen');
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const {formatDate} = useFormatDate();
  const {trackEvent} = useAnalyticsTracker();
  const [name, setName] = useState(liveSession?.name ?? '');
  // The stored time is an ISO string, while the picker and the preview work with a Date. Null
  // means that no time is chosen yet, which keeps the form from being submitted.
  const [scheduledAt, setScheduledAt] = useState(liveSession?.scheduledAt ? new Date(liveSession.scheduledAt) : null);
  const now = useNow();
  const {isSaving, isDeleting, save, remove} = useLiveSessionForm({coachId, liveSession});

  // A layout effect sets the title before the screen is painted, so no other title flashes up.
  useLayoutEffect(
    () => navigation.setOptions({title: t(liveSession ? 'live_session.schedule.edit' : 'live_session.schedule.title')}),
    [navigation, t, liveSession],
  );
  useHeaderButton(
    'left',
    liveSession && {icon: 'TrashIcon', label: t('common.delete'), disabled: isDeleting, onPress: remove},
  );
  // The time of an existing session is locked, so only its name can differ. In a new form, either
  // entry counts as a change.
  const isChanged = liveSession ? name !== liveSession.name : Boolean(name || scheduledAt);
  // The guard is lifted while saving or deleting, because the form then closes by itself and must
  // not ask about discarding.
  useConfirmDiscard(isChanged && !isSaving && !isDeleting);

  // With 10:00 selected and the form submitted at 10:05, 10:05 is sent. The adjusted time has no
  // effect on a rename, which sends only the name.
  const submit = () => {
    if (!scheduledAt) return;
    // Tracked when the coach confirms, before it is known whether saving succeeds.
    if (!liveSession) trackEvent({feature: 'LiveSession', action: 'Created', pageOrScreen: 'LiveSessionScreen'});
    // The selected time may have passed meanwhile.
    void save({name, scheduledAt: max([scheduledAt, new Date()]).toISOString()});
  };
  return (
    <FormPage
      submitLabel={t(liveSession ? 'common.save' : 'common.confirm')}
      disabled={!name || !scheduledAt}
      loading={isSaving || isDeleting}
      onSubmit={submit}
      gap="$24"
    >
      <Input
        label={t('live_session.schedule.name.label')}
        placeholder={t('live_session.schedule.name.placeholder')}
        value={name}
        onChangeText={setName}
        maxInputLength={MAX_NAME_LENGTH}
      />
      <DatePicker
        mode="datetime"
        label={t('live_session.schedule.date.label')}
        value={scheduledAt}
        onChange={setScheduledAt}
        minimumDate={now}
        isDisabled={Boolean(liveSession)}
      />
      <YStack gap="$12">
        <Text variant="headline">{t('live_session.schedule.preview_title')}</Text>
        <CardListItem
          title={name || t('live_session.schedule.name.empty_title')}
          subtitle={
            scheduledAt ? formatDate(scheduledAt, {year: 'numeric'}) : t('live_session.schedule.date.empty_title')
          }
          startComponent={
            <CardListItem.Avatar
              src={coachAvatarUrl}
              initials={coachInitials}
              badge={<CardListItem.Avatar.Badge value={t('live_session.badge_value')} colorVariant="inactive" />}
            />
          }
        />
      </YStack>
    </FormPage>
  );
}
