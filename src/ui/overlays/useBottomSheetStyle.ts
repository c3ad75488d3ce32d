/*
 * Builds the look of a sheet and its handle from the theme's colours. The memo keeps the same
 * object until one of the three colours changes, so it doesn't cause needless updates.
 */
import {transparentize} from 'color2k';
import {useMemo} from 'react';

import {size} from '../theme/tokens';
import {useColors} from '../theme/VexiaThemeProvider';

export function useBottomSheetStyle() {
  const {borderPrimary, surfacePrimary, black} = useColors();
  return useMemo(
    () => ({
      handleIndicatorStyle: {backgroundColor: borderPrimary},
      style: {
        borderTopLeftRadius: size[24],
        borderTopRightRadius: size[24],
        backgroundColor: surfacePrimary,
        boxShadow: `0px 4px 10px ${transparentize(black, 0.7)}`,
      },
    }),
    [borderPrimary, surfacePrimary, black],
  );
}
