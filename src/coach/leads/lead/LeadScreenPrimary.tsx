/*
 * Lays out the main details of a lead: payment data, tags, contact data, the note and the button
 * for a new offer. Parts without data are left out, except the email and language rows, which stay
 * with an empty text. The phone and email rows share one copy helper, and useLeadActions decides
 * from the lead's state whether the offer button appears.
 */
import {setStringAsync} from 'expo-clipboard';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {locales, useMobileTranslation} from '@/i18n';
import type {Lead} from '@/shared/leads';
import {Button, Icon, ListItem, Separator, Text, Toast, XStack, YStack} from '@/ui';

import {LeadOutlinedChip} from '../LeadStateChip';
import {prettyPhone} from '../phone';
import {LeadScreenNote} from './LeadScreenNote';
import {LeadScreenPrimaryPaymentOverview} from './LeadScreenPrimaryPaymentOverview';
import {useLeadActions} from './useLeadActions';

interface LeadScreenPrimaryProps {
  lead: Lead;
}

export function LeadScreenPrimary({lead}: LeadScreenPrimaryProps) {
  const {t} = useMobileTranslation();
  const {trackEvent} = useAnalyticsTracker();
  const {navigateToCreateOfferScreen} = useLeadActions(lead);
  // A lead without a profile gives undefined for each of these, so the checks below hide or blank
  // the rows instead of throwing.
  const {phone, email, country, locale, tags, subscription} = lead.profile ?? {};

  // Takes the raw value, not the displayed one: the phone row shows prettyPhone(phone) but copies
  // phone as it is stored.
  const copy = (text: string, action: string) => {
    setStringAsync(text).catch((error: unknown) => console.warn(error));
    Toast.show({status: 'success', title: t('leads.profile_info.copy_success')});
    trackEvent({feature: 'Leads', action, pageOrScreen: 'LeadScreen'});
  };
  // Only a locale from the app's own list becomes a translation key. Any other is shown as its
  // plain code, such as "fi-FI" if the list doesn't have it, and a missing one as an empty text.
  const isSupportedLocale = locales.some(supported => supported === locale);
  return (
    <>
      {subscription && (
        <>
          <LeadScreenPrimaryPaymentOverview subscription={subscription} />
          <Text variant="title2" px="$16" pt="$16" accessibilityRole="header">
            {t('leads.profile_info.header2')}
          </Text>
        </>
      )}
      {tags && tags.length > 0 && (
        <YStack px="$16" pt="$8" gap="$8">
          <Text variant="subtitle1Bold">{t('leads.tags')}</Text>
          <XStack flexWrap="wrap" gap="$8" pb="$12">
            {tags.map(({id, shortName, color}) => (
              <LeadOutlinedChip key={id} size="regular" text={shortName ?? ''} color={color ?? '$textPrimary'} />
            ))}
          </XStack>
          <Separator />
        </YStack>
      )}
      {phone && (
        <ListItem
          size="md"
          title={t('leads.profile_info.phone')}
          subtitle={prettyPhone(phone)}
          endComponent={<Icon name="CopyIcon" />}
          onPress={() => copy(phone, 'CopyNumberPressed')}
        />
      )}
      <ListItem
        size="md"
        title={t('leads.profile_info.email')}
        subtitle={email ?? ''}
        endComponent={<Icon name="CopyIcon" />}
        onPress={() => copy(email ?? '', 'CopyEmailPressed')}
      />
      {country && <ListItem size="md" title={t('leads.profile_info.country')} subtitle={country} />}
      <ListItem
        size="md"
        title={t('leads.profile_info.locale')}
        subtitle={isSupportedLocale ? t(`languages.${locale}`) : (locale ?? '')}
        showDivider={false}
      />
      <YStack px="$16" py="$8" gap="$16">
        <LeadScreenNote leadId={lead.id} note={lead.note} />
        {navigateToCreateOfferScreen && (
          <Button text={t('leads.payment.create_offer')} onPress={navigateToCreateOfferScreen} />
        )}
      </YStack>
    </>
  );
}
