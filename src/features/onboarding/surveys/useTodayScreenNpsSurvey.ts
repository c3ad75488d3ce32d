import {useApolloClient} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useEffect, useState} from 'react';

import {NpsSurveyStatusDocument} from '@/api/operations/surveys/NpsSurvey.generated';
import type {AppRoutes} from '@/shared/navigation';

import {useOpenInTurn} from '../useOpenInTurn';
import {isNpsSurveySnoozed} from './snooze';

/** Opens the survey that waits for the client, unless they have put it off today: at most once in the life of the Today screen. */
export function useTodayScreenNpsSurvey() {
  const {query} = useApolloClient();
  const navigation = useNavigation();
  const [survey, setSurvey] = useState<AppRoutes['NpsSurveyScreen']>();

  useEffect(() => {
    if (isNpsSurveySnoozed()) return;
    query({query: NpsSurveyStatusDocument, fetchPolicy: 'no-cache'}).then(
      ({data}) => {
        const {id: surveyId, formId} = data?.me?.survey ?? {};
        if (surveyId && formId) setSurvey({surveyId, formId});
      },
      () => undefined, // it is asked for with the next Today screen
    );
  }, [query]);

  useOpenInTurn(survey !== undefined, () => {
    if (survey) navigation.navigate('NpsSurveyScreen', survey);
  });
}
