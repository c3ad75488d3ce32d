/*
 * Turns HTML or Markdown into native views. Markdown becomes HTML first, so both take the same
 * path through `parseRichText`, whose flat list of blocks is rendered in order. Text blocks become
 * paragraphs of styled runs. Callers can replace the images and have to supply a renderer if
 * embedded pages should show.
 */
import {Fragment, type ReactNode, useMemo, useState} from 'react';
import {StyleSheet} from 'react-native';

import {ClickableLink} from '@/shared/links';
import {Separator, Text, XStack, YStack} from '@/ui';
import {CacheableImage} from '@/ui/display/CacheableImage';
import type {TextProps} from '@/ui/text/Text';

import {Linkify} from './Linkify';
import {markdownToHtml} from './markdownToHtml';
import {parseRichText, type Run, type TextBlock} from './parseRichText';

interface RichTextContentProps {
  text: string;
  isMarkdown?: boolean;
  /** The text has its own title, so its headings are one size smaller. */
  hasTitle?: boolean;
  /** Replaces the default full-width image. */
  renderImage?: (src: string, alt?: string) => ReactNode;
  /** Renders embedded pages. Without it they are left out. */
  renderFrame?: (src: string) => ReactNode;
}

/**
 * Indexed by heading level minus 1. Levels 5 and 6, and level 7 after the shift for `hasTitle`,
 * fall back to the last variant.
 */
const headingVariants = ['title1', 'title2', 'headline', 'subtitle1Bold'] as const;

/**
 * With `hasTitle`, level 1 becomes 2 and so `title2`, while a paragraph has no level and stays
 * one. If `renderImage` returns null, the default image is shown.
 */
export function RichTextContent({
  text,
  isMarkdown = false,
  hasTitle = false,
  renderImage,
  renderFrame,
}: RichTextContentProps) {
  const blocks = useMemo(() => parseRichText(isMarkdown ? markdownToHtml(text) : text), [text, isMarkdown]);
  return (
    <YStack gap="$8">
      {blocks.map((block, index) => (
        <Fragment key={index}>
          {block.kind === 'text' && (
            <Paragraph {...block} heading={block.heading && block.heading + Number(hasTitle)} />
          )}
          {block.kind === 'line' && <Separator />}
          {block.kind === 'image' && (renderImage?.(block.src, block.alt) ?? <InlineImage {...block} />)}
          {block.kind === 'frame' && renderFrame?.(block.src)}
        </Fragment>
      ))}
    </YStack>
  );
}

/**
 * Outside lists, the block is just its text. Inside, the marker gets its own column, indented by
 * 20 for each further list: 0 at depth 1, 20 at depth 2. Later blocks of an item have no marker,
 * but the empty column still indents them.
 */
function Paragraph({runs, heading, depth, marker, isQuote}: TextBlock) {
  const textProps: TextProps = {
    variant: heading ? (headingVariants[heading - 1] ?? 'subtitle1Bold') : 'body1',
    color: isQuote ? '$textSecondary' : '$textPrimary',
  };
  const text = (
    <Text {...textProps} fs={1} accessibilityRole={heading ? 'header' : undefined}>
      {runs.map((run, index) => (
        <TextRun key={index} run={run} textProps={textProps} />
      ))}
    </Text>
  );
  if (depth === 0) return text;
  return (
    <XStack gap="$8" pl={(depth - 1) * 20}>
      <Text miw={18}>{marker}</Text>
      {text}
    </XStack>
  );
}

/**
 * A styled run repeats the `textProps` of its paragraph, so the nested `Text` has the same variant
 * and color.
 */
function TextRun({run: {text, bold, italic, underline, strike, href}, textProps}: {run: Run; textProps: TextProps}) {
  const line = underline && strike ? 'underline line-through' : strike ? 'line-through' : 'underline';
  const shown =
    bold || italic || underline || strike ? (
      <Text
        {...textProps}
        fontWeight={bold ? '$bold' : undefined}
        textDecorationLine={underline || strike ? line : undefined}
        style={italic && styles.italic}
      >
        {text}
      </Text>
    ) : (
      text
    );
  // A run with its own `href` skips `Linkify`, so a URL in its text can't become a link within the
  // link.
  return href ? <ClickableLink href={href}>{shown}</ClickableLink> : <Linkify>{shown}</Linkify>;
}

function InlineImage({src, alt}: {src: string; alt?: string}) {
  // Reserves a plausible height until the real dimensions are known.
  const [aspectRatio, setAspectRatio] = useState(16 / 9);
  return (
    <CacheableImage
      uri={src}
      alt={alt}
      contentFit="contain"
      style={[styles.picture, {aspectRatio}]}
      onDimensionsCalculated={({width, height}) => setAspectRatio(width / height)}
    />
  );
}

const styles = StyleSheet.create({italic: {fontStyle: 'italic'}, picture: {width: '100%', borderRadius: 8}});
