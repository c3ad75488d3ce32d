import type {ComponentRef, Ref} from 'react';
import {StyleSheet} from 'react-native';

import {useIsMounted} from '@/core/react/useIsMounted';
import {useMessengerTranslation, useMobileTranslation} from '@/i18n';
import {AttachmentsPreview, type PickedMedia, useMediaMenu} from '@/shared/media';
import {useMentionInput} from '@/shared/mentions';
import {KeyboardStickyView} from '@/shared/screen';
import {IconButton, Text, XStack} from '@/ui';
import {useCombinedRefs} from '@/ui/inputs/useCombinedRefs';
import {ButtonsWrapper, inputStyles, MessageInput} from '@/ui/messenger';

import {GroupPostMentionSuggestions} from '../writing/GroupPostMentionSuggestions';
import {type CommentDraft, type ReplyTarget, useCommentDraft} from './commentDraft';
import {useSendComment} from './useSendComment';

/** By then the keyboard stands. */
const KEYBOARD_OPENS_IN_MS = 500;
/** By then the new comment is drawn. */
const COMMENT_SHOWS_IN_MS = 100;

export type CommentField = ComponentRef<typeof MessageInput>;

interface GroupPostScreenCommentInputProps {
  clientGroupId: string;
  postId: string;
  draft: CommentDraft;
  /** The one comment that the screen is about: whatever is written answers it. */
  onlyComment?: ReplyTarget;
  innerRef: Ref<CommentField>;
  scrollToEnd: () => void;
  onReplied: (commentId: string) => void;
  /** What it would be about is gone: only what is half written still shows. */
  isMissing?: boolean;
}

/** Where one writes a comment, or a reply, with a picture or a video. */
export function GroupPostScreenCommentInput({
  clientGroupId,
  postId,
  draft,
  onlyComment,
  innerRef,
  scrollToEnd,
  onReplied,
  isMissing = false,
}: GroupPostScreenCommentInputProps) {
  const {t} = useMobileTranslation({keyPrefix: 'groups'});
  const {t: tMessenger} = useMessengerTranslation();
  const isOpen = useIsMounted();
  const {text, media, replyingTo, setText, setMedia, kept} = useCommentDraft(draft);
  const {keyword, selectMention, inputProps} = useMentionInput({value: text, onChange: setText});
  const field = useCombinedRefs(innerRef, inputProps.ref);
  const replyingComment = onlyComment ?? replyingTo;
  const canSend = text.trim() !== '' || media !== null;

  const repliesTo = replyingComment?.id;
  const {isSending, send} = useSendComment({clientGroupId, postId, draft, kept, repliesTo});
  const submit = async () => {
    if (!(await send({body: text.trim(), media})) || !isOpen()) return;
    field.current?.blur();
    if (replyingComment) onReplied(replyingComment.id);
    else setTimeout(scrollToEnd, COMMENT_SHOWS_IN_MS);
  };
  const showLatest = () => {
    // A press on "Reply" has focused the field, and brings that comment into sight.
    if (!onlyComment && !draft.record.read().replyingTo) scrollToEnd();
  };
  const stopReplying = () => {
    draft.answer(null);
    field.current?.blur();
  };

  if (isMissing && !canSend) return null;
  return (
    <KeyboardStickyView>
      {keyword === undefined ? (
        <>
          {replyingComment && (
            <ReplyBanner name={replyingComment.name} onClose={onlyComment || isSending ? undefined : stopReplying} />
          )}
          {media && <AttachmentsPreview sources={[media]} uploading={isSending} onRemove={() => setMedia(null)} />}
        </>
      ) : (
        <GroupPostMentionSuggestions
          clientGroupId={clientGroupId}
          keyword={keyword}
          onSelect={selectMention}
          style={styles.suggestions}
        />
      )}
      <XStack style={inputStyles.inputs}>
        {!media && <AddMediaButton field={draft.record.key} isDisabled={isSending} onSelect={setMedia} />}
        <MessageInput
          {...inputProps}
          ref={field}
          testID="GroupPostScreenCommentInput"
          accessibilityLabel={t('add_comment')}
          placeholder={t('add_comment')}
          editable={!isSending}
          onFocus={() => setTimeout(showLatest, KEYBOARD_OPENS_IN_MS)}
        />
        {canSend && (
          <ButtonsWrapper marginHorizontal={0}>
            <IconButton
              icon="SendIcon"
              aria-label={tMessenger('send')}
              loading={isSending}
              onPress={() => void submit()}
            />
          </ButtonsWrapper>
        )}
      </XStack>
    </KeyboardStickyView>
  );
}

interface ReplyBannerProps {
  /** Empty until it is known. */
  name: string;
  onClose: (() => void) | undefined;
}

function ReplyBanner({name, onClose}: ReplyBannerProps) {
  const {t} = useMobileTranslation();
  return (
    <XStack pl="$16" pr="$8" minHeight={40} ai="center" jc="space-between" bg="$surfaceSecondary">
      <Text variant="subtitle2" color="$textSecondary" numberOfLines={1} fs={1}>
        {name && t('groups.replying_to', {name})}
      </Text>
      {onClose && <IconButton icon="CloseIcon" size="sm" aria-label={t('common.close')} onPress={onClose} />}
    </XStack>
  );
}

interface AddMediaButtonProps {
  /** As for `useMediaMenu`. */
  field: string;
  isDisabled: boolean;
  onSelect: (media: PickedMedia) => void;
}

function AddMediaButton({field, isDisabled, onSelect}: AddMediaButtonProps) {
  const {t} = useMobileTranslation({keyPrefix: 'groups'});
  const {openMenu, isPicking, menu} = useMediaMenu({onSelect, canRecord: true, field});
  return (
    <ButtonsWrapper marginHorizontal={0}>
      <IconButton
        icon="PictureIcon"
        aria-label={t('add_image_or_video')}
        disabled={isDisabled}
        loading={isPicking}
        onPress={openMenu}
      />
      {menu}
    </ButtonsWrapper>
  );
}

const styles = StyleSheet.create({suggestions: {boxShadow: '0px -2px 12px rgba(0, 0, 0, 0.12)'}});
