/*
 * Draws a hairline between neighboring parts of a row.
 */
import {StyleSheet} from 'react-native';

import {Stack} from '@/ui';

export const VerticalSeparator = () => <Stack width={StyleSheet.hairlineWidth} bg="$borderPrimary" />;
