import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useState} from 'react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {PersonalDetailsScreenQueryDocument} from '@/api/operations/account/PersonalDetails.generated';
import {AppEnv} from '@/core/env';
import {useMobileTranslation} from '@/i18n';
import {ErrorScreen} from '@/shared/errors';
import {useFormatDate} from '@/shared/formatting';
import {CenteredActivityIndicator} from '@/shared/screen';
import {Button, ListItem, ScrollView, Text, YStack} from '@/ui';

import {readBirthDate} from './birthDate';
import {DeleteAccountButton} from './DeleteAccountButton';

const birthDateFormat = {format: 'date', year: 'numeric'} as const;

export function PersonalDetailsScreen() {
  const navigation = useNavigation();
  const {t} = useMobileTranslation({keyPrefix: 'you.personalDetails'});
  const {formatDate} = useFormatDate(birthDateFormat);
  const {bottom} = useSafeAreaInsets();
  const {data, error, refetch} = useQuery(PersonalDetailsScreenQueryDocument);
  // The old address stays the account's own until the link in the mail to the new one is opened.
  const [emailBeforeChange, setEmailBeforeChange] = useState<string | null>(null);

  const {id: accountId, email = null, firstName, lastName, profile} = data?.me ?? {};
  const fitnessPackage = profile?.fitnessPackage;

  if (error) return <ErrorScreen error={error} module="PersonalDetailsScreen" onPressRetry={() => void refetch()} />;
  if (!accountId || !profile?.id || !fitnessPackage?.id) {
    return <CenteredActivityIndicator bg="$surfacePrimary" jc="flex-start" pt="$32" />;
  }

  const storedBirthDate = fitnessPackage.profileDataTyped?.body?.birthDate;
  const birthDate = storedBirthDate ? readBirthDate(storedBirthDate) : undefined;
  // What was saved is saved, also when the new details can't be fetched: then this screen says so.
  const showSaved = () => refetch().catch(() => undefined);

  return (
    <ScrollView
      f={1}
      bg="$surfacePrimary"
      contentContainerStyle={{flexGrow: 1, jc: 'space-between', gap: '$24', pb: bottom + 24}}
    >
      <YStack>
        <PersonalDetailsListItem
          title={t('name')}
          subtitle={`${firstName ?? ''} ${lastName ?? ''}`}
          onPress={() =>
            navigation.navigate('UpdateNameScreen', {
              profileId: profile.id,
              defaultFirstName: firstName ?? '',
              defaultLastName: lastName ?? '',
              onSave: showSaved,
            })
          }
        />
        <PersonalDetailsListItem
          title={t('dateOfBirth')}
          subtitle={birthDate ? formatDate(birthDate) : ''}
          onPress={() =>
            navigation.navigate('UpdateDateOfBirthScreen', {
              fitnessPackageId: fitnessPackage.id,
              defaultBirthDate: birthDate,
              onSave: showSaved,
            })
          }
        />
        <PersonalDetailsListItem
          title={t('email')}
          subtitle={email !== null && email === emailBeforeChange ? t('awaitingConfirmation') : (email ?? '')}
          onPress={() =>
            navigation.navigate('UpdateEmailScreen', {
              accountId,
              defaultEmail: email ?? '',
              onSave: () => setEmailBeforeChange(email),
            })
          }
        />
      </YStack>
      {AppEnv.isCoachBrandedApp && <DeleteAccountButton profile={profile} />}
    </ScrollView>
  );
}

interface PersonalDetailsListItemProps {
  title: string;
  subtitle: string;
  onPress: () => void;
}

function PersonalDetailsListItem({title, subtitle, onPress}: PersonalDetailsListItemProps) {
  const {t} = useMobileTranslation({keyPrefix: 'you.personalDetails'});
  return (
    <ListItem
      size="md"
      title={<Text variant="subtitle1">{title}</Text>}
      subtitle={subtitle}
      endComponent={
        // Its word, not its box, ends where the row does.
        <Button
          colorVariant="ghost"
          size="md"
          mr={-12}
          text={t('edit')}
          accessibilityLabel={`${t('edit')}: ${title}`}
          onPress={onPress}
        />
      }
    />
  );
}
