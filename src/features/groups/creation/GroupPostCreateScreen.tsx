/*
 * Shows the form for writing a group post, with mentions, one attachment and a character counter.
 * Text and media live in a draft that belongs to the group, not in the screen, so they outlast it;
 * the input, the media menu and the audio button all write to that draft. Submitting passes the
 * trimmed text and the media to `publish`, and leaving with content asks whether to discard it.
 */
import {useNavigation} from '@react-navigation/native';
import {StyleSheet} from 'react-native';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useUser} from '@/core/login/UserContext';
import {useConst} from '@/core/react/useConst';
import {formatLocaleNumber, useMobileTranslation} from '@/i18n';
import {WINDOW_HEIGHT} from '@/platform/windowSize';
import {FormPage} from '@/shared/form';
import {useMediaMenu} from '@/shared/media';
import {getMarkupLength, useMentionInput} from '@/shared/mentions';
import {useConfirmDiscard, useParams} from '@/shared/navigation';
import {StatusBar} from '@/shared/screen';
import {Button, Input, Stack, Text} from '@/ui';

import {GroupPostMentionSuggestions} from '../writing/GroupPostMentionSuggestions';
import {AddAudioButton} from './AddAudioButton';
import {openPostDraft, usePostDraft} from './postDraft';
import {SelectedMedia} from './SelectedMedia';
import {usePublishPost} from './usePublishPost';

/**
 * Compared with the length from `getMarkupLength`, not with the length of the raw text, in which a
 * mention also carries an id.
 */
const BODY_LIMIT = 1000;
/** On small phones, leave space for the mention suggestions above the keyboard. */
const FIELD_HEIGHT = Math.min(160, 0.19 * WINDOW_HEIGHT);

export function GroupPostCreateScreen() {
  const {clientGroupId, onPostCreated} = useParams('GroupPostCreateScreen');
  const navigation = useNavigation();
  const {t} = useMobileTranslation({keyPrefix: 'groups'});
  const {t: tCommon} = useMobileTranslation({keyPrefix: 'common'});
  const {isCoach} = useUser();
  const {trackEvent} = useAnalyticsTracker();
  // Opened once for the life of the screen, so that later renders keep the same draft object.
  const draft = useConst(() => openPostDraft(clientGroupId));
  const {text, media, setText, setMedia, persistedDraft} = usePostDraft(draft);
  const {openMenu, isPicking, menu} = useMediaMenu({onSelect: setMedia, canRecord: true, field: draft.record.key});
  const {keyword, selectMention, inputProps} = useMentionInput({value: text, onChange: setText});
  const {isPublishing, publish, discard} = usePublishPost({
    clientGroupId,
    draft,
    persistedDraft,
    // The screen goes back first, and only then is the opener told about the new post.
    close: () => {
      navigation.goBack();
      onPostCreated?.();
    },
  });

  const length = getMarkupLength(text);
  const isTooLong = length > BODY_LIMIT;
  // Nothing can be published while the gallery or camera is open, as the media may still change.
  // Without media, a length of 0 or 1001 blocks publishing and 1000 allows it.
  const canPublish = (media !== null || (length > 0 && !isTooLong)) && !isPicking;
  // Grouping is off, so the counter reads "1000 / 1000" without a thousands separator.
  const counter = `${formatLocaleNumber(length, {isGrouped: false})} / ${formatLocaleNumber(BODY_LIMIT, {isGrouped: false})}`;

  // There is no question during publishing: the user can leave, and the post is still sent. An
  // empty form closes without asking too.
  useConfirmDiscard((media !== null || length > 0) && !isPublishing, {
    title: t('discard_post_confirm_title'),
    description: t('discard_post_confirm_message'),
    submitLabel: tCommon('discard'),
    onDiscard: discard,
  });
  const submit = () => {
    trackEvent({feature: 'Groups', action: 'PostCreated', pageOrScreen: 'CreatePostScreen'});
    // The draft keeps the text as typed; only the sent body loses the spaces around it.
    void publish({body: text.trim(), media});
  };

  return (
    <>
      <StatusBar style="dark" />
      <FormPage
        submitLabel={t('create_post')}
        disabled={!canPublish}
        loading={isPublishing}
        onSubmit={submit}
        gap="$12"
      >
        <Stack>
          <Input
            {...inputProps}
            multiline
            height={FIELD_HEIGHT}
            placeholder={t('add_content')}
            aria-label={t('add_content')}
            editable={!isPublishing}
            isErroring={isTooLong}
          />
          <Text variant="caption1" ta="right" mt="$4" color={isTooLong ? '$textError' : '$textSecondary'}>
            {counter}
          </Text>
        </Stack>
        <GroupPostMentionSuggestions
          clientGroupId={clientGroupId}
          keyword={keyword}
          onSelect={selectMention}
          style={styles.suggestions}
        />
        {media ? (
          <SelectedMedia media={media} isBusy={isPublishing} onRemove={() => setMedia(null)} />
        ) : (
          <>
            <Button
              colorVariant="secondary"
              jc="flex-start"
              startComponent={<Button.Icon name="PictureIcon" />}
              text={t('add_image_or_video')}
              disabled={isPublishing}
              loading={isPicking}
              onPress={openMenu}
            />
            {menu}
            {isCoach && <AddAudioButton isDisabled={isPublishing} onSelect={setMedia} />}
          </>
        )}
      </FormPage>
    </>
  );
}

const styles = StyleSheet.create({suggestions: {borderRadius: 16, boxShadow: '0px 2px 12px rgba(0, 0, 0, 0.12)'}});
