/*
 * Shows a banner card that opens the upselling screen. It passes no params, so a request made from
 * here reports back to no callback.
 */
import {useNavigation} from '@react-navigation/native';

import {useMobileTranslation} from '@/i18n';
import {BannerCard} from '@/shared/branding';

import cover from '../../../../assets/images/upselling/cover_square.jpg';

export function FreeUpsellingWidget() {
  const {t} = useMobileTranslation({keyPrefix: 'upselling.free'});
  const navigation = useNavigation();
  return (
    <BannerCard
      title={t('title')}
      description={t('subtitle')}
      image={cover}
      buttonText={t('button')}
      onPress={() => navigation.navigate('UpsellingScreen')}
    />
  );
}
