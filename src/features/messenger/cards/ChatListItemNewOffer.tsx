/*
 * Shows an offer in the conversation, as a card with image and preview if the coach has
 * `productOfferAutomation`, otherwise as a compact row. The outer component decides once whether
 * the offer can be opened and passes the handler down. Both layouts take their background from the
 * same hook, and the preview fades into that color.
 */
import {transparentize} from 'color2k';
import {LinearGradient} from 'expo-linear-gradient';
import {memo, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {useCoachFeatures} from '@/core/profile/useProfile';
import {useMessengerTranslation, useMobileTranslation} from '@/i18n';
import {openWithErrorToast, openWithSystem} from '@/shared/links';
import {Badge, Button, Icon, Image, Square, Stack, Text, useTheme, XStack, YStack} from '@/ui';
import {getTextScale} from '@/ui/text/textScale';

import {ItemRow} from '../bubble/ItemRow';
import {MessageText} from '../bubble/MessageText';
import type {LinkedOffer, OfferItemProps} from '../model/chatItem.types';
import {useConversation} from '../model/ConversationContext';

/** Opens the offer in the system browser, as it is bought outside the app. */
export const ChatListItemNewOffer = memo(function ChatListItemNewOffer({message, offer}: OfferItemProps) {
  const {productOfferAutomation} = useCoachFeatures();
  const {isCoach} = useConversation();
  const {link} = offer;
  // Undefined for a coach and for an offer without a link. The layouts read its absence as "not a
  // button", so don't replace it with an empty function.
  const open = !isCoach && link ? () => openWithErrorToast(openWithSystem(link)) : undefined;
  return (
    <ItemRow isOwn={isCoach} message={message}>
      <View style={styles.offer}>
        {productOfferAutomation ? <OfferCard offer={offer} onOpen={open} /> : <OfferRow offer={offer} onOpen={open} />}
      </View>
    </ItemRow>
  );
});

interface OfferProps {
  offer: LinkedOffer;
  /** Only for clients. */
  onOpen?: () => void;
}

/**
 * Returns the name without `$`, because the preview looks it up in the theme's colors, while the
 * layouts add the `$` for their style props.
 */
const useBackground = () => (useConversation().isCoach ? 'chatBubbleBackground' : 'surfaceTertiary');

/**
 * The whole row is the button here. Without `onOpen` it also loses its button role, so a screen
 * reader doesn't announce an action that isn't there.
 */
function OfferRow({offer, onOpen}: OfferProps) {
  const {t} = useMessengerTranslation({keyPrefix: 'conversation.chat'});
  const background = useBackground();
  return (
    <XStack
      accessibilityRole={onOpen && 'button'}
      ai="center"
      gap="$12"
      mih={56}
      px="$12"
      py="$8"
      br="$12"
      bg={`$${background}`}
      pressStyle={{opacity: 0.7}}
      onPress={onOpen}
    >
      <Square size={32} br="$8" bg="$white">
        <Icon name="ShakeHandsIcon" size="$32" />
      </Square>
      <YStack f={1}>
        <Text variant="subtitle1Bold" numberOfLines={1}>
          {offer.title}
        </Text>
        <Text variant="caption1" numberOfLines={1}>
          {t('new_offer')}
        </Text>
      </YStack>
      <Icon name="ChevronRightIcon" size="$20" />
    </XStack>
  );
}

function OfferCard({offer: {title, coverImage, htmlPreview}, onOpen}: OfferProps) {
  const {t} = useMessengerTranslation({keyPrefix: 'conversation.chat'});
  const {t: tMobile} = useMobileTranslation();
  const {isCoach} = useConversation();
  const background = useBackground();
  // The order of the layers matters: image, dark overlay, then title, so that the title stays
  // readable on bright images. The header grows with the text scale, for example to 150 at a scale
  // of 1.5, to leave room for the three title lines.
  return (
    <YStack br="$12" ov="hidden" bg={`$${background}`}>
      {/* The brand color is the fallback for a missing image. */}
      <Stack h={100 * getTextScale()} bg="$coachPrimary">
        {coverImage?.thumbnailPath && (
          <Image source={coverImage.thumbnailPath} contentFit="cover" style={StyleSheet.absoluteFill} />
        )}
        <Stack bg="$black" opacity={0.4} style={StyleSheet.absoluteFill} />
        <View style={[StyleSheet.absoluteFill, styles.title]}>
          <Text variant="title2" color="$textInvertPrimary" ta="center" numberOfLines={3}>
            {title}
          </Text>
        </View>
      </Stack>
      <YStack p="$12" gap="$12">
        {htmlPreview && <Preview text={htmlPreview} />}
        {isCoach && <Badge value={tMobile('leads.lead_state.OfferSent')} size="large" alignSelf="center" />}
        {onOpen && <Button size="sm" text={t('new_offer')} onPress={onOpen} />}
      </YStack>
    </YStack>
  );
}

const PREVIEW_HEIGHT = 100;

/** Fades out if the text is cut off. */
function Preview({text}: {text: string}) {
  // The gradient needs the actual color value instead of a token, and it must equal the card's
  // background for the text to seem to dissolve.
  const color = useTheme().color[useBackground()].val;
  // Set from the height of the inner view, which must not shrink, or it would report the clipped
  // height. A text 140 high gets the fade, one of exactly 100 does not.
  const [isTruncated, setIsCut] = useState(false);
  return (
    <View style={styles.preview}>
      <View onLayout={({nativeEvent}) => setIsCut(nativeEvent.layout.height > PREVIEW_HEIGHT)} style={styles.whole}>
        <MessageText text={text} mayBeHTML />
      </View>
      {isTruncated && (
        <LinearGradient
          colors={[transparentize(color, 1), transparentize(color, 0.25), color]}
          style={styles.fade}
          pointerEvents="none"
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  offer: {width: '80%'},
  title: {alignItems: 'center', justifyContent: 'center', padding: 12},
  preview: {maxHeight: PREVIEW_HEIGHT, overflow: 'hidden'},
  whole: {flexShrink: 0},
  fade: {position: 'absolute', left: 0, right: 0, bottom: 0, height: 40},
});
