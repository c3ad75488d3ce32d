/*
 * Shows the selected number of servings in a pill that opens a dialog for choosing another. It
 * keeps no number of its own: the choice goes up through `onServingsChange` and comes back as
 * `selectedServings`.
 */
import Svg, {Path} from 'react-native-svg';

import {formatLocaleNumber, useMobileTranslation} from '@/i18n';
import {Text, XStack} from '@/ui';
import {useColors} from '@/ui/theme/VexiaThemeProvider';

import {ServingsDialog} from '../../shopping-list/ServingsDialog';

interface MealDetailsScreenIngredientsTableServingsProps {
  selectedServings: number;
  /**
   * The pill doesn't change by itself after this call. If the parent fails to load the new amounts
   * and keeps the old number, the old number stays visible.
   */
  onServingsChange: (servings: number) => void;
}

export function MealDetailsScreenIngredientsTableServings({
  selectedServings,
  onServingsChange,
}: MealDetailsScreenIngredientsTableServingsProps) {
  const {t} = useMobileTranslation({keyPrefix: 'dynamic_meal_plans.detailed_recipe'});
  // Colours the small arrow, a triangle whose top edge is 11 wide and whose tip is at 5.5, 5.
  const {textSecondary} = useColors();
  return (
    <XStack
      f={1}
      ai="center"
      jc="space-between"
      padding="$8"
      pl="$16"
      bg="$surfaceTertiary"
      borderTopLeftRadius="$4"
      borderBottomLeftRadius="$4"
      borderTopRightRadius={24}
      borderBottomRightRadius={24}
    >
      <Text variant="subtitle1Bold">{t('servings')}</Text>
      <ServingsDialog
        triggerLabel={`${t('servings')}: ${formatLocaleNumber(selectedServings)}`}
        preselectedServings={selectedServings}
        onChange={onServingsChange}
      >
        <XStack w={93} h={38} br={24} bg="$white" ai="center" jc="center" gap="$8">
          <Text variant="subtitle2Bold">{formatLocaleNumber(selectedServings)}</Text>
          <Svg width={11} height={5} viewBox="0 0 11 5">
            <Path d="M0 0h11l-5.5 5z" fill={textSecondary} />
          </Svg>
        </XStack>
      </ServingsDialog>
    </XStack>
  );
}
