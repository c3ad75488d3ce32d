/*
 * Invites clients who haven't connected a health service to open the connect screen of their
 * platform. The first render takes visibility from the integration status and a stored flag, and
 * each focus of the surrounding screen checks both again. Pressing the card stores 'false' before
 * navigating, which affects the next mount rather than the card on screen.
 */
import {useFocusEffect, useNavigation} from '@react-navigation/native';
import {useCallback, useState} from 'react';

import {getIsIntegrationEnabled, IS_INTEGRATION_SCREEN_BANNER_VISIBLE_KEY} from '@/core/healthIntegration';
import {useMobileTranslation} from '@/i18n';
import {keyValueStore} from '@/platform/keyValueStore';
import {IS_IOS} from '@/platform/target';
import {CardListItem, Text} from '@/ui';

import {AppleHealthLogo, GoogleFitLogo} from './logos';

const LOGO_SIZE = 42;

const platform = IS_IOS
  ? ({Logo: AppleHealthLogo, name: 'apple_health', screen: 'AppleHealthScreen'} as const)
  : ({Logo: GoogleFitLogo, name: 'google_fit', screen: 'GoogleFitScreen'} as const);

const getStoredVisibility = () => keyValueStore.get(IS_INTEGRATION_SCREEN_BANNER_VISIBLE_KEY);

export function HealthIntegrationBannerWidget() {
  const navigation = useNavigation();
  const {t} = useMobileTranslation({keyPrefix: 'integration'});
  // Any stored value except 'false' shows the banner here, so a flag that was never written counts
  // as visible.
  const [isVisible, setIsVisible] = useState(() => !getIsIntegrationEnabled() && getStoredVisibility() !== 'false');

  useFocusEffect(
    useCallback(() => {
      // Stricter than the initial state: a stored 'false' changes nothing, so a client who comes
      // back without connecting still sees the banner.
      if (getIsIntegrationEnabled()) setIsVisible(false);
      else if (getStoredVisibility() === 'true') setIsVisible(true);
    }, []),
  );

  const open = () => {
    // Don't hide the banner yet, in case the client returns without having connected.
    keyValueStore.set(IS_INTEGRATION_SCREEN_BANNER_VISIBLE_KEY, 'false');
    navigation.navigate(platform.screen);
  };

  return (
    isVisible && (
      <CardListItem
        fullWidth={false}
        size="fit"
        mx="$16"
        startComponent={<platform.Logo size={LOGO_SIZE} />}
        title={t('connect_to_service', {service: t(platform.name)})}
        subtitle={
          <Text variant="caption1" color="$textSecondary" numberOfLines={3}>
            {t('share_with_coach')}
          </Text>
        }
        endComponent={<CardListItem.Icon name="ChevronRightIcon" />}
        onPress={open}
      />
    )
  );
}
