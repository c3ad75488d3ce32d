import {ProfileAppNavigationTabName} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {EmptyState} from '@/shared/text';
import {ScrollView, YStack} from '@/ui';

import {TabWidgets, useHasWidgets} from '../widgets/TabWidgets';

const TAB = ProfileAppNavigationTabName.Nutrition;

export function NutritionScreen() {
  const {t} = useMobileTranslation({keyPrefix: 'nutrition'});
  const hasWidgets = useHasWidgets(TAB);
  return (
    <ScrollView f={1} bg="$surfaceSecondary" showsVerticalScrollIndicator={false} contentContainerStyle={{py: '$16', gap: '$16'}}>
      <TabWidgets tab={TAB} />
      {!hasWidgets && (
        <YStack pt="$64">
          <EmptyState
            illustration="RecipesIllustration"
            headline={t('no_recipes_yet')}
            subtitle={t('your_recipes_will_appear_here_when_created_by_your_coach')}
          />
        </YStack>
      )}
    </ScrollView>
  );
}
