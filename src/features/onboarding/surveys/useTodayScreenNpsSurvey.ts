import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useState} from 'react';

import {NpsSurveyStatusDocument} from '@/api/operations/surveys/NpsSurvey.generated';

import {useAutoOpenScreen} from '../useAutoOpenScreen';
import {isNpsSurveySnoozed} from './snooze';

/** Opens the survey that waits for the client, unless they have put it off today: at most once in the life of the Today screen. */
export function useTodayScreenNpsSurvey() {
  const navigation = useNavigation();
  const [isSnoozed] = useState(isNpsSurveySnoozed);
  const {data} = useQuery(NpsSurveyStatusDocument, {fetchPolicy: 'no-cache', skip: isSnoozed});
  const {id: surveyId, formId} = data?.me?.survey ?? {};
  useAutoOpenScreen(Boolean(surveyId && formId), () => {
    if (surveyId && formId) navigation.navigate('NpsSurveyScreen', {surveyId, formId});
  });
}
