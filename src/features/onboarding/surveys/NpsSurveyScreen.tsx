/*
 * Shows one NPS survey as a coach form and asks the user how to leave it. The route params select
 * the form, and `getPublishedForm` reduces the response to what the form needs.
 * `useExitConfirmation` builds the menu that `CoachFormPage` opens on leaving. The survey id goes
 * into both the form's metadata and the dismissal, so that both concern the same survey.
 */
import {useQuery} from '@apollo/client/react';

import {
  NpsSurveyScreen_SurveyFormDataQueryDocument,
  type NpsSurveyScreen_SurveyFormDataQueryQuery,
} from '@/api/operations/surveys/NpsSurvey.generated';
import {useOpeningEvent} from '@/core/analytics/useAnalyticsTracker';
import {useProfile} from '@/core/profile/useProfile';
import {CoachFormPage, CoachFormProvider, CoachFormSkeleton, useNpsSurveyMutation} from '@/features/coach-forms/engine';
import {useMobileTranslation} from '@/i18n';
import {useSave} from '@/shared/form';
import {useParams} from '@/shared/navigation';
import {QueryContent} from '@/shared/screen';
import {ActionSheet} from '@/ui';

import {snoozeNpsSurvey} from './snooze';

/** The survey can be snoozed until tomorrow or dismissed permanently. */
export function NpsSurveyScreen() {
  const {surveyId, formId} = useParams('NpsSurveyScreen');
  const {locale, firstName} = useProfile();
  const showExitConfirmation = useExitConfirmation(surveyId);
  useOpeningEvent({feature: 'NpsSurvey', action: 'FormStarted', pageOrScreen: 'TodayScreen'});

  // Cache updates from other screens must not change a form while the user fills it in.
  const query = useQuery(NpsSurveyScreen_SurveyFormDataQueryDocument, {
    variables: {formId, locale},
    fetchPolicy: 'no-cache',
  });
  return (
    <QueryContent query={query} select={getPublishedForm} skeleton={<CoachFormSkeleton />} module="NpsSurveyScreen">
      {({formVersion, type}) => (
        <CoachFormProvider
          sections={formVersion.sections ?? []}
          formVersion={formVersion}
          profile={{firstName: firstName ?? ''}}
          formType={type}
          metadata={{npsSurveyId: surveyId}}
        >
          <CoachFormPage showExitConfirmation={showExitConfirmation} />
        </CoachFormProvider>
      )}
    </QueryContent>
  );
}

function getPublishedForm({fetchCoachForm}: NpsSurveyScreen_SurveyFormDataQueryQuery) {
  const {type, formVersion} = fetchCoachForm ?? {};
  // Null unless both are present, so the render function above can use them without checks. The
  // sections may still be missing and are defaulted there.
  return type && formVersion ? {type, formVersion} : null;
}

function useExitConfirmation(surveyId: string) {
  const {t} = useMobileTranslation();
  const {dismissNpsSurvey} = useNpsSurveyMutation();
  const {save} = useSave({module: 'NpsSurveyScreen'});

  // `leave` completes the exit. The returned function hides the menu from outside, for example
  // when a pending submission succeeds while the menu is open.
  return (leave: () => void, stay: () => void) => {
    // Only writes to the device, so the screen can be left at once.
    const snooze = () => {
      snoozeNpsSurvey();
      leave();
    };
    // Needs the server, so `leave` is passed as `onSaved` instead of being called right away.
    const dismiss = () => void save(() => dismissNpsSurvey(surveyId), {onSaved: leave});
    // Kept in a variable because `show` and `hide` must get the same object.
    const menu = {
      description: t('nps.dismissConfirmation.description'),
      actions: [
        {label: t('nps.dismissConfirmation.snoozeUntilTomorrow'), onPress: snooze},
        {label: t('common.dismiss'), destructive: true, onPress: dismiss},
      ],
      closeButtonLabel: t('common.cancel'),
      // Also called after the other actions. `stay` only marks the confirmation as closed.
      onClose: stay,
    };
    ActionSheet.show(menu);
    return () => ActionSheet.hide(menu);
  };
}
