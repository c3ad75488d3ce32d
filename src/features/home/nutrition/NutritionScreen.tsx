import {ProfileAppNavigationTabName, ProfileAppWidgetName} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {EmptyState, TabPage} from '@/shared/screen';
import {useRefreshedWidget} from '@/shared/widgets';
import {YStack} from '@/ui';

import {getWidget} from '../widgets/registry';
import {TabWidgets} from '../widgets/TabWidgets';
import {useNutritionScreenEmptyState} from './useNutritionScreenEmptyState';

export function NutritionScreen() {
  const {t} = useMobileTranslation({keyPrefix: 'nutrition'});
  const {showEmptyState} = useNutritionScreenEmptyState();
  useRefreshedWidget(getWidget(ProfileAppWidgetName.MealPlan));
  return (
    <TabPage bg="$surfaceSecondary" contentContainerStyle={{py: '$16', gap: '$16'}}>
      <TabWidgets tab={ProfileAppNavigationTabName.Nutrition} />
      {showEmptyState && (
        <YStack pt="$64">
          <EmptyState
            illustration="RecipesIllustration"
            headline={t('no_recipes_yet')}
            subtitle={t('your_recipes_will_appear_here_when_created_by_your_coach')}
          />
        </YStack>
      )}
    </TabPage>
  );
}
