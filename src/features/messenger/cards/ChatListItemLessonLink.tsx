/*
 * Shows a message that links to a lesson as a card in the sender's message row. A press opens the
 * lesson screen and passes it the lesson object itself, not just an id.
 */
import {useNavigation} from '@react-navigation/native';
import {memo} from 'react';
import {StyleSheet, View} from 'react-native';

import {useMessengerTranslation} from '@/i18n';
import {Avatar, Icon, ListItem} from '@/ui';

import {ItemRow} from '../bubble/ItemRow';
import type {LessonLinkItemProps} from '../model/chatItem.types';

export const ChatListItemLessonLink = memo(function ChatListItemLessonLink({
  message,
  isOwn,
  lesson,
}: LessonLinkItemProps) {
  const {t} = useMessengerTranslation({keyPrefix: 'conversation.chat'});
  const navigation = useNavigation();
  // Attachments without a poster are skipped, so the first one that has a poster supplies it. It
  // is used only if the lesson has no cover thumbnail.
  const poster = lesson.attachments?.find(({posterPublicPath}) => posterPublicPath)?.posterPublicPath;
  return (
    <ItemRow isOwn={isOwn} message={message}>
      <View style={styles.card}>
        <ListItem
          title={lesson.name}
          subtitle={t('lesson_link_subtitle')}
          startComponent={<Avatar size="sm" src={lesson.coverImage?.thumbnailPath || poster} />}
          endComponent={<Icon name="ChevronRightIcon" size="$20" />}
          size="fit"
          showDivider={false}
          backgroundColor={isOwn ? '$chatBubbleBackground' : '$surfaceTertiary'}
          px="$12"
          onPress={() => navigation.navigate('RichContentLessonScreen', {lesson})}
        />
      </View>
    </ItemRow>
  );
});

/**
 * The hidden overflow clips the list item's square background to the rounded corners.
 */
const styles = StyleSheet.create({card: {width: '80%', borderRadius: 12, overflow: 'hidden'}});
