/*
 * Shows one meal in full and doubles as the servings form when the route carries `onAddFood`.
 * `MealDetailsScreen` runs the effects of opening, loads the meal and hands it to `MealDetails`,
 * which lays out the page. In adding mode the text of the `servings` field drives the energy, the
 * chart and the footer button, and `add` reports the result through the route callback before
 * going back. In the other mode the page shows the note, the instructions and the rating button
 * instead, plus the log button if the food diary is enabled.
 */
import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useEffect, useEffectEvent, useRef, useState} from 'react';
import {useForm, useWatch} from 'react-hook-form';

import {
  type MealDetailsScreen_MealFragment,
  MealDetailsScreen_RecipeBookMealDocument,
  PublishedMealDocument,
  type PublishedMealQuery,
} from '@/api/operations/nutrition/MealDetails.generated';
import {useProfile, useProfileSettings} from '@/core/profile/useProfile';
import {useStorageContext} from '@/core/storage/StorageContext';
import {useMobileTranslation} from '@/i18n';
import {useKeepAwake} from '@/platform/awake';
import {WINDOW_WIDTH} from '@/platform/windowSize';
import {ErrorScreen} from '@/shared/errors';
import {useFocusOnOpen} from '@/shared/form';
import {formatFieldAmount} from '@/shared/measurement';
import {useParams} from '@/shared/navigation';
import {calculateEnergy, calculateNutrientsByServing} from '@/shared/nutrition';
import {QueryContent, rem} from '@/shared/screen';
import {hasLoadFailed} from '@/shared/widgets';
import {FooterButton, Form, Toast, XStack} from '@/ui';

import {MacrosChart} from '../nutrients/MacrosChart';
import {MealDetailsHeaderImageScrollView} from '../page/MealDetailsHeaderImageScrollView';
import {MealDetailsNote} from '../page/MealDetailsNote';
import {separateSteps} from './instructions';
import {MealDetailsScreenHeader} from './MealDetailsScreenHeader';
import {MealDetailsScreenHeaderButtons} from './MealDetailsScreenHeaderButtons';
import {MealDetailsScreenIngredientsTable} from './MealDetailsScreenIngredientsTable';
import {MealDetailsScreenLogMealButton} from './MealDetailsScreenLogMealButton';
import {MealDetailsScreenNote} from './MealDetailsScreenNote';
import {MealDetailsScreenRateMealButton} from './MealDetailsScreenRateMealButton';
import {MealDetailsScreenRichNutrientBadge} from './MealDetailsScreenRichNutrientBadge';
import {getDisplayedServings, getServingsError, parseServings} from './servingsField';

/** Loads the meal from the meal plan or the recipe book. Only one of the queries is sent. */
function useMealQuery() {
  // The servings go into the variables of both queries, and the ingredients table needs the same
  // number to know what the loaded amounts are for.
  const {mealId, mealGroupId, mealPlanId, initialServings: servings = 1} = useParams('MealDetailsScreen');
  // Window widths can be fractional, so the queries get a whole number.
  const width = Math.round(WINDOW_WIDTH);
  // Both ids are needed to find a meal in a plan. With just one of them, the recipe book is
  // queried.
  const isPlanned = Boolean(mealGroupId && mealPlanId);
  // The empty strings satisfy the variable types and are not sent: a missing id also makes `skip`
  // true.
  const planned = useQuery(PublishedMealDocument, {
    variables: {id: mealId, mealGroupId: mealGroupId ?? '', mealPlanId: mealPlanId ?? '', width, servings},
    fetchPolicy: 'cache-first',
    skip: !isPlanned,
  });
  // Hooks can't be called conditionally, so both run on every render and their opposite `skip`
  // values make the choice.
  const recipeBookMeal = useQuery(MealDetailsScreen_RecipeBookMealDocument, {
    variables: {mealId, width, servings},
    fetchPolicy: 'cache-first',
    skip: isPlanned,
  });
  // Returns the whole result, so that the loading state, the error and the retry belong to the
  // query that was sent.
  return isPlanned ? planned : recipeBookMeal;
}

/** With `onAddFood`, the screen lets the user choose the number of servings and passes it on. */
export function MealDetailsScreen() {
  const {t} = useMobileTranslation();
  const {mealId, existsOnActiveMealPlan} = useParams('MealDetailsScreen');
  const {getDocumentReadStatus, markDocumentAsRead} = useStorageContext();
  useKeepAwake('MealDetailsScreen');

  // An effect event reads the current params and translations without making them dependencies.
  // The comparison with `false` is deliberate: if the caller didn't say whether the meal is on the
  // active plan, no toast appears.
  const handleOpen = useEffectEvent(() => {
    if (!getDocumentReadStatus(mealId)) markDocumentAsRead(mealId);
    if (existsOnActiveMealPlan === false) {
      Toast.show({status: 'info', title: t('dynamic_meal_plans.detailed_recipe.meal_does_not_match_meal_plan')});
    }
  });
  // The empty list ties this to opening the screen. With dependencies, a later render could show
  // the toast again.
  useEffect(() => handleOpen(), []);

  // `select` passes on the whole data object, so the plan and the group reach `MealDetails` along
  // with the meal. A result without a meal leads to the "gone" screen. If the meal is there but
  // its ingredients or nutrients failed, `whenMissing` stays undefined and the load counts as
  // failed, which can be retried.
  const query = useMealQuery();
  return (
    <QueryContent
      errorVariant="meal"
      query={query}
      // Ingredients are essential, and without nutrients the meal would be logged with 0 calories.
      select={data =>
        hasLoadFailed(query, data.meal?.ingredients && data.meal.nutrients) ? undefined : data.meal && data
      }
      module="MealDetailsScreen"
      whenMissing={
        query.data?.meal ? undefined : (
          <ErrorScreen
            variant="meal"
            title={t('error.gone')}
            body={t('dynamic_meal_plans.detailed_recipe.meal_cannot_load_error')}
          />
        )
      }
    >
      {({meal, ...plan}) => meal && <MealDetails meal={meal} {...plan} />}
    </QueryContent>
  );
}

/**
 * The plan and the group are optional because the recipe book query doesn't provide them.
 */
interface MealDetailsProps extends Partial<Pick<PublishedMealQuery, 'mealPlan' | 'mealGroup'>> {
  meal: MealDetailsScreen_MealFragment;
}

function MealDetails({meal, mealPlan, mealGroup}: MealDetailsProps) {
  const params = useParams('MealDetailsScreen');
  // `initialServings` describes the loaded ingredient amounts, while `defaultValues.servings`
  // prefills the form. They are independent of each other.
  const {mealGroupId, mealPlanId, initialServings = 1, onAddFood, submitButtonText, defaultValues} = params;
  const navigation = useNavigation();
  const {t} = useMobileTranslation();
  const {isFoodDiaryEnabled} = useProfile();
  const {hideKcalIntakeAndMacros} = useProfileSettings().profileSettings;
  const [headerTextVisible, setHeaderTextVisible] = useState(true);
  const isAddingMode = Boolean(onAddFood);

  // Validates on every change, so the error appears while typing. The default is read when the
  // form is created, and later changes to the params don't overwrite the user's text.
  const form = useForm({
    mode: 'onChange',
    defaultValues: {servings: formatFieldAmount(defaultValues?.servings ?? 1)},
  });
  // Watching the field re-renders this component on each change, which keeps the energy, the chart
  // and the button in step with the text.
  const text = useWatch({control: form.control, name: 'servings'});
  // The text can be empty or half typed, so the display has its own conversion. `add` uses
  // `parseServings` after the check for errors.
  const servings = getDisplayedServings(text);
  // For one serving. Without nutrients it is 0, which also hides the chart.
  const energy = meal.nutrients ? calculateEnergy(meal.nutrients) : 0;
  // At 400 kcal per serving and 2.5 servings, adding mode shows 1000 kcal. The other mode stays at
  // 400 kcal.
  const displayedEnergy = isAddingMode ? energy * servings : energy;

  // Outside adding mode the field isn't rendered, so there is nothing to focus.
  useFocusOnOpen(form.setFocus, isAddingMode && 'servings');

  // The field's `validate` rule calls the same function, so the message and the disabled button
  // agree.
  const servingsError = getServingsError(text, t);
  // A ref changes at once, whereas state would still be false for a second tap before the next
  // render. It is never reset, because the screen closes after adding.
  const isDone = useRef(false);
  // Called by the footer button and by the keyboard's submit button. The latter isn't covered by
  // `disabled`, hence the check for an error here.
  const add = () => {
    if (servingsError || isDone.current) return;
    isDone.current = true;
    // `calories` is the unrounded total for the entered servings, but `nutrients` are passed on as
    // loaded, without scaling. A caller must not multiply the calories again.
    onAddFood?.(parseServings(text), {name: meal.name ?? '', calories: displayedEnergy, nutrients: meal.nutrients});
    navigation.goBack();
  };

  return (
    <>
      <MealDetailsHeaderImageScrollView
        mealName={meal.name ?? ''}
        imageSource={meal.image?.thumbnailPath}
        headerTextVisible={headerTextVisible}
        rightComponent={<MealDetailsScreenHeaderButtons meal={meal} />}
        headerChildren={
          <XStack gap="$8" position="absolute" left={rem(10)} bottom={rem(5)}>
            {meal.richNutrients?.map(nutrient => (
              <MealDetailsScreenRichNutrientBadge key={nutrient} nutrient={nutrient} />
            ))}
          </XStack>
        }
      >
        <MealDetailsHeaderImageScrollView.Container pb={isAddingMode ? 120 : '$32'}>
          <Form methods={form}>
            <MealDetailsHeaderImageScrollView.TriggeringView onDisplayChange={setHeaderTextVisible}>
              <MealDetailsScreenHeader
                meal={meal}
                mealGroup={mealGroup}
                mealPlan={mealPlan}
                isAddingMode={isAddingMode}
                servingsRules={{validate: value => getServingsError(value, t) ?? true}}
                onServingsSubmit={add}
              />
            </MealDetailsHeaderImageScrollView.TriggeringView>
          </Form>
          {/* The hash changes when the coach edits the meal. Remount to recalculate everything. */}
          {!hideKcalIntakeAndMacros && displayedEnergy > 0 && meal.nutrients && (
            <MacrosChart
              key={`chart ${meal.hash}`}
              macros={calculateNutrientsByServing(meal.nutrients, servings)}
              calories={Math.round(displayedEnergy)}
              showServingsNote={!isAddingMode}
            />
          )}
          {!isAddingMode && <MealDetailsScreenNote comment={meal.comment} />}
          <MealDetailsScreenIngredientsTable
            key={`ingredients ${meal.hash}`}
            meal={meal}
            mealGroupId={mealGroupId}
            mealPlanId={mealPlanId}
            initialServings={initialServings}
            isAddingMode={isAddingMode}
          />
          {!isAddingMode && (
            <>
              {meal.procedure && (
                <MealDetailsNote
                  title={t('dynamic_meal_plans.detailed_recipe.preparation_instructions')}
                  description={separateSteps(meal.procedure)}
                />
              )}
              {isFoodDiaryEnabled && (
                <MealDetailsScreenLogMealButton
                  meal={meal}
                  mealGroupId={mealGroupId}
                  mealPlanId={mealPlanId}
                  mealKcal={energy}
                />
              )}
              <MealDetailsScreenRateMealButton meal={meal} mealPlanId={mealPlanId} />
            </>
          )}
        </MealDetailsHeaderImageScrollView.Container>
      </MealDetailsHeaderImageScrollView>
      {isAddingMode && (
        <FooterButton text={submitButtonText ?? t('common.add')} disabled={Boolean(servingsError)} onPress={add} />
      )}
    </>
  );
}
