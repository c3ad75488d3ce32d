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

/** Asks how satisfied the client is. It can be put off until tomorrow, or refused for good. */
export function NpsSurveyScreen() {
  const {surveyId, formId} = useParams('NpsSurveyScreen');
  const {locale, firstName} = useProfile();
  const showExitConfirmation = useExitQuestion(surveyId);
  useOpeningEvent({feature: 'NpsSurvey', action: 'FormStarted', pageOrScreen: 'TodayScreen'});

  // Past the cache: nothing that another screen loads may change the form while it is being filled in.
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
  return type && formVersion ? {type, formVersion} : null;
}

/** Later, never, or stay: what a client is asked who closes the unfinished survey. */
function useExitQuestion(surveyId: string) {
  const {t} = useMobileTranslation();
  const {dismissNpsSurvey} = useNpsSurveyMutation();
  const {save} = useSave({module: 'NpsSurveyScreen'});

  return (leave: () => void, stay: () => void) => {
    const snooze = () => {
      snoozeNpsSurvey();
      leave();
    };
    const dismiss = () => void save(() => dismissNpsSurvey(surveyId), {onSaved: leave});
    ActionSheet.show({
      description: t('nps.dismissConfirmation.description'),
      actions: [
        {label: t('nps.dismissConfirmation.snoozeUntilTomorrow'), onPress: snooze},
        {label: t('common.dismiss'), destructive: true, onPress: dismiss},
      ],
      closeButtonLabel: t('common.cancel'),
      // It follows each of the answers too, and only says that the question is closed.
      onClose: stay,
    });
  };
}
