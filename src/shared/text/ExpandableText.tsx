import {transparentize} from 'color2k';
import {LinearGradient} from 'expo-linear-gradient';
import {type ReactNode, useState} from 'react';
import {LayoutAnimation, Pressable, StyleSheet, View} from 'react-native';

import {useMobileTranslation} from '@/i18n';
import {Button, Text, useTheme} from '@/ui';
import {getTextScale} from '@/ui/text/textScale';

import {isShortText} from './isShortText';
import {RichText} from './RichText';

interface ExpandableTextProps {
  expandableText: string | null | undefined;
  /** Height while collapsed, at the default font size. */
  height?: number;
  /** From transparent to the color behind the text. */
  gradientColors?: readonly [string, string];
  /** Displayed below the text and collapsed with it. */
  FooterComponent?: ReactNode;
  renderAsHtml?: boolean;
  /** With `renderAsHtml`: the text is Markdown instead of HTML. */
  isMarkDown?: boolean;
}

const BUTTON_HEIGHT = 32;

/** Collapses long texts behind a "Read more" button. */
export function ExpandableText({
  expandableText,
  height: usualHeight = 100,
  gradientColors,
  FooterComponent,
  renderAsHtml = false,
  isMarkDown = true,
}: ExpandableTextProps) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {surfacePrimary} = useTheme().color;
  const [isExpanded, setIsExpanded] = useState(false);
  if (!expandableText) return null;
  const height = usualHeight * getTextScale();

  const content = (
    <>
      {renderAsHtml ? <RichText text={expandableText} isMarkdown={isMarkDown} /> : <Text>{expandableText}</Text>}
      {FooterComponent}
    </>
  );
  if (isShortText(expandableText)) return content;

  const toggle = () => {
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    setIsExpanded(!isExpanded);
  };
  return (
    <View>
      {/* Touch only. Screen readers and keyboards use the button below. */}
      <Pressable accessible={false} tabIndex={-1} onPress={toggle} style={[styles.box, !isExpanded && {height}]}>
        {content}
        {!isExpanded && (
          <LinearGradient
            colors={gradientColors ?? [transparentize(surfacePrimary.val, 1), surfacePrimary.val]}
            // Fully opaque behind the button.
            locations={[0, 1 - BUTTON_HEIGHT / height]}
            style={[styles.fade, {height}]}
            pointerEvents="none"
          />
        )}
      </Pressable>
      <Button
        size="sm"
        colorVariant="secondary"
        alignSelf="center"
        text={isExpanded ? t('read_less') : t('read_more')}
        aria-expanded={isExpanded}
        onPress={toggle}
        {...(isExpanded ? {mt: '$8'} : {position: 'absolute', bottom: 0, zIndex: 1})}
      />
    </View>
  );
}

const styles = StyleSheet.create({box: {overflow: 'hidden'}, fade: {position: 'absolute', top: 0, left: 0, right: 0}});
