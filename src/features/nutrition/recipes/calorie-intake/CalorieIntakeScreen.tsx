/*
 * Lets the client change the daily calorie goal. The field shows what the user typed or, before
 * any typing, a goal derived from the loaded profile. That text is parsed on every render, and the
 * result decides the error message, the save button and the notice about affected features. Saving
 * requires a valid goal that differs from the initial one; success shows a toast and tracks an
 * event.
 */
import {useQuery} from '@apollo/client/react';
import {useState} from 'react';

import {CalorieIntakeScreen_GetProfileDailyIntakeDocument} from '@/api/operations/nutrition/CalorieIntake.generated';
import {ProfileAppWidgetName, ProfileDailyIntakeSource} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useProfile, useProfileApp} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {FormPage, useSaveAndClose} from '@/shared/form';
import {useUpdateDailyIntake} from '@/shared/nutrition';
import {Alert, Input, Text, Toast} from '@/ui';

import {getInitialGoal, parseCalorieGoal} from './calorieGoal';

export function CalorieIntakeScreen() {
  const {t} = useMobileTranslation();
  const {profileId} = useProfile();
  const {trackEvent} = useAnalyticsTracker();
  const {updateDailyIntake} = useUpdateDailyIntake();
  const {isSaving, save} = useSaveAndClose({
    module: 'CalorieIntakeScreen',
    failureTitle: t('error.something_went_wrong'),
  });
  const profile = useQuery(CalorieIntakeScreen_GetProfileDailyIntakeDocument).data?.me?.profile;
  // A late response must not replace the user's input.
  const [typed, setTyped] = useState<string | null>(null);

  // Empty until the profile has loaded, so the default goal does not flash up before the real one.
  const initialGoal = profile ? getInitialGoal(profile) : '';
  // Uses `??` so that a field the user has emptied stays empty. With `||`, the initial goal would
  // jump back in.
  const text = typed ?? initialGoal;
  const goal = parseCalorieGoal(text);
  // Typing the initial text again counts as unedited. With an initial "1800", "1750" is an edit,
  // and going back to "1800" disables saving again.
  const isEdited = typed !== null && typed !== initialGoal;
  const {recommendedDailyIntake, dailyIntake} = profile ?? {};
  // Picks the hint below the field. With a saved goal of 1800 and a recommendation of 2100, the
  // hint names the 2100; if both are equal and nothing is edited, it shows the general
  // description.
  const isOwnGoal = isEdited || dailyIntake?.kcal !== recommendedDailyIntake;

  const submit = () => {
    // Repeats the conditions of the disabled button, because submitting from the keyboard calls
    // this function directly.
    if (!goal || !isEdited) return;
    // The success toast and the event belong in `onSaved`, so a failed save triggers neither, and
    // the typed text stays in state for another attempt.
    void save(() => updateDailyIntake({profileId, kcal: goal, source: ProfileDailyIntakeSource.ClientInput}), {
      onSaved: () => {
        Toast.show({status: 'success', title: t('nutrition.calorie_intake.update_success')});
        trackEvent({feature: 'CalorieIntake', action: 'DailyIntakeUpdated', pageOrScreen: 'CalorieIntakeScreen'});
      },
    });
  };

  return (
    <FormPage
      gap="$4"
      submitLabel={t('common.save')}
      colorVariant={goal ? 'positive' : 'primary'}
      disabled={!isEdited || !goal}
      loading={isSaving}
      onSubmit={submit}
    >
      <Input
        label={t('nutrition.calorie_intake.daily_goal')}
        inputMode="numeric"
        endAdornment={t('units.kcal')}
        endAdornmentAsValue
        value={text}
        errorMessage={typed !== null && !goal ? t('nutrition.calorie_intake.validation_error_message') : undefined}
        onChangeText={setTyped}
        onSubmitEditing={submit}
      />
      {Boolean(recommendedDailyIntake) && (
        <Text variant="caption1" color="$textSecondary">
          {isOwnGoal
            ? t('nutrition.calorie_intake.recommended_intake', {
                recommendedDailyIntake: Math.round(recommendedDailyIntake ?? 0),
              })
            : t('nutrition.calorie_intake.recommended_description')}
        </Text>
      )}
      {isEdited && goal && <AffectedFeaturesAlert />}
    </FormPage>
  );
}

/** Lists the features that a new goal affects, limited to those the client has. */
function AffectedFeaturesAlert() {
  const {t} = useMobileTranslation({keyPrefix: 'nutrition.calorie_intake.information_alert'});
  const {hasWidget} = useProfileApp();
  const hasDiary = hasWidget(ProfileAppWidgetName.FoodDiary);
  const hasBook = hasWidget(ProfileAppWidgetName.RecipeBook);
  // The goal affects no feature that this client has, so there is nothing to announce.
  if (!hasDiary && !hasBook) return null;
  // Used only if the client has the recipe book. Both features give the combined text, the book
  // alone gives its own, and the diary alone falls through to `food_diary_only`.
  const bookText = hasDiary ? 'recipe_book_and_food_diary' : 'recipe_book_only';
  return <Alert variant="info" mt="$16" text={t(hasBook ? bookText : 'food_diary_only')} />;
}
