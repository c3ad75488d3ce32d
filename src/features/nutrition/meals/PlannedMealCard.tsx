/*
 * Draws the card of a meal: a round image that overlaps the top edge, the name, ingredients, time
 * and calories, and a basket button for meals of a plan. An outer component subscribes to the
 * shopping list and reduces it to a boolean for the memoised inner one, which does the expensive
 * drawing. The layout rests on a few size constants from which the absolute positions are
 * computed, so change those rather than single offsets.
 */
import {transparentize} from 'color2k';
import {type ComponentProps, memo, type ReactNode} from 'react';
import {Pressable, StyleSheet, View} from 'react-native';

import type {PlannedMealFragment} from '@/api/operations/nutrition/MealCard.generated';
import {formatLocaleNumber, useMobileTranslation} from '@/i18n';
import {calculateEnergy} from '@/shared/nutrition';
import {rem} from '@/shared/screen';
import {Circle, Image, Text} from '@/ui';
import {vuiColorTokens as colors} from '@/ui/theme/tokens';

import {AddToBasketIcon, ClockIcon, EnergyIcon, InBasketIcon, RichNutrientIcon} from '../images/mealIcons';
import {RecipeImagePlaceholder} from '../images/RecipeImagePlaceholder';
import {ShoppingListButton} from '../shopping-list/ShoppingListButton';
import {useMealServings} from '../shopping-list/useMealServings';
import {RatingFace} from './mealRatings';

/**
 * The card passes all four arguments. A handler may take fewer, as one that knows its plan already
 * does.
 */
export type OpenMeal = (
  mealId: string,
  mealGroupId: string,
  mealPlanId?: string | null,
  existsOnActiveMealPlan?: boolean | null,
) => void;

interface PlannedMealCardProps {
  meal: PlannedMealFragment;
  mealGroupId: string;
  /** Not set for favourites from the recipe book, which can't be added to the shopping list. */
  mealPlanId?: string | null;
  /** Must be stable, or every card of a long list re-renders. */
  onPress: OpenMeal;
  /**
   * True by default. False hides the calories, also for a meal with known nutrients.
   */
  showCalories?: boolean;
  /** Passed to `onPress`. */
  existsOnActiveMealPlan?: boolean | null;
}

/**
 * `memo` on this component alone wouldn't do: the hook re-renders it from inside. The inner
 * component then compares props, and going from 1 serving to 2 leaves the boolean true, so nothing
 * is drawn again.
 */
export const PlannedMealCard = memo(function PlannedMealCard(props: PlannedMealCardProps) {
  // The shopping list changes with every checked item. Re-render the card only when its meal is added or removed.
  return <PlannedMealCardNoMemo {...props} isMealInShoppingList={useMealServings(props.meal) > 0} />;
});

const IMAGE_SIZE = rem(110);
const BORDER_WIDTH = 6;
/**
 * The border lies inside the width in React Native, so it is added on both sides to leave the
 * image its full size: 12 more than the image.
 */
const CIRCLE_SIZE = IMAGE_SIZE + 2 * BORDER_WIDTH;
const FACE_SIZE = 50;
/** How far the card extends up behind the image. */
const HEIGHT_BEHIND_IMAGE = 115;
/** How far the rating face extends below the image. */
const FACE_OVERHANG = 12;
const BASKET_SIZE = 48;

// Fast scrolling renders about ten cards a second. Plain views with static styles take half as long as stacks, which look up
// their tokens every time. None of these colours depends on the coach's brand.
const PlannedMealCardNoMemo = memo(function PlannedMealCardNoMemo({
  meal,
  mealGroupId,
  mealPlanId,
  onPress,
  showCalories = true,
  existsOnActiveMealPlan = true,
  isMealInShoppingList,
}: PlannedMealCardProps & {isMealInShoppingList: boolean}) {
  const {t} = useMobileTranslation({keyPrefix: 'units'});
  // A missing time counts as 0: 10 minutes of preparation without a cooking time give 10. A sum of
  // 0 hides the value.
  const minutes = (meal.prepTime ?? 0) + (meal.cookingTime ?? 0);
  // 0 stands for "don't show", whether calories are hidden, nutrients are missing or the energy
  // rounds down to nothing.
  const kcal = showCalories && meal.nutrients ? Math.round(calculateEnergy(meal.nutrients)) : 0;
  // Only the first nutrient is shown; an empty list gives undefined and no label.
  const richNutrient = meal.richNutrients?.[0];
  // The capital letter is needed: JSX would take a lowercase name for a built-in element.
  const BasketIcon = isMealInShoppingList ? InBasketIcon : AddToBasketIcon;

  // The basket is a sibling of the `Pressable`, not a child, so that a press on it doesn't open
  // the meal too, and it comes later to lie on top. In the stats row, the empty `View` takes the
  // place of a missing time; without it, `space-between` would move the calories to the left.
  return (
    <View>
      <Pressable
        accessibilityRole="button"
        onPress={() => onPress(meal.id, mealGroupId, mealPlanId, existsOnActiveMealPlan)}
      >
        <View style={styles.card}>
          {richNutrient && (
            <View style={styles.richNutrient}>
              <View style={styles.mark}>
                <RichNutrientIcon size={16} color={colors.textSuccess} />
              </View>
              <Text variant="subtitle2Bold" style={styles.richNutrientText}>
                {richNutrient}
              </Text>
            </View>
          )}
          <Text variant="title2" style={styles.name}>
            {meal.name}
          </Text>
          <Text numberOfLines={1} style={styles.ingredients}>
            {meal.ingredients?.map(({name}) => name).join(', ')}
          </Text>
          <View style={styles.stats}>
            {minutes > 0 ? <StatsValue icon={clock} value={`${minutes} ${t('min')}`} /> : <View />}
            {kcal > 0 && <StatsValue icon={energy} value={`${formatLocaleNumber(kcal)} ${t('kcal')}`} />}
          </View>
        </View>
        <View style={styles.circle}>
          <Image
            source={meal.image?.thumbnailPath || RecipeImagePlaceholder}
            // Reused rows must not show the previous meal's image.
            recyclingKey={meal.id}
            contentFit="cover"
            style={styles.picture}
          />
        </View>
        {meal.rating && (
          <View style={styles.face}>
            <RatingFace rating={meal.rating.rating} size={FACE_SIZE} />
          </View>
        )}
      </Pressable>
      {mealPlanId && (
        <View style={styles.basket}>
          <ShoppingListButton meal={meal} mealGroupId={mealGroupId} mealPlanId={mealPlanId}>
            <View style={styles.basketCircle}>
              <BasketIcon size={29} color={isMealInShoppingList ? colors.iconSquareBlue : colors.iconSquareGrey} />
            </View>
          </ShoppingListButton>
        </View>
      )}
    </View>
  );
});

/**
 * Created once and shared by the cards. React can skip an element that is identical to the one of
 * the previous render.
 */
const clock = <ClockIcon size={18} color={colors.textSecondary} />;
const energy = <EnergyIcon size={18} color={colors.textSecondary} />;

const StatsValue = ({icon, value}: {icon: ReactNode; value: string}) => (
  <View style={styles.stat}>
    {icon}
    <Text variant="subtitle2Bold" style={styles.statValue}>
      {value}
    </Text>
  </View>
);

/**
 * `transparentize` lowers the opacity by 0.8, so an opaque colour would end up at 0.2.
 */
const circleShadow = `0px 2px 2px ${transparentize(colors.surfaceOverlay, 0.8)}`;

/**
 * The props are spread last, so a caller can replace the shadow.
 */
export const CircleWithShadow = (props: ComponentProps<typeof Circle>) => (
  <Circle boxShadow={circleShadow} {...props} />
);

/**
 * The card's top margin and padding add up to the circle's height plus `FACE_OVERHANG`, so the
 * text starts below the image and the face. If `rem(110)` gives 110, the circle is 122 high, the
 * margin 7 and the padding 127: the text starts at 134, plus the border. The face begins at the
 * centre and moves right by half the circle minus its own width, which aligns its right edge with
 * the circle's. The basket sits 8 below the card's top edge, since its offset repeats the card's
 * margin.
 */
const styles = StyleSheet.create({
  card: {
    marginTop: CIRCLE_SIZE - HEIGHT_BEHIND_IMAGE,
    paddingTop: HEIGHT_BEHIND_IMAGE + FACE_OVERHANG,
    backgroundColor: colors.white,
    borderRadius: 8,
    borderWidth: 1,
    borderColor: colors.borderPrimary,
    overflow: 'hidden',
  },
  richNutrient: {
    position: 'absolute',
    top: 16,
    left: 16,
    width: '26%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
  },
  mark: {flexShrink: 0},
  richNutrientText: {flexShrink: 1, color: colors.textSuccess},
  name: {marginHorizontal: 16},
  ingredients: {margin: 16, marginTop: 4, color: colors.textSecondary},
  stats: {
    minHeight: 40,
    paddingHorizontal: 16,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    backgroundColor: colors.surfaceSecondary,
    borderTopWidth: 1,
    borderColor: colors.borderPrimary,
  },
  stat: {flexDirection: 'row', alignItems: 'center', gap: 4},
  statValue: {color: colors.textSecondary},
  circle: {
    position: 'absolute',
    top: 0,
    alignSelf: 'center',
    width: CIRCLE_SIZE,
    height: CIRCLE_SIZE,
    borderRadius: CIRCLE_SIZE / 2,
    borderWidth: BORDER_WIDTH,
    borderColor: colors.surfaceTertiary,
    backgroundColor: colors.white,
    boxShadow: circleShadow,
  },
  // The grey background is visible until the image has loaded.
  picture: {
    width: IMAGE_SIZE,
    height: IMAGE_SIZE,
    borderRadius: IMAGE_SIZE / 2,
    backgroundColor: colors.surfaceTertiary,
  },
  face: {position: 'absolute', top: CIRCLE_SIZE - 40, left: '50%', marginLeft: CIRCLE_SIZE / 2 - FACE_SIZE},
  basket: {position: 'absolute', top: CIRCLE_SIZE - HEIGHT_BEHIND_IMAGE + 8, right: 8},
  basketCircle: {
    width: BASKET_SIZE,
    height: BASKET_SIZE,
    borderRadius: BASKET_SIZE / 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.white,
  },
});
