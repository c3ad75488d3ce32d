/*
 * Resolves one kind of style prop per case against the default colours.
 */
import {splitStyleProps} from './styleProps';
import {vuiColorTokens} from './tokens';

// Tokens depend on the property: `$48` exists for `width` but not for `padding`. In the last case
// both names write `backgroundColor`, so the order of the props decides.
it.each([
  ['a space token', {p: '$16', mx: '$true', gap: '$64'}, {padding: 16, marginHorizontal: 16, gap: 64}],
  ['a size token', {w: '$48', minHeight: '$24'}, {width: 48, minHeight: 24}],
  ['a radius token', {br: '$0'}, {borderRadius: 0}],
  ['a colour token', {bg: '$black'}, {backgroundColor: '#0D1717'}],
  ['a colour token with its group', {borderColor: '$color.borderSecondary'}, {borderColor: '#D2D5D5'}],
  ['font tokens', {fontSize: '$15', lineHeight: '$20'}, {fontSize: 15, lineHeight: 20}],
  ['a font weight to a font family', {fontWeight: '$bold'}, {fontFamily: 'Inter-Bold'}],
  [
    'plain values',
    {width: '50%', padding: 3, color: 'white', zIndex: 1},
    {width: '50%', padding: 3, color: 'white', zIndex: 1},
  ],
  [
    'two names of the same property to the later value',
    {backgroundColor: '$white', bg: '$black'},
    {backgroundColor: '#0D1717'},
  ],
])('resolves %s', (_what, props, style) => {
  // Each case also carries `testID`, which isn't a style prop and must come back in `rest`.
  expect(splitStyleProps({...props, testID: 'kept', flex: undefined}, vuiColorTokens)).toEqual({
    style,
    rest: {testID: 'kept'},
  });
});
