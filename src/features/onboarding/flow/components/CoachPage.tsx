import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {YStack} from '@/ui';
import type {StackProps} from '@/ui/layout/Stack';
import {PageGround} from '@/ui/inputs/FooterButton';
import {useCoachTheme} from '@/ui/legacy';

/** A page without a header, on the coach's own background. */
export function CoachPage(props: StackProps) {
  const {top} = useSafeAreaInsets();
  const {background} = useCoachTheme().colors;
  return (
    <PageGround value={background}>
      <YStack f={1} pt={top} {...props} style={{backgroundColor: background}} />
    </PageGround>
  );
}
