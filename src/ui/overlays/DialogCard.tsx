import {transparentize} from 'color2k';
import {Children, type ReactNode} from 'react';

import {Stack, XStack, YStack} from '../layout/Stack';
import {useColors} from '../theme/VexiaThemeProvider';

const BETWEEN = 12;

/** What lies between a question and the screen. */
export const useDialogBackground = () => transparentize(useColors().surfaceInvert, 0.6);

/** The card of every question, in the middle of what it stands in. What is taller than that has to scroll. */
export const DialogCard = ({children}: {children: ReactNode}) => (
  <YStack backgroundColor="$surfacePrimary" borderRadius="$24" mx="$16" overflow="hidden" flexShrink={1}>
    {children}
  </YStack>
);

/**
 * The buttons at the bottom of a dialog, the one that submits last. They share a row. Where a label needs more than its half,
 * each takes a row, the last one above.
 */
export const DialogButtons = ({children}: {children: ReactNode}) => (
  <XStack m={24 - BETWEEN / 2} flexWrap="wrap-reverse">
    {Children.toArray(children).map((button, place) => (
      <Stack key={place} minWidth="50%" maxWidth="100%" flexGrow={1} p={BETWEEN / 2}>
        {button}
      </Stack>
    ))}
  </XStack>
);
