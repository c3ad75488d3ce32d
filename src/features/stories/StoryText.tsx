import {transparentize} from 'color2k';
import type {ReactNode} from 'react';
import {Pressable, type PressableProps, StyleSheet, View} from 'react-native';

import {Linkify} from '@/shared/text';
import {Text} from '@/ui';

import {type StoryContent, toStyle} from './storyContent';

/** What the smallest phone has room for. The lines break alike everywhere, or the text would leave its place. */
const MAX_WIDTH = 288;

/** The look of the box, which the coach's text field shares. */
export const textBox = {
  maxWidth: MAX_WIDTH,
  paddingHorizontal: 16,
  paddingVertical: 12,
  borderRadius: 16,
  backgroundColor: transparentize('black', 0.1),
};

export const StoryTextBox = ({text}: {text: string}) => (
  <View style={textBox}>
    {/* Where the coach has put it, and as large: it's a part of the picture. */}
    <Text color="$white" maxFontSizeMultiplier={1}>
      <Linkify>{text}</Linkify>
    </Text>
  </View>
);

/** Lays its content with the top left corner on the middle of the story. */
export const FromMiddle = ({children}: {children: ReactNode}) => (
  <View style={styles.middle} pointerEvents="box-none">
    {children}
  </View>
);

interface StoryTextProps {
  content: StoryContent | null;
  /** What a press beside the text's links does. */
  pressable: PressableProps;
}

/** What the coach has written over a story, where the coach has put it. */
export function StoryText({content, pressable}: StoryTextProps) {
  if (!content?.text.trim()) return null;
  const {text, textTransform} = content;
  return (
    <FromMiddle>
      <Pressable
        {...pressable}
        role="none"
        accessible={false}
        style={[styles.box, textTransform && {transform: toStyle(textTransform)}]}
      >
        <StoryTextBox text={text} />
      </Pressable>
    </FromMiddle>
  );
}

const styles = StyleSheet.create({
  box: {outlineWidth: 0},
  middle: {position: 'absolute', left: '50%', top: '50%', width: MAX_WIDTH, alignItems: 'flex-start'},
});
