/*
 * Lets a coach put text over a picked photo or video, choose a highlight and publish the result.
 * One screen switches between the steps 'editMedia' and 'settings', with the media and the text
 * box mounted beneath both. The text lives in state and its placement in a ref, which the gesture
 * view writes and `submit` reads. The highlight choice is held here too, so it survives switching
 * steps, and publishing combines all three.
 */
import {useNavigation, usePreventRemove} from '@react-navigation/native';
import {type ReactNode, useRef, useState} from 'react';
import {Pressable, StyleSheet, useWindowDimensions, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {useMobileTranslation} from '@/i18n';
import {FormPage} from '@/shared/form';
import type {PickedMedia} from '@/shared/media';
import {useConfirmDiscard, useParams} from '@/shared/navigation';
import {LoopingVideo} from '@/shared/playback';
import {StatusBar} from '@/shared/screen';
import {FooterButton, IconButton, Image, Stack, XStack} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';
import {PageBackgroundContext} from '@/ui/inputs/FooterButton';

import type {TextTransform} from '../storyContent';
import {getStoryFrame} from '../storyFrame';
import {FromCenter, StoryTextBox} from '../StoryText';
import {MultiGestureView} from './MultiGestureView';
import {StorySettings} from './StorySettings';
import {StoryTextEditor} from './StoryTextEditor';
import {useHighlight} from './useHighlight';
import {usePublishStory} from './usePublishStory';

/**
 * The order of the layers matters, as later siblings are drawn on top: media, the tap area that
 * opens the text editor, the text box, the controls or settings, and finally the text editor.
 */
export function CreateStoryScreen() {
  const {media, existingCategories} = useParams('CreateStoryScreen');
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const {top} = useSafeAreaInsets();
  const [step, setStep] = useState<'editMedia' | 'settings'>('editMedia');
  const [text, setText] = useState('');
  const [isEditingText, setIsEditingText] = useState(false);
  // A ref, as moving the text requires no re-render.
  const textTransform = useRef<TextTransform>({position: {x: 0, y: 0}, rotation: 0, scale: 1});
  // With ['Recipes'] the form starts in the mode 'existing' with the name 'Recipes', but its input
  // has a null category until the user turns the highlight on.
  const highlight = useHighlight(existingCategories);
  const {isPublishing, publish} = usePublishStory(media);

  const isEditing = step === 'editMedia';
  // In the settings step, an attempt to leave the screen goes back to the editor instead. While
  // publishing this is off, so the user can leave and the request goes on.
  usePreventRemove(!isEditing && !isPublishing, () => setStep('editMedia'));
  // Text that is more than whitespace is what counts as unsaved work; a highlight choice alone
  // doesn't. In the settings step the line above handles leaving.
  useConfirmDiscard(isEditing && text.trim() !== '' && !isPublishing);
  const editText = () => setIsEditingText(true);
  // Reads the ref at the time of the press. Passing a transform captured during rendering would
  // send an outdated placement, as moving the text causes no render.
  const submit = () => void publish({...highlight.input, content: {text, textTransform: textTransform.current}});

  return (
    <Stack f={1} style={styles.screen}>
      <StatusBar style={isEditing ? 'light' : 'dark'} />
      {/* Lock the editor while publishing. */}
      <View style={StyleSheet.absoluteFill} pointerEvents={isPublishing ? 'none' : 'box-none'}>
        <StoryMedia media={media} isPlaying={isEditing} />
        {isEditing && (
          <Pressable
            role="button"
            aria-label={t('stories.add_text')}
            style={StyleSheet.absoluteFill}
            onPress={editText}
          />
        )}
        {/* Keep this mounted while the settings are open, or the text would lose its position. */}
        <StoryFrame>
          <FromCenter>
            <MultiGestureView
              style={(isEditingText || !text.trim()) && styles.hidden}
              onChange={transform => {
                // Also called after layout, so the ref holds a centered position once the box is
                // measured, even if the user never drags it.
                textTransform.current = transform;
              }}
            >
              <Pressable accessible={false} tabIndex={-1} onPress={editText}>
                <View style={styles.untouchable}>
                  <StoryTextBox text={text} />
                </View>
              </Pressable>
            </MultiGestureView>
          </FromCenter>
        </StoryFrame>
      </View>
      {isEditing ? (
        <>
          <XStack position="absolute" top={top + 8} left={8} right={8} jc="space-between" pointerEvents="box-none">
            <IconButton
              icon="ChevronLeftIcon"
              variant="contained"
              {...getAccessibilityProps('button', 'back')}
              onPress={navigation.goBack}
            />
            <IconButton
              icon="ChatIcon"
              variant="contained"
              aria-label={t('stories.add_text')}
              disabled={isPublishing}
              onPress={editText}
            />
          </XStack>
          <PageBackgroundContext value="black">
            <FooterButton
              text={t('common.next')}
              disabled={highlight.isNameMissing}
              loading={isPublishing}
              onPress={() => setStep('settings')}
            />
          </PageBackgroundContext>
        </>
      ) : (
        <Stack bg="$surfacePrimary" pt={top} style={StyleSheet.absoluteFill}>
          <FormPage
            step={1}
            submitLabel={t('stories.publish')}
            colorVariant="positive"
            disabled={highlight.isNameMissing}
            loading={isPublishing}
            onSubmit={submit}
          >
            <IconButton
              icon="ChevronLeftIcon"
              variant="contained"
              {...getAccessibilityProps('button', 'back')}
              onPress={() => setStep('editMedia')}
            />
            <StorySettings media={media} highlight={highlight} existingCategories={existingCategories} />
          </FormPage>
        </Stack>
      )}
      <StoryTextEditor
        isOpen={isEditingText}
        text={text}
        onChangeText={setText}
        onClose={() => setIsEditingText(false)}
      />
    </Stack>
  );
}

/**
 * Media and text use the same frame, so the text's offset from the center refers to the same area
 * in both. A window of 400 by 800 gives a frame of 400 by about 711, and one of 600 by 800 gives
 * 450 by 800. With `box-none`, touches that miss the children pass through to the tap area below.
 */
function StoryFrame({children}: {children: ReactNode}) {
  const frame = getStoryFrame(useWindowDimensions());
  return (
    <View style={[StyleSheet.absoluteFill, styles.centred]} pointerEvents="box-none">
      <View style={frame} pointerEvents="box-none">
        {children}
      </View>
    </View>
  );
}

/**
 * A photo is shown whole and may leave bars if it isn't 9:16, whereas a video fills the frame and
 * may be cropped. The video stops playing in the settings step, where the settings cover it.
 */
const StoryMedia = ({media: {type, uri}, isPlaying}: {media: PickedMedia; isPlaying: boolean}) => (
  <StoryFrame>
    {type === 'image' ? (
      <Image source={uri} contentFit="contain" style={StyleSheet.absoluteFill} />
    ) : (
      <LoopingVideo
        uri={uri}
        contentFit="cover"
        shouldPlay={isPlaying}
        style={[StyleSheet.absoluteFill, styles.untouchable]}
      />
    )}
  </StoryFrame>
);

/**
 * `hidden` works by opacity, so the text box keeps its layout and gesture state, and it must also
 * drop touches, or the invisible box would still catch them. `untouchable` leaves touches to the
 * surrounding or underlying view.
 */
const styles = StyleSheet.create({
  centred: {alignItems: 'center', justifyContent: 'center'},
  hidden: {opacity: 0, pointerEvents: 'none'},
  screen: {backgroundColor: 'black'},
  untouchable: {pointerEvents: 'none'},
});
