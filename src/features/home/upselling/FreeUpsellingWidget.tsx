import {useNavigation} from '@react-navigation/native';

import {useMobileTranslation} from '@/i18n';
import {PromoCard, Stack} from '@/ui';

import cover from '../../../../assets/images/upselling/cover_square.jpg';

/** Invites a client without coaching to find out whether it can help. */
export function FreeUpsellingWidget() {
  const {t} = useMobileTranslation({keyPrefix: 'upselling.free'});
  const navigation = useNavigation();
  return (
    <Stack mx="$16">
      <PromoCard
        height={200}
        title={t('title')}
        subtitle={t('subtitle')}
        imageSrc={cover}
        gradient={<PromoCard.Gradient />}
        button={
          <PromoCard.Button
            colorVariant="secondary"
            text={t('button')}
            onPress={() => navigation.navigate('UpsellingScreen')}
          />
        }
      />
    </Stack>
  );
}
