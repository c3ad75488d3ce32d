/*
 * Shows what personal coaching offers, with a button that sends the request. The button depends on
 * the profile's `upgradeRequestedAt`: once it is set, the button is disabled and its text changes.
 * A press goes through `save`, which runs the mutation, can ask the server whether a failed one
 * was applied after all, and on success calls the opener's callback and closes the screen.
 */
import {useApolloClient, useMutation} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {Fragment} from 'react';
import {useWindowDimensions} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {UpsellingScreen_RequestUpgradeToPersonalCoachingDocument} from '@/api/operations/account/Membership.generated';
import {UseProfile_SettingsDocument} from '@/api/operations/session/Profile.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {queryUncached} from '@/core/graphql/queryUncached';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {useSaveAndClose} from '@/shared/form';
import {useParams} from '@/shared/navigation';
import {Button, Icon, IconButton, Image, ScrollView, Separator, Stack, Text, XStack, YStack} from '@/ui';

import cover from '../../../../assets/images/upselling/cover_square.jpg';

/**
 * Each entry is part of two translation keys, for example `upselling.features.check_ins.title` and
 * `.description`, so a new one needs both texts. The order here is the order on screen.
 */
const FEATURES = ['communication', 'check_ins', 'personalized_plan'] as const;

/** Lets a client request personal coaching, once. */
export function UpsellingScreen() {
  // The params are optional, because the banner on Today opens this screen without any.
  const {onUpgradeRequested} = useParams('UpsellingScreen') ?? {};
  const {t} = useMobileTranslation();
  const {trackEvent} = useAnalyticsTracker();
  const {upgradeRequestedAt} = useProfile();
  const navigation = useNavigation();
  const window = useWindowDimensions();
  const {top, bottom} = useSafeAreaInsets();
  const client = useApolloClient();
  const [requestUpgrade] = useMutation(UpsellingScreen_RequestUpgradeToPersonalCoachingDocument);
  // While `save` is running, `isSaving` shows the button as loading. A failure shows this title
  // and leaves the screen open, so the user can press again.
  const {isSaving, save} = useSaveAndClose({
    module: 'UpsellingScreen',
    failureTitle: t('error.something_went_wrong'),
    changes: [UseProfile_SettingsDocument],
  });
  const isRequested = Boolean(upgradeRequestedAt);

  const request = () => {
    // Tracked before the outcome is known, so a retry after a failure counts as another request.
    trackEvent({feature: 'Upselling', action: 'UpgradeRequested', pageOrScreen: 'UpsellingScreen'});
    // A request can fail on the phone although the server has carried it out, for instance when
    // only the response is lost. `isApplied` tells these cases apart: if it returns true, the
    // request counts as saved and no error is shown.
    void save(() => requestUpgrade(), {
      isApplied: async () => {
        // The cache may still hold the profile from before the request, so the answer has to come
        // from the server.
        const data = await queryUncached(client, UseProfile_SettingsDocument, {});
        // A missing profile or client period gives false, so the request is then treated as not
        // applied.
        return Boolean(data?.me?.profile?.clientPeriod?.upgradeRequestedAt);
      },
      onSaved: onUpgradeRequested,
    });
  };

  // The image takes 35% of the window height, for example 280 of 800. The close button lies over
  // it and is moved down by the top inset, to stay clear of the status bar. Only the feature list
  // scrolls, so the request button stays in view.
  return (
    <YStack f={1} bg="$surfacePrimary" pb={bottom}>
      <Image source={cover} contentFit="cover" style={{height: window.height * 0.35}} />
      <XStack position="absolute" top={top} left={0} right={0} pt={24} pr={16} jc="flex-end">
        <IconButton
          icon="CloseIcon"
          variant="contained"
          hitSlop={20}
          onPress={() => navigation.goBack()}
          aria-label={t('common.close')}
        />
      </XStack>
      <YStack f={1} mt={24} mx={16} gap={24}>
        <YStack f={1} py={4} gap={12}>
          <Text variant="title1" accessibilityRole="header">
            {t('upselling.screen_body')}
          </Text>
          <ScrollView f={1}>
            {FEATURES.map((feature, index) => (
              <Fragment key={feature}>
                {index > 0 && <Separator borderBottomWidth={1} my={16} />}
                <UpsellingItem
                  title={t(`upselling.features.${feature}.title`)}
                  subtitle={t(`upselling.features.${feature}.description`)}
                />
              </Fragment>
            ))}
          </ScrollView>
        </YStack>
        <Stack pb={32} px={16}>
          <Button
            colorVariant="primary"
            text={t(isRequested ? 'upselling.requested' : 'upselling.request_upgrade')}
            disabled={isRequested}
            loading={isSaving}
            onPress={request}
          />
        </Stack>
      </YStack>
    </YStack>
  );
}

interface UpsellingItemProps {
  title: string;
  subtitle: string;
}

/**
 * `f={1}` limits the texts to the width beside the icon, so long translations wrap.
 */
const UpsellingItem = ({title, subtitle}: UpsellingItemProps) => (
  <XStack gap={16} ai="center">
    <Stack p={8} ai="center" jc="center">
      <Icon name="StarIcon" color="$textSecondary" />
    </Stack>
    <YStack f={1} gap={4}>
      <Text variant="subtitle1Bold">{title}</Text>
      <Text variant="caption1">{subtitle}</Text>
    </YStack>
  </XStack>
);
