/*
 * Offers four buttons that hand the lead's contact data to other apps. The number and the address
 * are prepared for links once per render, each button builds its link from them, and a shared
 * helper opens the link and tracks the press. Without a dialable number the three phone buttons
 * are disabled, while the email button stays enabled.
 */
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {getWhatsAppLink} from '@/platform/whatsApp';
import {openLink} from '@/shared/links';
import {Icon, type IconName, Text, Toast, XStack, YStack} from '@/ui';

import {toDialable} from '../phone';

interface LeadScreenQuickActionsProps {
  phone: string | null | undefined;
  email: string | null | undefined;
}

/** The phone number and the email address come from a web form, so escape them before using them in links. */
export function LeadScreenQuickActions({phone, email}: LeadScreenQuickActionsProps) {
  const {t} = useMobileTranslation({keyPrefix: 'leads'});
  const {trackEvent} = useAnalyticsTracker();
  // "+45 20?body=Hi" becomes "+4520", so text from the form can't add a parameter to the link. The
  // WhatsApp link takes the number without its plus.
  const number = toDialable(phone);
  const address = encodeURIComponent(email?.trim() ?? '').replaceAll('%40', '@');

  // Tracks the press without waiting for the link, so a press counts even if no app opens. Only
  // WhatsApp passes onFailure.
  const open = (link: string, action: string, onFailure?: () => void) => {
    openLink(link).catch(onFailure ?? (() => undefined)); // without a matching app, nothing opens
    trackEvent({feature: 'Leads', action, pageOrScreen: 'LeadScreen'});
  };
  const showMissingAppToast = () => Toast.show({title: t('whatsapp_not_found')});
  return (
    <XStack>
      <QuickAction
        icon="ChatIcon"
        label={t('message')}
        disabled={!number}
        onPress={() => open(`sms:${number}`, 'SendMessagePressed')}
      />
      <QuickAction
        icon="PhoneIcon"
        label={t('call')}
        disabled={!number}
        onPress={() => open(`tel:${number}`, 'CallPressed')}
      />
      <QuickAction
        icon="MailIcon"
        label={t('profile_info.email')}
        onPress={() => open(`mailto:${address}`, 'SendEmailPressed')}
      />
      <QuickAction
        icon="WhatsAppIcon"
        label={t('whatsapp')}
        disabled={!number}
        onPress={() =>
          open(getWhatsAppLink(number.replace('+', '')), 'SendWhatsappMessagePressed', showMissingAppToast)
        }
      />
    </XStack>
  );
}

interface QuickActionProps {
  icon: IconName;
  label: string;
  disabled?: boolean;
  onPress: () => void;
}

/**
 * Equal flex and a minimum width of 0 let the buttons share the row evenly, however long their
 * labels are.
 */
function QuickAction({icon, label, disabled, onPress}: QuickActionProps) {
  const color = disabled ? '$textTertiary' : '$textPrimary';
  return (
    <YStack
      f={1}
      miw={0}
      ai="center"
      gap="$4"
      py="$8"
      br="$12"
      accessibilityRole="button"
      disabled={disabled}
      pressStyle={{backgroundColor: '$surfaceTertiary'}}
      onPress={onPress}
    >
      <Icon name={icon} color={color} />
      <Text variant="caption1" color={color} numberOfLines={1} maxFontSizeMultiplier={1.3}>
        {label}
      </Text>
    </YStack>
  );
}
