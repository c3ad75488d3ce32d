import {ProfileAppNavigationTabName} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {EmptyState} from '@/shared/text';
import {ScrollView, YStack} from '@/ui';

import {TabWidgets, useHasWidgets} from '../widgets/TabWidgets';

const TAB = ProfileAppNavigationTabName.Activities;

export function ActivitiesScreen() {
  const {t} = useMobileTranslation({keyPrefix: 'activity_tracker'});
  const hasWidgets = useHasWidgets(TAB);
  return (
    <ScrollView
      f={1}
      bg="$surfaceSecondary"
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{pt: '$16', pb: '$64', gap: '$16'}}
    >
      <TabWidgets tab={TAB} />
      {!hasWidgets && (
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
