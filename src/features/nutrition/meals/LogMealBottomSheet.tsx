/*
 * Shows a sheet with four meal types and passes on the one that is pressed. A press closes the
 * sheet, then calls the caller's handler or, without one, tracks the event and opens the food
 * picker for today.
 */
import {useNavigation} from '@react-navigation/native';
import type {Ref} from 'react';

import {FoodDiaryMealType} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {getStartOfDateInUTC, useMobileTranslation} from '@/i18n';
import {ActionSheet, UncontrolledActionSheet, type UncontrolledActionSheetHandle} from '@/shared/action-sheet';
import {Circle, Icon, Stack} from '@/ui';
import {useCombinedRefs} from '@/ui/inputs/useCombinedRefs';
import {useScreenBottomPadding} from '@/ui/inputs/useScreenBottomPadding';

/**
 * The order here is the order in the sheet. `as const` keeps the icon names as literals instead of
 * widening them to `string`.
 */
const mealTypes = [
  {mealType: FoodDiaryMealType.Breakfast, icon: 'BreakfastIcon'},
  {mealType: FoodDiaryMealType.Lunch, icon: 'LunchIcon'},
  {mealType: FoodDiaryMealType.Dinner, icon: 'DinnerIcon'},
  {mealType: FoodDiaryMealType.Snack, icon: 'SnacksIcon'},
] as const;

interface LogMealBottomSheetProps {
  ref?: Ref<UncontrolledActionSheetHandle>;
  /** Replaces opening today's food picker. The sheet closes first. */
  onMealItemPress?: (mealType: FoodDiaryMealType) => void;
  /** For analytics. */
  pageOrScreen: string;
  onClose?: () => void;
}

/** Lets the user choose breakfast, lunch, dinner or snack. `expand()` opens it. */
export function LogMealBottomSheet({ref, onMealItemPress, pageOrScreen, onClose}: LogMealBottomSheetProps) {
  const navigation = useNavigation();
  const {t} = useMobileTranslation({keyPrefix: 'meal_type'});
  const {trackEvent} = useAnalyticsTracker();
  const padding = useScreenBottomPadding();
  // One ref serves both sides: the caller opens the sheet through it, and the items below close
  // it.
  const sheet = useCombinedRefs(ref);

  // Tracking is part of this default, so a caller that passes `onMealItemPress` has to track the
  // start of logging itself.
  const openFoodPicker = (mealType: FoodDiaryMealType) => {
    trackEvent({feature: 'FoodDiary', action: 'LoggingStarted', pageOrScreen, mealType});
    // The date is taken at the press, not at render, so a sheet that stays mounted past midnight
    // logs to the new day.
    navigation.navigate('LogFoodScreen', {mealType, logDate: getStartOfDateInUTC(new Date())});
  };

  return (
    <UncontrolledActionSheet ref={sheet} onClose={onClose}>
      <Stack {...padding}>
        {mealTypes.map(({mealType, icon}) => (
          <ActionSheet.Item
            key={mealType}
            icon={
              <Circle size={42} bg="$surfaceTertiary">
                <Icon name={icon} />
              </Circle>
            }
            label={t(mealType)}
            onPress={() => {
              // A second tap can arrive before the sheet starts to close.
              if (!navigation.isFocused()) return;
              sheet.current?.close();
              (onMealItemPress ?? openFoodPicker)(mealType);
            }}
          />
        ))}
      </Stack>
    </UncontrolledActionSheet>
  );
}
