/*
 * Edits the stored draft of a comment and sends it, either to the post or as a reply. Text passes
 * through the mention input, and while that reports a keyword, suggestions replace the reply
 * banner and the media preview. `submit` sends the draft and, on success, closes the keyboard and
 * moves the screen to the result. The field and its buttons are locked or busy during sending.
 */
import type {ComponentRef, Ref} from 'react';
import {StyleSheet} from 'react-native';

import {useIsMounted} from '@/core/react/useIsMounted';
import {useMessengerTranslation, useMobileTranslation} from '@/i18n';
import {AttachmentsPreview, useMediaMenu} from '@/shared/media';
import {useMentionInput} from '@/shared/mentions';
import {KeyboardStickyView} from '@/shared/screen';
import {IconButton, Text, XStack} from '@/ui';
import {useCombinedRefs} from '@/ui/inputs/useCombinedRefs';
import {ButtonsWrapper, inputStyles, MessageInput} from '@/ui/messenger';

import {GroupPostMentionSuggestions} from '../writing/GroupPostMentionSuggestions';
import {type CommentDraft, type ReplyTarget, useCommentDraft} from './commentDraft';
import {useSendComment} from './useSendComment';

/** Wait until the keyboard is open. */
const KEYBOARD_DELAY_MS = 500;
/** Wait until the new comment is rendered. */
const RENDER_DELAY_MS = 100;

export type CommentField = ComponentRef<typeof MessageInput>;

interface GroupPostScreenCommentInputProps {
  clientGroupId: string;
  postId: string;
  draft: CommentDraft;
  /** Set if the screen shows a single comment. All input is a reply to it. */
  onlyComment?: ReplyTarget;
  innerRef: Ref<CommentField>;
  scrollToEnd: () => void;
  /**
   * Called after a reply was sent, with the ID of the comment it answers, not of the new reply.
   */
  onReplied: (commentId: string) => void;
  /** The post or comment was deleted. Show the field only if it holds a draft. */
  isMissing?: boolean;
}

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
  const isMounted = useIsMounted();
  // The draft's record holds the input, not local state. Unsent text therefore outlives this
  // component, and a reply target set through `draft.replyTo` elsewhere shows up here.
  const {text, media, replyingTo, setText, setMedia, persistedDraft} = useCommentDraft(draft);
  const {openMenu, isPicking, menu} = useMediaMenu({onSelect: setMedia, canRecord: true, field: draft.record.key});
  const {keyword, selectMention, inputProps} = useMentionInput({value: text, onChange: setText});
  // The screen and the mention input both need the field, so one ref serves both.
  const field = useCombinedRefs(innerRef, inputProps.ref);
  // On the screen of a single comment, that comment wins over any target stored in the draft.
  const replyingComment = onlyComment ?? replyingTo;
  // Spaces alone can't be sent, but media without text can.
  const canSend = text.trim() !== '' || media !== null;

  // Undefined for a new comment on the post.
  const repliesTo = replyingComment?.id;
  const {isSending, send} = useSendComment({clientGroupId, postId, draft, persistedDraft, repliesTo});
  const submit = async () => {
    // If sending fails, the field keeps its focus. The mounted check has to come after the wait,
    // because the user may have left the screen in the meantime.
    if (!(await send({body: text.trim(), media})) || !isMounted()) return;
    field.current?.blur();
    // Still the target from the render in which sending began, even if the draft has been cleared
    // by now.
    if (replyingComment) onReplied(replyingComment.id);
    else setTimeout(scrollToEnd, RENDER_DELAY_MS);
  };
  // Runs 500 ms after the focus, so it reads the record directly. `replyingTo` from the render
  // could be out of date by then.
  const showLatest = () => {
    // After a tap on "Reply", the screen scrolls to that comment instead.
    if (!onlyComment && !draft.record.read().replyingTo) scrollToEnd();
  };
  // Drops only the target. The text and media stay and would then be sent as a comment on the
  // post.
  const stopReplying = () => {
    draft.replyTo(null);
    field.current?.blur();
  };

  // Stays below the hooks, since React needs them to run in the same order on each render.
  if (isMissing && !canSend) return null;
  return (
    <KeyboardStickyView>
      {keyword === undefined || isSending ? (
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
        {!media && (
          <ButtonsWrapper marginHorizontal={0}>
            <IconButton
              icon="PictureIcon"
              aria-label={t('add_image_or_video')}
              disabled={isSending}
              loading={isPicking}
              onPress={openMenu}
            />
            {menu}
          </ButtonsWrapper>
        )}
        <MessageInput
          {...inputProps}
          ref={field}
          testID="GroupPostScreenCommentInput"
          accessibilityLabel={t('add_comment')}
          placeholder={t('add_comment')}
          editable={!isSending}
          onFocus={() => setTimeout(showLatest, KEYBOARD_DELAY_MS)}
        />
        {canSend && (
          <ButtonsWrapper marginHorizontal={0}>
            <IconButton
              icon="SendIcon"
              aria-label={tMessenger('send')}
              disabled={isPicking}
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
  /** Empty while loading. */
  name: string;
  /**
   * Undefined hides the button, either because the target is fixed or because sending has begun.
   */
  onClose: (() => void) | undefined;
}

/**
 * The minimum height reserves the banner's space while the name is empty, so its arrival doesn't
 * shift the layout.
 */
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

const styles = StyleSheet.create({suggestions: {boxShadow: '0px -2px 12px rgba(0, 0, 0, 0.12)'}});
