import {useNavigation} from '@react-navigation/native';

import {PromoCard, Stack} from '@/ui';

import cover from '../../../../assets/images/upselling/cover_square.jpg';

/** Invites a client without coaching to find out whether it can help. */
export function FreeUpsellingWidget() {
  const navigation = useNavigation();
  return (
    <Stack mx="$16">
      <PromoCard
        height={200}
        title="Find out if coaching can help"
        subtitle="If you have a goal in mind, I’ll help you out. Answer a few questions and I’ll get back to you."
        imageSrc={cover}
        gradient={<PromoCard.Gradient />}
        button={
          <PromoCard.Button
            colorVariant="secondary"
            text="Start survey"
            onPress={() => navigation.navigate('UpsellingScreen')}
          />
        }
      />
    </Stack>
  );
}
