/*
 * Checks the flattened style that `Text` hands to the native text, where later entries override
 * earlier ones. The font scale is mocked before rendering, because the line height is decided
 * during the render.
 */
import {render, screen} from '@testing-library/react-native';
import {PixelRatio, StyleSheet} from 'react-native';

import {fonts} from '@/platform/fonts';

import {Text, type TextProps} from './Text';

afterEach(() => jest.restoreAllMocks());

const getStyle = (props: TextProps) => {
  render(<Text {...props}>Typography</Text>);
  return StyleSheet.flatten(screen.getByText('Typography').props.style);
};

it.each([
  [{}, 'Inter-Italic'],
  [{variant: 'title2'}, 'Inter-BoldItalic'],
  [{fontWeight: '$bold'}, 'Inter-BoldItalic'],
] as const)('renders italic text with %j in the font %s instead of using `fontStyle`', (props, fontFamily) => {
  expect(getStyle({...props, style: {fontStyle: 'italic'}})).toMatchObject({fontFamily, fontStyle: 'normal'});
  expect(fonts).toHaveProperty([fontFamily]);
});

// Only sizes from 20 to below 48 lose their line height, and only above scale 1. So title1 at 22
// loses it at 1.3, while time at exactly 48 keeps it.
it.each([
  [{variant: 'title1'}, 1, 28],
  [{variant: 'title1'}, 1.3, undefined],
  [{fontSize: 24, lineHeight: 32}, 2, undefined],
  [{variant: 'body1'}, 2, 20],
  [{variant: 'time'}, 2, 48],
] as const)('with %j and text size %d, has the line height %s', (props, fontScale, lineHeight) => {
  jest.spyOn(PixelRatio, 'getFontScale').mockReturnValue(fontScale);
  expect(getStyle(props).lineHeight).toBe(lineHeight);
});
