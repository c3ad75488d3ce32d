/*
 * Renders the "powered by" line in coach-branded apps and nothing in others, where `onPress`
 * therefore can't be triggered through it.
 */
import {AppEnv} from '@/core/env';
import {useMobileTranslation} from '@/i18n';
import {Text} from '@/ui';

export function PoweredByRow({onPress}: {onPress?: () => void}) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  if (!AppEnv.isCoachBrandedApp) return null;
  return (
    <Text variant="body2" color="$textSecondary" onPress={onPress}>
      {t('powered_by', {name: ''})}
      <Text variant="body2" color="$textSecondary" fontWeight="$medium">
        Vexia
      </Text>
    </Text>
  );
}
