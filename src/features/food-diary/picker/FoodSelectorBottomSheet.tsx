/*
 * Shows the picked foods, newest first, in a sheet whose title and submit button are meant to stay
 * visible at every snap point. The parent owns the foods: taps on a row's counter go up through
 * callbacks, and a new list comes back down. Whether the sheet is open follows from the foods, the
 * focus and the keyboard, while `position` only says how far it is pulled up. Dragging, tapping
 * outside and the parent's ref all set that position. Heights are calculated and not measured, so
 * a change to the layout has to be repeated in the height functions.
 */
import {useIsFocused} from '@react-navigation/native';
import {transparentize} from 'color2k';
import {LinearGradient} from 'expo-linear-gradient';
import {type Ref, useImperativeHandle, useState} from 'react';
import {StyleSheet, useWindowDimensions, View} from 'react-native';
import Animated, {FadeInDown, FadeOut, LinearTransition} from 'react-native-reanimated';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {useFoodAmountTranslation} from '@/shared/nutrition';
import {Badge, Button, Counter, ListItem, Text, useTheme, XStack, YStack} from '@/ui';
import {FreezeWhile} from '@/ui/overlays/FreezeWhile';
import {Sheet} from '@/ui/overlays/Sheet';
import {useBottomSheetStyle} from '@/ui/overlays/useBottomSheetStyle';
import {usePresence} from '@/ui/overlays/usePresence';
import {getTextScale} from '@/ui/text/textScale';

import {type AddedFood, getAddedTotals} from '../foods/addedFoods';
import {FoodAvatar} from './lists/FoodAvatar';

/** Opening and closing is automatic. */
export interface FoodSheet {
  collapse: () => void;
  showFirstFood: () => void;
}

interface FoodSelectorBottomSheetProps {
  sheetRef: Ref<FoodSheet>;
  /** Oldest first. The sheet is hidden if there are none. */
  foods: AddedFood[];
  onAddFood: (food: AddedFood['food']) => void;
  onSubtractFood: (food: AddedFood['food']) => void;
  onSubmit: (foods: AddedFood[]) => void;
  title: string;
  submitButtonLabel: string;
  /** Set while the keyboard is open. */
  isHidden: boolean;
  isSubmitting: boolean;
}

// These scale with the system's text size.
const getRowHeight = () => 60 * getTextScale();
/**
 * Only part of the height grows with the text: 72 at a scale of 1 and 84 at a scale of 1.5.
 */
const getHeaderHeight = () => 48 + 24 * getTextScale();
const getButtonHeight = () => 24 + 24 * getTextScale();
/**
 * Used both in the height calculation and as the padding below the rows, which keeps the two in
 * step.
 */
const ROWS_PADDING = 20;
const FADE_HEIGHT = 30;

/** Snap points: only the button, the newest food, all foods. */
const COLLAPSED = 0;
/**
 * These are indexes into `snapPoints`, so their order must match the order in which that array is
 * filled.
 */
const FIRST_FOOD = 1;
const ALL_FOODS = 2;

/** Lists the picked foods and submits them. */
export function FoodSelectorBottomSheet({
  sheetRef,
  foods,
  onAddFood,
  onSubtractFood,
  onSubmit,
  title,
  submitButtonLabel,
  isHidden,
  isSubmitting,
}: FoodSelectorBottomSheetProps) {
  const window = useWindowDimensions();
  const {color} = useTheme();
  const {style, handleIndicatorStyle} = useBottomSheetStyle();
  // Keeps some space below the button on devices without a bottom inset.
  const bottom = Math.max(useSafeAreaInsets().bottom, 16);
  const isFocused = useIsFocused();
  // Also closes when another screen is in front, and opens again on return if there are still
  // foods.
  const isOpen = foods.length > 0 && isFocused && !isHidden;
  // The sheet stays rendered after `isOpen` turns false, until `onClosed` calls `unmount`.
  // Otherwise it would vanish without its closing movement.
  const {isRendered, unmount} = usePresence(isOpen);

  const [position, setPosition] = useState(FIRST_FOOD);
  const [wasOpen, setWasOpen] = useState(isOpen);
  // Every opening starts at the newest food, wherever the sheet was left. Setting state during
  // rendering makes React render again at once, so the old position is never shown. The comparison
  // with `wasOpen` is what prevents an endless loop.
  if (isOpen !== wasOpen) {
    setWasOpen(isOpen);
    setPosition(FIRST_FOOD);
  }
  // Stays above the early return, so the handle also works while nothing is rendered, as when the
  // very first food is added.
  useImperativeHandle(sheetRef, () => ({
    collapse: () => setPosition(COLLAPSED),
    showFirstFood: () => setPosition(FIRST_FOOD),
  }));

  if (!isRendered) return null;

  const maxHeight = window.height * 0.9;
  // With a text scale of 1 and a bottom inset of 16, this is 72 + 48 + 16 = 136. One food then
  // needs 136 + 20 + 60 = 216 and three need 336. In a window 800 high, the limit of 720 takes
  // effect from the tenth food on, which would need 756.
  const collapsedHeight = getHeaderHeight() + getButtonHeight() + bottom;
  const getHeight = (count: number) => collapsedHeight + ROWS_PADDING + getRowHeight() * count;
  const snapPoints = [collapsedHeight, getHeight(1)];
  // With a single food, this would equal the snap point before it.
  if (foods.length > 1) snapPoints.push(Math.min(getHeight(foods.length), maxHeight));

  // Also rendered with an empty list while the sheet closes after the last food was removed.
  // `FreezeWhile` covers that moment, so the rows aren't updated to nothing while still in view.
  return (
    <Sheet
      // With only one food left, there is no third snap point.
      position={isOpen ? Math.min(position, snapPoints.length - 1) : -1}
      onPositionChange={setPosition}
      onClosed={unmount}
      snapPoints={snapPoints}
      height={maxHeight}
      canDragToClose={false}
      dimmedFrom={ALL_FOODS}
      dimColor={transparentize(color.black.val, 0.7)}
      onPressOutside={() => setPosition(COLLAPSED)}
      style={style}
      header={
        <YStack h={getHeaderHeight()}>
          <View style={[styles.handle, handleIndicatorStyle]} />
          <XStack f={1} px="$16" ai="center" jc="space-between">
            <Text variant="title2" accessibilityRole="header">
              {title}
            </Text>
            <Badge size="large" value={foods.reduce((sum, {unitCount}) => sum + unitCount, 0)} />
          </XStack>
        </YStack>
      }
      footer={
        <YStack px="$16" pb={bottom} bg="$surfacePrimary">
          {/* Fades out the rows. The title stays visible. */}
          {position !== COLLAPSED && (
            <LinearGradient
              colors={[transparentize(color.surfacePrimary.val, 1), color.surfacePrimary.val]}
              style={styles.fade}
              pointerEvents="none"
            />
          )}
          <Button text={submitButtonLabel} loading={isSubmitting} onPress={() => onSubmit(foods)} />
        </YStack>
      }
    >
      <FreezeWhile condition={foods.length === 0}>
        <View style={styles.rows}>
          {[...foods].reverse().map((added, index) => (
            <Animated.View
              key={added.food.uniqueId}
              entering={FadeInDown}
              exiting={FadeOut}
              layout={LinearTransition.duration(200)}
            >
              <AddedFoodRow
                added={added}
                showDivider={index < foods.length - 1}
                disabled={isSubmitting}
                onAdd={onAddFood}
                onSubtract={onSubtractFood}
              />
            </Animated.View>
          ))}
        </View>
      </FreezeWhile>
    </Sheet>
  );
}

interface AddedFoodRowProps {
  added: AddedFood;
  showDivider: boolean;
  disabled: boolean;
  onAdd: (food: AddedFood['food']) => void;
  onSubtract: (food: AddedFood['food']) => void;
}

function AddedFoodRow({added, showDivider, disabled, onAdd, onSubtract}: AddedFoodRowProps) {
  // `amount` already covers all units, so it is shown next to the total energy: three units of 1.1
  // pieces with 200 kcal each appear as 3.3 pieces and 600 kcal.
  const {food, amount, amountUnit, unitCount} = added;
  const {translateFoodAmount} = useFoodAmountTranslation();
  // Only the direction of the counter's change matters, as each callback stands for one unit.
  // Going from 1 to 0 calls `onSubtract`, which removes the food from the list.
  return (
    <ListItem
      size="md"
      showDivider={showDivider}
      startComponent={<FoodAvatar image={food.image} />}
      title={food.name}
      subtitle={translateFoodAmount(amount, amountUnit, getAddedTotals(added).kcal)}
      endComponent={
        <Counter
          value={unitCount}
          disabled={disabled}
          onChange={count => (count > unitCount ? onAdd(food) : onSubtract(food))}
        />
      }
    />
  );
}

/**
 * The negative `top` places the fade above the footer, over the end of the rows. It takes no
 * touches, so the counters beneath it can still be tapped.
 */
const styles = StyleSheet.create({
  handle: {width: 32, height: 4, borderRadius: 2, alignSelf: 'center', marginVertical: 10},
  rows: {paddingBottom: ROWS_PADDING},
  fade: {position: 'absolute', left: 0, right: 0, top: -FADE_HEIGHT, height: FADE_HEIGHT},
});
