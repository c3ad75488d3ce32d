/*
 * Fills the page with the coach's background colour and shares it through context. `props` follow
 * the top inset, so screens with a header pass `pt={0}`, while `style` comes last and wins.
 */
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {YStack} from '@/ui';
import {PageBackgroundContext} from '@/ui/inputs/FooterButton';
import type {StackProps} from '@/ui/layout/Stack';
import {useCoachTheme} from '@/ui/legacy';

/** A page without a header, with the coach's background colour. */
export function CoachPage(props: StackProps) {
  const {top} = useSafeAreaInsets();
  const {background} = useCoachTheme().colors;
  return (
    <PageBackgroundContext value={background}>
      <YStack f={1} pt={top} {...props} style={{backgroundColor: background}} />
    </PageBackgroundContext>
  );
}
