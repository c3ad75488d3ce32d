/*
 * Shows the client's avatar and first name above a card with two rows, one for the signed-in
 * account and one for the coach. The header sits outside the scroll view, so it stays in place
 * while the card scrolls. Both parts fetch their own data from hooks, and the page passes them
 * nothing.
 */
import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {UseProfile_SettingsDocument} from '@/api/operations/session/Profile.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {Card, getInitialsFromName, Icon, IconButton, ListItem, ScrollView, Text, XStack, YStack} from '@/ui';
import {useFittedText} from '@/ui/text/useFittedText';

import {YouScreenAvatar} from './YouScreenAvatar';

/** The client's own page. */
export function YouScreen() {
  // Applied as padding on the outermost stack, which keeps the header below the status bar while
  // the background still extends behind it.
  const {top} = useSafeAreaInsets();
  return (
    <YStack f={1} pt={top} bg="$surfaceSecondary">
      <Header />
      <ScrollView f={1} contentContainerStyle={{px: '$16', pt: '$8', pb: '$32'}}>
        <Account />
      </ScrollView>
    </YStack>
  );
}

function Header() {
  const {clientAvatarPath, firstName} = useProfile();
  const {trackEvent} = useAnalyticsTracker();
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const navigation = useNavigation();

  // Records the event before navigating, with a fixed screen name since the header belongs to this
  // page only.
  const openSettings = () => {
    trackEvent({feature: 'Settings', action: 'SettingsOpened', pageOrScreen: 'YouScreen'});
    navigation.navigate('SettingsScreen');
  };

  return (
    <XStack ai="center" gap="$12" px="$16" py="$8">
      <YouScreenAvatar imageUrl={clientAvatarPath} />
      <Text {...useFittedText()} variant="headline" f={1} accessibilityRole="header">
        {firstName}
      </Text>
      <IconButton icon="SettingsIcon" aria-label={t('settings')} onPress={openSettings} />
    </XStack>
  );
}

/** Who is signed in, and with which coach. */
function Account() {
  const {coachName, coachAvatarPath} = useProfile();
  const {t} = useMobileTranslation();
  // Uses the cached result if there is one. Until data arrives, name and email are undefined and
  // the first row renders without them; the coach's row doesn't depend on this query.
  const {data} = useQuery(UseProfile_SettingsDocument, {fetchPolicy: 'cache-first'});
  return (
    <Card p={0}>
      <ListItem
        isFirstItem
        title={data?.me?.profile?.fullName}
        subtitle={data?.me?.email}
        startComponent={<ListItem.Avatar icon={<Icon name="MailIcon" />} />}
      />
      <ListItem
        isLastItem
        title={coachName}
        subtitle={t('chat_screen.coach')}
        startComponent={<ListItem.Avatar src={coachAvatarPath} initials={getInitialsFromName(coachName)} />}
      />
    </Card>
  );
}
