import {transparentize} from 'color2k';
import type {ReactNode} from 'react';
import {Pressable, type PressableProps, StyleSheet, View} from 'react-native';

import {Linkify} from '@/shared/text';
import {Text} from '@/ui';

import {type StoryContent, toStyle} from './storyContent';

/** Fits on the smallest phone. Must be the same on all devices, or the text would wrap differently and move. */
const MAX_WIDTH = 288;

/** Shared with the text editor. */
export const textBox = {
  maxWidth: MAX_WIDTH,
  paddingHorizontal: 16,
  paddingVertical: 12,
  borderRadius: 16,
  backgroundColor: transparentize('black', 0.1),
};

export const StoryTextBox = ({text}: {text: string}) => (
  <View style={textBox}>
    {/* The text is part of the image, so it ignores the font size setting. */}
    <Text color="$white" maxFontSizeMultiplier={1}>
      <Linkify>{text}</Linkify>
    </Text>
  </View>
);

/** Places the top left corner of its content at the center of the story. */
export const FromCenter = ({children}: {children: ReactNode}) => (
  <View style={styles.middle} pointerEvents="box-none">
    {children}
  </View>
);

interface StoryTextProps {
  content: StoryContent | null;
  /** Handles taps next to the text's links. */
  pressable: PressableProps;
}

export function StoryText({content, pressable}: StoryTextProps) {
  if (!content?.text.trim()) return null;
  const {text, textTransform} = content;
  return (
    <FromCenter>
      <Pressable
        {...pressable}
        role="none"
        accessible={false}
        style={[styles.box, textTransform && {transform: toStyle(textTransform)}]}
      >
        <StoryTextBox text={text} />
      </Pressable>
    </FromCenter>
  );
}

const styles = StyleSheet.create({
  box: {outlineWidth: 0},
  middle: {position: 'absolute', left: '50%', top: '50%', width: MAX_WIDTH, alignItems: 'flex-start'},
});
