/*
 * Gives `LegacyInput` the brand's box; a caller's own `_box` replaces it whole.
 */
import type {ComponentProps} from 'react';

import {LegacyInput, themeColors} from '@/ui/legacy';

const box = {backgroundColor: themeColors.white, borderColor: themeColors.gray[300]};

export const BrandInput = (props: ComponentProps<typeof LegacyInput>) => <LegacyInput _box={box} {...props} />;
