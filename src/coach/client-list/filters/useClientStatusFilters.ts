/*
 * Supplies the label, color and enum value of each status that clients can be filtered by, in a
 * fixed order and in the current language.
 */
import {ClientListFilter} from '@/api/schemaTypes.generated';
import {useMessengerTranslation} from '@/i18n';
import {Colors, Palette} from '@/ui/messenger';

/**
 * StatusChip accepts this object directly or finds it by `value`, so each value should occur once;
 * a second entry would never be found.
 */
export interface ClientStatusFilter {
  label: string;
  color: string;
  value: ClientListFilter;
}

export function useClientStatusFilters(): ClientStatusFilter[] {
  const {t} = useMessengerTranslation({keyPrefix: 'client_list'});
  // A new array is built on every call, so don't use it as a hook dependency without memoizing it.
  return [
    {label: t('no_checkins'), color: Palette.greyIcons, value: ClientListFilter.ExceededMeasurementDelayThreshold},
    {label: t('payment_error'), color: Palette.redWarning, value: ClientListFilter.PaymentError},
    {label: t('expires_soon'), color: Palette.greyIcons, value: ClientListFilter.ExpiresSoon},
    {label: t('old_chats'), color: Palette.greyIcons, value: ClientListFilter.ChatMessage},
    {label: t('pending'), color: Colors.Status.pending, value: ClientListFilter.Pending},
    {label: t('followup'), color: Colors.Status.folllowUp, value: ClientListFilter.NewFollowUp},
  ];
}
