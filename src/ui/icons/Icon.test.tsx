/*
 * Tests Icon through its rendered output rather than its internals. The draw helper renders an
 * icon and reduces the tree to a size and a list of paths with colours, which the cases compare
 * with theme tokens or with a second drawing. The last case checks the registry against the files
 * on disk.
 */
import {render, screen} from '@testing-library/react-native';
import {existsSync} from 'node:fs';
import type {ReactTestRendererJSON} from 'react-test-renderer';

import {vuiColorTokens} from '../theme/tokens';
import {VexiaThemeProvider} from '../theme/VexiaThemeProvider';
import {Icon, type IconProps} from './Icon';
import {iconComponents, iconMap} from './registry';

const vuiConfig = {} as Parameters<typeof VexiaThemeProvider>[0]['vuiConfig'];

type Drawn = Omit<ReactTestRendererJSON, 'children'> & {children: Drawn[]};

/** Returns the icon's size and the colours of its shapes. */
function draw(props: IconProps) {
  render(<Icon {...props} />);
  // The cast narrows the type to a single root whose children are elements, which the code below
  // relies on.
  const surface = screen.toJSON() as unknown as Drawn;
  // Shapes sit one level down, inside groups. A stroked shape reports its stroke colour and any
  // other its fill.
  return {
    size: [surface.props.bbWidth, surface.props.bbHeight],
    shapes: surface.children
      .flatMap(group => group.children)
      .map(({props: {d, fill, stroke}}) => ({d, paint: (stroke ?? fill).payload})),
  };
}

/**
 * Colours appear in the tree as signed 32-bit numbers with full opacity, and "| 0" makes the
 * parsed value signed: #000000 becomes ff000000, which is -16777216. The input needs six hex
 * digits.
 */
const argb = (hex: string) => parseInt(`ff${hex.slice(1)}`, 16) | 0;

// Covers the defaults, tokens with and without a dollar sign, and a plain number. The last row
// passes a colour that is no token, which falls back to textPrimary; the cast gets it past the
// type check.
it.each([
  [{}, 24, vuiColorTokens.textPrimary],
  [{size: '$16', color: '$textSecondary'}, 16, vuiColorTokens.textSecondary],
  [{size: '$true', color: 'white'}, 16, vuiColorTokens.white],
  [{size: 34, color: '$white'}, 34, vuiColorTokens.white],
  [{size: 20, color: '#ff0000' as 'white'}, 20, vuiColorTokens.textPrimary],
] as const)('draws %j', (look, side, color) => {
  const {size, shapes} = draw({name: 'SearchIcon', ...look});
  expect(size).toEqual([side, side]);
  expect(shapes.map(shape => shape.paint)).toEqual([argb(color)]);
});

it('uses the coach’s colours', () => {
  const branded = (primary: string) => (
    <VexiaThemeProvider vuiConfig={vuiConfig} userRole="Client" coachTheme={{primary, fontOnPrimary: '#fff'}}>
      <Icon name="StarIcon" color="$coachPrimary" />
    </VexiaThemeProvider>
  );
  // The icon's own props stay equal between the two renders, so the new colour has to reach the
  // memoised component through the theme.
  const {rerender} = render(branded('#d9583b'));
  expect(JSON.stringify(screen.toJSON())).toContain(String(argb('#d9583b')));
  rerender(branded('#104080'));
  expect(JSON.stringify(screen.toJSON())).toContain(String(argb('#104080')));
});

it.each([
  ['ActivitiesIcon', 'outlined'],
  ['ChatIcon', 'outlined'],
  ['GroupsIcon', 'outlined'],
  ['LeadIcon', 'outlined'],
  ['NoteIcon', 'outlined'],
  ['NutritionIcon', 'outlined'],
  ['ProfileSquareIcon', 'filled'],
  ['StarIcon', 'outlined'],
  ['ThumbsDownIcon', 'outlined'],
  ['ThumbsUpIcon', 'outlined'],
  ['TodayIcon', 'filled'],
] as const)('draws %s %s unless asked otherwise', (name, standard) => {
  const other = standard === 'filled' ? 'outlined' : 'filled';
  expect(draw({name})).toEqual(draw({name, variant: standard}));
  // Without this, an icon that ignores variant would pass too.
  expect(draw({name})).not.toEqual(draw({name, variant: other}));
});

it('passes `aria-label` on as `accessibilityLabel`', () => {
  render(<Icon name="CloseIcon" aria-label="Close" />);
  expect(screen.root.props.accessibilityLabel).toBe('Close');
});

it('always draws the handshake icon in black', () => {
  expect(draw({name: 'ShakeHandsIcon', color: '$white'}).shapes.map(shape => shape.paint)).toEqual([argb('#000000')]);
});

it('lists every icon once, with an existing source file', () => {
  // Adding or removing an icon means changing this count.
  expect(Object.keys(iconMap)).toHaveLength(134);
  // Compares order as well as names; a name listed twice would make the first list longer.
  expect(iconComponents.map(({name}) => name)).toEqual(Object.keys(iconMap));
  expect(iconComponents.filter(({fileName}) => !existsSync(`${__dirname}/${fileName}`))).toEqual([]);
});
