/*
 * Lists the name, date of birth and email, each with a button that opens its own editing screen.
 * One query supplies everything, and getDetails lets it through only when the account, profile and
 * fitness package are all there. Each editing screen receives the current value and an onSave
 * callback. For the name and date of birth it refetches the query, while for the email it only
 * sets local state, because the stored address doesn't change yet.
 */
import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useState} from 'react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {
  PersonalDetailsScreenQueryDocument,
  type PersonalDetailsScreenQueryQuery,
} from '@/api/operations/account/PersonalDetails.generated';
import {AppEnv} from '@/core/env';
import {useMobileTranslation} from '@/i18n';
import {useFormatDate} from '@/shared/formatting';
import {CenteredActivityIndicator, QueryContent} from '@/shared/screen';
import {Button, ListItem, ScrollView, Text, YStack} from '@/ui';

import {readBirthDate} from './birthDate';
import {DeleteAccountButton} from './DeleteAccountButton';

const birthDateFormat = {format: 'date', year: 'numeric'} as const;

/** Null if a part of the response is missing. */
function getDetails({me}: PersonalDetailsScreenQueryQuery) {
  const fitnessPackage = me?.profile?.fitnessPackage;
  return me?.profile && fitnessPackage && {account: me, profile: me.profile, fitnessPackage};
}

export function PersonalDetailsScreen() {
  const query = useQuery(PersonalDetailsScreenQueryDocument);
  // The change is saved, so ignore errors here. The old details stay visible.
  const refetchDetails = () => query.refetch().catch(() => undefined);
  return (
    <QueryContent
      query={query}
      select={getDetails}
      skeleton={<CenteredActivityIndicator bg="$surfacePrimary" jc="flex-start" pt="$32" />}
      module="PersonalDetailsScreen"
    >
      {details => <PersonalDetails {...details} refetchDetails={refetchDetails} />}
    </QueryContent>
  );
}

/**
 * Follows from what getDetails returns, minus its empty results, so the component below can use
 * all three parts without checks.
 */
type Details = NonNullable<ReturnType<typeof getDetails>>;

interface PersonalDetailsProps extends Details {
  /**
   * The function passed in resolves even if the refetch fails, so an editing screen can wait for
   * it without handling errors.
   */
  refetchDetails: () => Promise<unknown>;
}

function PersonalDetails({account, profile, fitnessPackage, refetchDetails}: PersonalDetailsProps) {
  const navigation = useNavigation();
  const {t} = useMobileTranslation({keyPrefix: 'you.personalDetails'});
  const {formatDate} = useFormatDate(birthDateFormat);
  const {bottom} = useSafeAreaInsets();
  // The account keeps the old address until the user opens the link in the confirmation email.
  const [emailBeforeChange, setEmailBeforeChange] = useState<string | null>(null);

  const {id: accountId, email, firstName, lastName} = account;
  const storedBirthDate = fitnessPackage.profileDataTyped?.body?.birthDate;
  // Without a stored date this stays undefined: the row is then blank and the editing screen gets
  // no default.
  const birthDate = storedBirthDate ? readBirthDate(storedBirthDate) : undefined;

  // The content grows to at least the height of the screen, and the space goes between its two
  // children. This keeps the delete button at the bottom when the list is short.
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
              onSave: refetchDetails,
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
              onSave: refetchDetails,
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
              // Remembers the address that was current when the change was saved. As long as the
              // account still has it, the row says that confirmation is awaited. Once the query
              // returns a different address, the two no longer match and the new one is shown
              // without a reset. The row checks for null first, since an account without an email
              // would otherwise match the initial state.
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

/**
 * Only the button reacts to a press, not the whole row. Its accessibility label includes the title
 * because the visible text is the same in each row, and a screen reader couldn't tell the buttons
 * apart.
 */
function PersonalDetailsListItem({title, subtitle, onPress}: PersonalDetailsListItemProps) {
  const {t} = useMobileTranslation({keyPrefix: 'you.personalDetails'});
  return (
    <ListItem
      // Long names wrap.
      size="fit"
      title={<Text variant="subtitle1">{title}</Text>}
      subtitle={subtitle}
      endComponent={
        // Aligns the button's text with the edge of the row.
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
