import {transparentize} from 'color2k';
import {Children, type ReactNode} from 'react';

import {Stack, XStack, YStack} from '../layout/Stack';
import {useColors} from '../theme/VexiaThemeProvider';

const GAP = 12;

export const useDialogBackground = () => transparentize(useColors().surfaceInvert, 0.6);

/** Content that may not fit must scroll. */
export const DialogCard = ({children}: {children: ReactNode}) => (
  <YStack backgroundColor="$surfacePrimary" borderRadius="$24" mx="$16" overflow="hidden" flexShrink={1}>
    {children}
  </YStack>
);

/**
 * Pass the submit button last. The buttons share a row if their labels fit. Otherwise they are stacked, with the submit
 * button on top.
 */
export const DialogButtons = ({children}: {children: ReactNode}) => (
  <XStack m={24 - GAP / 2} flexWrap="wrap-reverse">
    {Children.toArray(children).map((button, index) => (
      <Stack key={index} minWidth="50%" maxWidth="100%" flexGrow={1} p={GAP / 2}>
        {button}
      </Stack>
    ))}
  </XStack>
);
