/*
 * Renders a list item with the coach's avatar, a heading of praise and the completed percentage.
 * The coach comes from the profile and the percentage from the caller. The avatar also gets
 * initials derived from the coach's name.
 */
import {useProfile} from '@/core/profile/useProfile';
import {formatPercent, useMobileTranslation} from '@/i18n';
import {getInitialsFromName, ListItem} from '@/ui';

export function CoachPraise({completionPct}: {completionPct: number}) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts.ratings'});
  const {coachAvatarPath, coachName} = useProfile();
  return (
    <ListItem
      px={0}
      showDivider={false}
      startComponent={<ListItem.Avatar size="lg" src={coachAvatarPath} initials={getInitialsFromName(coachName)} />}
      title={
        <ListItem.Title variant="title2" accessibilityRole="header">
          {t('good_job')}
        </ListItem.Title>
      }
      subtitle={`${formatPercent(completionPct)} ${t('exercise_complete_count')}`}
    />
  );
}
