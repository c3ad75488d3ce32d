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
  /** While collapsed, for texts of the usual size. */
  height?: number;
  /** From clear to the colour of the surface that the text stands on. */
  gradientColors?: readonly [string, string];
  /** Follows the text and collapses with it. */
  FooterComponent?: ReactNode;
  renderAsHtml?: boolean;
  /** With `renderAsHtml`: whether the text is Markdown, not HTML yet. */
  isMarkDown?: boolean;
}

const BUTTON_HEIGHT = 32;

/** A long text that shows its beginning until it is opened. A short one shows whole. */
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
      {/* For a finger alone: the button below says the same to everybody. */}
      <Pressable accessible={false} tabIndex={-1} onPress={toggle} style={[styles.box, !isExpanded && {height}]}>
        {content}
        {!isExpanded && (
          <LinearGradient
            colors={gradientColors ?? [transparentize(surfacePrimary.val, 1), surfacePrimary.val]}
            // No line shows behind the button.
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
