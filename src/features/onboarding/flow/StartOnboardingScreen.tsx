/*
 * Welcomes a new client and sends them to one of two forms. The query result passes through
 * `select`, which gives `Welcome` a profile only if it can be relied on, and the presence of
 * onboarding forms then decides the route when the button is pressed.
 */
import {useQuery} from '@apollo/client/react';
import {useIsFocused, useNavigation, usePreventRemove} from '@react-navigation/native';

import {StartOnboardingScreen_UserInfoDocument} from '@/api/operations/onboarding/Onboarding.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {QueryContent} from '@/shared/screen';
import {capitalize, FooterButton, ScrollView, Text} from '@/ui';

import {CoachAvatar} from './components/CoachAvatar';
import {CoachPage} from './components/CoachPage';

/** Blocks going back. The last onboarding screen removes this one from the stack. */
export function StartOnboardingScreen() {
  // Blocked only while focused. Once another screen lies on top, the block is lifted, so that
  // screen can take this one out of the stack.
  usePreventRemove(useIsFocused(), () => undefined);
  const query = useQuery(StartOnboardingScreen_UserInfoDocument, {fetchPolicy: 'cache-first'});
  return (
    <QueryContent
      query={query}
      // Don't open the basic form because the coach's forms are missing from a partial response.
      select={({me}) => (me?.profile?.onboardingForms || !query.error ? me?.profile : undefined)}
      showGoBackButton={false}
      module="onboarding"
    >
      {({firstName, onboardingForms}) => (
        <Welcome firstName={firstName ?? ''} hasForms={Boolean(onboardingForms?.length)} />
      )}
    </QueryContent>
  );
}

function Welcome({firstName, hasForms}: {firstName: string; hasForms: boolean}) {
  const {t} = useMobileTranslation({keyPrefix: 'onboarding'});
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();

  const start = () => {
    // A second tap while the next screen opens finds this one unfocused, so one start gives one
    // event and one navigation.
    if (!navigation.isFocused()) return;
    trackEvent({feature: 'Onboarding', action: 'FormStarted', pageOrScreen: 'StartOnboardingScreen'});
    // `hasForms` is false for a null list as well as an empty one, so both lead to the basic form.
    navigation.navigate(hasForms ? 'OnboardingScreen' : 'BasicOnboardingScreen');
  };

  return (
    <CoachPage>
      <ScrollView f={1} contentContainerStyle={{px: '$24', pt: '$32', pb: 120, gap: '$24'}}>
        <CoachAvatar />
        <Text variant="title1" ta="center" accessibilityRole="header">
          {t('welcome_title', {name: capitalize(firstName)})}
        </Text>
        <Text color="$textSecondary">{t('welcome_description_section_1')}</Text>
        <Text color="$textSecondary">{t('welcome_description_section_2')}</Text>
      </ScrollView>
      <FooterButton colorVariant="positive" text={t('start')} onPress={start} />
    </CoachPage>
  );
}
