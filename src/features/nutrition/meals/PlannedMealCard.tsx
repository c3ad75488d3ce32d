import {transparentize} from 'color2k';
import {type ComponentProps, memo, type ReactNode} from 'react';
import {Pressable, StyleSheet, View} from 'react-native';

import type {PlannedMealFragment} from '@/api/operations/nutrition/MealCard.generated';
import {formatLocaleNumber, useMobileTranslation} from '@/i18n';
import {calculateEnergy} from '@/shared/nutrition';
import {rem} from '@/shared/screen';
import {Circle, Image, Text} from '@/ui';
import {vuiColorTokens as colors} from '@/ui/theme/tokens';

import {AddToBasketIcon, ClockIcon, EnergyIcon, InBasketIcon, RichNutrientIcon} from '../pictures/mealIcons';
import {RecipeImagePlaceholder} from '../pictures/RecipeImagePlaceholder';
import {ShoppingListButton} from '../shopping-list/ShoppingListButton';
import {useMealServings} from '../shopping-list/useMealServings';
import {RatingFace} from './mealRatings';

export type OpenMeal = (
  mealId: string,
  mealGroupId: string,
  mealPlanId?: string | null,
  existsOnActiveMealPlan?: boolean | null,
) => void;

interface PlannedMealCardProps {
  meal: PlannedMealFragment;
  mealGroupId: string;
  /** A favourite from the recipe book has none, and no way to the shopping list. */
  mealPlanId?: string | null;
  /** Keep it the same from one render to the next: the cards of a long list are redrawn with it. */
  onPress: OpenMeal;
  showCalories?: boolean;
  /** Handed on to `onPress`. */
  existsOnActiveMealPlan?: boolean | null;
}

/** A meal of a plan: its picture with the client's rating, what is in it, its time and its calories. */
export const PlannedMealCard = memo(function PlannedMealCard(props: PlannedMealCardProps) {
  // The list changes with every tick; the card only when the meal comes or goes.
  return <PlannedMealCardNoMemo {...props} isMealInShoppingList={useMealServings(props.meal) > 0} />;
});

const PICTURE = rem(110);
const BORDER = 6;
const CIRCLE = PICTURE + 2 * BORDER;
const FACE = 50;
/** How far the card reaches up behind the picture. */
const BEHIND_PICTURE = 115;
/** The face hangs out of the picture by this much. */
const BELOW_PICTURE = 12;
const BASKET = 48;

// A long plan is scrolled at speed, and draws some ten cards a second: plain views with ready styles take half as long as the
// kit's stacks, whose tokens are looked up for each. None of these colours belongs to the coach's brand.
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
  const minutes = (meal.prepTime ?? 0) + (meal.cookingTime ?? 0);
  const kcal = showCalories && meal.nutrients ? Math.round(calculateEnergy(meal.nutrients)) : 0;
  const richNutrient = meal.richNutrients?.[0];
  const BasketIcon = isMealInShoppingList ? InBasketIcon : AddToBasketIcon;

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
            // A row that is used again must not show the last meal's picture.
            recyclingKey={meal.id}
            contentFit="cover"
            style={styles.picture}
          />
        </View>
        {meal.rating && (
          <View style={styles.face}>
            <RatingFace rating={meal.rating.rating} size={FACE} />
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

const clock = <ClockIcon size={18} color={colors.textSecondary} />;
const energy = <EnergyIcon size={18} color={colors.textSecondary} />;

/** A drawing with its figure. */
const StatsValue = ({icon, value}: {icon: ReactNode; value: string}) => (
  <View style={styles.stat}>
    {icon}
    <Text variant="subtitle2Bold" style={styles.statValue}>
      {value}
    </Text>
  </View>
);

const circleShadow = `0px 2px 2px ${transparentize(colors.surfaceOverlay, 0.8)}`;

export const CircleWithShadow = (props: ComponentProps<typeof Circle>) => (
  <Circle boxShadow={circleShadow} {...props} />
);

const styles = StyleSheet.create({
  card: {
    marginTop: CIRCLE - BEHIND_PICTURE,
    paddingTop: BEHIND_PICTURE + BELOW_PICTURE,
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
    width: CIRCLE,
    height: CIRCLE,
    borderRadius: CIRCLE / 2,
    borderWidth: BORDER,
    borderColor: colors.surfaceTertiary,
    backgroundColor: colors.white,
    boxShadow: circleShadow,
  },
  // The grey stands for the picture until it is there.
  picture: {width: PICTURE, height: PICTURE, borderRadius: PICTURE / 2, backgroundColor: colors.surfaceTertiary},
  face: {position: 'absolute', top: CIRCLE - 40, left: '50%', marginLeft: CIRCLE / 2 - FACE},
  basket: {position: 'absolute', top: CIRCLE - BEHIND_PICTURE + 8, right: 8},
  basketCircle: {
    width: BASKET,
    height: BASKET,
    borderRadius: BASKET / 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.white,
  },
});
