import {ProfileAppNavigationTabName, ProfileAppWidgetName} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {EmptyState} from '@/shared/screen';
import {useRefreshedWidget} from '@/shared/widgets';
import {ScrollView, YStack} from '@/ui';

import {getWidget} from '../widgets/registry';
import {TabWidgets} from '../widgets/TabWidgets';
import {useActivitiesScreenEmptyState} from './useActivitiesScreenEmptyState';

export function ActivitiesScreen() {
  const {t} = useMobileTranslation({keyPrefix: 'activity_tracker'});
  const {showEmptyState} = useActivitiesScreenEmptyState();
  useRefreshedWidget(getWidget(ProfileAppWidgetName.WorkoutPlan));
  return (
    <ScrollView
      f={1}
      bg="$surfaceSecondary"
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{pt: '$16', pb: '$64', gap: '$16'}}
    >
      <TabWidgets tab={ProfileAppNavigationTabName.Activities} />
      {showEmptyState && (
        <YStack pt="$64">
          <EmptyState
            illustration="ShoesIllustration"
            headline={t('no_activities_yet')}
            subtitle={t('add_or_track_activities')}
          />
        </YStack>
      )}
    </ScrollView>
  );
}
