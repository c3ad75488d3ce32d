/*
 * Renders a pill with an optional dot or icon, a label, a trailing icon and a delete button. The
 * variant and the two colour props are first reduced to a border, a fill and a content colour,
 * which the row and its container then share. Without a press handler the container is a plain
 * view; otherwise it is a `Pressable` that darkens while pressed.
 */
import {darken} from 'color2k';
import type {ReactNode} from 'react';
import {Pressable, type PressableProps, type StyleProp, type TextStyle, View, type ViewStyle} from 'react-native';

import {type GlyphName, glyphs} from '../legacy/glyphs';
import {MaterialCommunityIcons} from '../legacy/LegacyIcon';
import {Box} from './Box';
import {ColorDot} from './ColorDot';
import {MessengerIconButton} from './MessengerIconButton';
import {Palette} from './tokens';
import {B1} from './typography';

/**
 * Plain strings are excluded from the free-form content, so a string icon has to be a glyph name
 * and typos fail to compile.
 */
type ChipIcon = GlyphName | Exclude<ReactNode, string>;

interface ChipProps extends Omit<PressableProps, 'style' | 'children' | 'onPress'> {
  label?: ReactNode;
  /**
   * Applies only to string labels; any other node is rendered as it is.
   */
  labelStyles?: StyleProp<TextStyle>;
  /** Replaces `icon`. */
  colorDot?: string;
  icon?: ChipIcon;
  iconAfter?: ChipIcon;
  iconSize?: number;
  /** Shows a delete button. Without `onPress`, pressing anywhere deletes. */
  onDelete?: () => void;
  /** The delete button's accessibility label. */
  deleteLabel?: string;
  onPress?: () => void;
  variant?: 'outlined' | 'default';
  size?: 'small' | 'medium';
  /** The background or, for outlined chips, the border and content. */
  color?: string;
  contentColor?: string;
  style?: StyleProp<ViewStyle>;
  /** Replaces the label, icons and delete button. */
  children?: ReactNode;
}

/**
 * `height` is the row's minimum. With padding and the border of 1, a medium chip is at least 18 +
 * 2 × 7 + 2 = 34 high, and a small one 16 + 2 × 4 + 2 = 26.
 */
const sizes = {
  small: {height: 16, icon: 16, gap: 'xxSmall', paddingVertical: 4, paddingHorizontal: 8},
  medium: {height: 18, icon: 18, gap: 'xSmall', paddingVertical: 7, paddingHorizontal: 9},
} as const;

const DARK = '#333';
const LIGHT = '#FFF';

export function Chip({
  label,
  labelStyles,
  colorDot,
  icon,
  iconAfter,
  onDelete,
  deleteLabel,
  onPress = onDelete,
  variant = 'default',
  size = 'medium',
  iconSize = sizes[size].icon,
  color,
  contentColor,
  style,
  children,
  ...props
}: ChipProps) {
  const isOutlined = variant === 'outlined';
  const measures = sizes[size];
  const border = color ?? Palette.greyMedium;
  const fill = isOutlined ? LIGHT : border;
  // An explicit content colour wins. Otherwise a filled chip with `color: '#EB5757'` gets white
  // content and an outlined one gets `#EB5757` itself; without a colour, both branches yield
  // undefined and fall through to `#333`.
  const content = contentColor ?? (isOutlined ? color : color && LIGHT) ?? DARK;

  const chipStyle = {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    alignSelf: 'flex-start',
    maxWidth: '100%',
    borderRadius: 99999,
    borderWidth: 1,
    borderColor: border,
    paddingVertical: measures.paddingVertical,
    paddingHorizontal: measures.paddingHorizontal,
  } as const;

  // Null or undefined children still give the standard row.
  const row = children ?? (
    <Box direction="row" alignItems="center" minHeight={measures.height} gap={measures.gap} maxWidth="100%">
      {colorDot ? (
        <ColorDot color={colorDot} size={measures.icon} />
      ) : (
        renderIcon(icon, iconSize, content, {marginRight: -2})
      )}
      {typeof label === 'string' ? (
        <B1
          text={label}
          fontWeight="semiBold"
          color={content}
          numberOfLines={1}
          style={[{fontSize: 14, lineHeight: 16, flexShrink: 1, textTransform: 'none'}, labelStyles]}
        />
      ) : (
        label
      )}
      {renderIcon(iconAfter, iconSize, content, {marginLeft: -2})}
      {onDelete && (
        <MessengerIconButton
          icon="close-circle-outline"
          aria-label={deleteLabel}
          size="small"
          color={content}
          iconSize={measures.icon}
          hitSlop={15}
          onPress={onDelete}
          style={{padding: 0, marginLeft: -2, height: size === 'small' ? 16 : undefined}}
        />
      )}
    </Box>
  );

  // `onPress` defaults to `onDelete`, so this branch is reached only when the chip has neither.
  if (!onPress) return <View style={[chipStyle, {backgroundColor: fill}, style]}>{row}</View>;
  // An outlined chip is white as a plain view, but lets the background through when it can be
  // pressed.
  const resting = isOutlined ? 'transparent' : fill;
  // `props` is spread before `onPress` and `style`, so it can replace the role and hit area but
  // not those two.
  return (
    <Pressable
      // Browsers don't allow nested buttons.
      accessibilityRole={onDelete ? undefined : 'button'}
      hitSlop={{top: 7, bottom: 7}}
      {...props}
      onPress={onPress}
      style={({pressed}) => [
        chipStyle,
        {backgroundColor: pressed ? (isOutlined ? 'rgba(0, 0, 0, 0.2)' : darken(fill, 0.2)) : resting},
        style,
      ]}
    >
      {row}
    </Pressable>
  );
}

const isGlyph = (icon: ChipIcon): icon is GlyphName => typeof icon === 'string' && icon in glyphs;

/**
 * The negative margins passed in offset part of the row's gap: in a medium chip, 8 − 2 leaves 6
 * between icon and label.
 */
function renderIcon(icon: ChipIcon, size: number, color: string, margin: ViewStyle) {
  // Elements and empty values are returned untouched, so size, colour and margin affect only named
  // icons.
  if (!isGlyph(icon)) return icon;
  return (
    <View style={[{height: size, overflow: 'visible'}, margin]}>
      <MaterialCommunityIcons name={icon} size={size} color={color} />
    </View>
  );
}
