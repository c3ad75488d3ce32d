import {useNavigation} from '@react-navigation/native';

import {useMobileTranslation} from '@/i18n';
import {BannerCard} from '@/shared/branding';

import cover from '../../../../assets/images/upselling/cover_square.jpg';

/** Invites a client without coaching to find out whether it can help. */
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
