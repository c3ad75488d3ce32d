/*
 * Draws a round avatar: the image if there is a URL, otherwise the initials of the name on a grey
 * background. An empty URL counts as none. `dimmed` takes effect in either case, as a translucent
 * veil over the image or as lighter greys behind and in the initials. The icon sits outside the
 * circle, whose hidden overflow would otherwise clip it.
 */
import type {ReactNode} from 'react';
import {type StyleProp, StyleSheet, Text, View, type ViewStyle} from 'react-native';

import {CacheableImage} from '../display/CacheableImage';
import {themeColors} from '../legacy/colors';
import {getInitialsFromName} from '../text/capitals';
import {getFont} from './typography';

interface AvatarProps {
  fullName: string;
  avatarUrl?: string | null;
  size: number;
  style?: StyleProp<ViewStyle>;
  /** Displayed on top of the image; positions itself. */
  icon?: ReactNode;
  /** For inactive users. */
  dimmed?: boolean;
}

const {gray} = themeColors;

export function Avatar({fullName, avatarUrl, size, style, icon, dimmed = false}: AvatarProps) {
  // Shared by the frame and the image. A size of 40 gives a radius of 20, and initials of about
  // 13.3.
  const circle = {width: size, height: size, borderRadius: size / 2};
  const initialsBackground = dimmed ? gray[100] : gray[300];
  return (
    <View>
      <View style={[styles.circle, circle, {backgroundColor: avatarUrl ? gray[100] : initialsBackground}, style]}>
        {avatarUrl ? (
          <>
            <CacheableImage alt="" uri={avatarUrl} contentFit="contain" style={circle} />
            {dimmed && <View style={[StyleSheet.absoluteFill, styles.veil]} />}
          </>
        ) : (
          <Text
            maxFontSizeMultiplier={1}
            style={[getFont('semiBold'), {fontSize: size / 3, color: dimmed ? gray[400] : gray[600]}]}
          >
            {getInitialsFromName(fullName)}
          </Text>
        )}
      </View>
      {icon}
    </View>
  );
}

const styles = StyleSheet.create({
  circle: {overflow: 'hidden', alignItems: 'center', justifyContent: 'center'},
  veil: {backgroundColor: gray[200], opacity: 0.7},
});
