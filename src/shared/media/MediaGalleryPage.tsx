/*
 * Builds a small app of its own: a navigation container, a sign-in step and a single screen with
 * independent sections. The sections mount only once the profile is loaded. In the upload section
 * a picked file moves from the picker or camera to a preview, then to the backend, and is finally
 * shown from its server address. Videos and the voice note are read through the same address
 * helper.
 */
import {NavigationContainer} from '@react-navigation/native';
import {createNativeStackNavigator} from '@react-navigation/native-stack';
import {RecordingPresets} from 'expo-audio';
import {type ReactNode, useEffect, useRef, useState} from 'react';
import {z} from 'zod';

import {setUserFromActiveMembership} from '@/core/login/setUserFromActiveMembership';
import {useSetUser} from '@/core/login/useSetUser';
import {navigationRef} from '@/core/navigation';
import {useProfile} from '@/core/profile/useProfile';
import {getBaseUrlForRegion} from '@/core/region';
import {storedRecord, useStoredRecord} from '@/core/storage/storedRecord';
import {useMessengerTranslation, useMobileTranslation} from '@/i18n';
import {microphonePermission} from '@/platform/mediaPermissions';
import {recordSound} from '@/platform/soundRecorder';
import type {SoundRecording} from '@/platform/soundRecorder.types';
import {CheckMarkAnimation} from '@/shared/celebration';
import {preparedSounds, useCast, usePlaybackManager, useSound, VideoPlayer, VideoPlayerCast} from '@/shared/playback';
import {ChallengeRatings, EnjoymentRatings, RatingCard} from '@/shared/rating';
import {Button, MediaUpload, ScrollView, Text, Toast, XStack, YStack} from '@/ui';
import {AnimatedBackdrop} from '@/ui/overlays/AnimatedBackdrop';

import {MediaPreview} from './MediaPreview';
import {MediaSelectionMenu} from './MediaSelectionMenu';
import {MessagePieces} from './MessagePieces';
import type {PickedMedia} from './pickedMedia';
import {useCamera} from './useCamera';
import {useMediaPicker} from './useMediaPicker';
import {useUpload} from './useUpload';

/**
 * Created once outside the components, because a new navigator on each render would be a new
 * component type and remount the screen.
 */
const Stack = createNativeStackNavigator();

/** Everything that shows, takes, sends and plays media, in one place, against the demo backend. Only for development. */
export function MediaGalleryPage() {
  // The toast container is outside the sign-in step, so it is mounted while that step still shows
  // its waiting text.
  return (
    <NavigationContainer ref={navigationRef}>
      <SignedInAtDemo>
        <Stack.Navigator screenOptions={{headerShown: false}}>
          <Stack.Screen name="MediaGallery" component={Page} />
        </Stack.Navigator>
      </SignedInAtDemo>
      <Toast.Container />
    </NavigationContainer>
  );
}

/**
 * Holds back its children until useProfile reports a loaded profile. The effect works towards that
 * by exchanging the demo login for a token and passing it on together with `setUser`.
 */
function SignedInAtDemo({children}: {children: ReactNode}) {
  const {setUser} = useSetUser();
  const {loaded} = useProfile();
  useEffect(() => {
    // A separate function, because React expects an effect to return a cleanup and not a promise.
    const signIn = async () => {
      const body = JSON.stringify({email: 'client@demo.test', password: 'coaching-demo'});
      const response = await fetch(`${getBaseUrlForRegion()}/login/password`, {method: 'POST', body});
      const {token} = (await response.json()) as {token: string};
      await setUserFromActiveMembership(token, setUser, () => undefined);
    };
    // A failure is only logged. The waiting text stays for as long as the profile is not loaded.
    signIn().catch(console.error);
    // oxlint-disable-next-line react/exhaustive-deps -- one login
  }, []);
  return loaded ? children : <Text p="$16">Signing in at the demo backend…</Text>;
}

/** `/gallery/media?messages` */
const showsMessages = () => new URLSearchParams(globalThis.location?.search).has('messages');

/**
 * The query is read during render and is not state, so a change to it shows only after another
 * render. Where `location` does not exist, the media sections appear.
 */
const Page = () => (
  <ScrollView contentContainerStyle={{padding: 16, paddingBottom: 64, gap: 32}}>
    {showsMessages() ? <MessagePieces /> : <Media />}
  </ScrollView>
);

const Media = () => (
  <>
    <Upload />
    <Videos />
    <Sounds />
    <Ratings />
    <Section title="Check mark">
      <Button
        text="Celebrate"
        colorVariant="secondary"
        onPress={() =>
          AnimatedBackdrop.show({
            content: <CheckMarkAnimation title="Great job!" description="You’ve completed your task!" />,
          })
        }
      />
    </Section>
  </>
);

const Section = ({title, children}: {title: string; children: ReactNode}) => (
  <YStack gap="$12">
    <Text variant="title2">{title}</Text>
    {children}
  </YStack>
);

/**
 * The id `video.squat` gives the base address followed by `/files/video.squat`. The id is inserted
 * unescaped, so it must be valid in a path. The region is looked up on each call.
 */
const fileAddress = (id: string) => `${getBaseUrlForRegion()}/files/${id}`;

/**
 * z.custom without a check accepts any value, so `type` is only asserted for TypeScript, while
 * `id` really is checked to be a string.
 */
const uploadedSchema = z.object({type: z.custom<PickedMedia['type']>(), id: z.string()});
/**
 * Null is the start value and means that nothing has been uploaded yet, which hides the server
 * preview.
 */
const lastUploaded = storedRecord('mediaGalleryUploaded', uploadedSchema.nullable(), null);

function Upload() {
  const [isMenuOpen, setIsMenuOpen] = useState(false);
  // Set by the picker as well as the camera, so a new choice replaces the earlier one. Null hides
  // the preview and its upload button.
  const [picked, setPicked] = useState<PickedMedia | null>(null);
  const [uploaded, setUploaded] = useStoredRecord(lastUploaded);
  const [startUpload, isUploading] = useUpload();
  // Shared by the picker and the camera. The menu does not close itself when a row is pressed, so
  // `onStart` does it.
  const source = {onSelect: setPicked, onStart: () => setIsMenuOpen(false)};
  const {openMediaPicker} = useMediaPicker(source);
  const {openPhotoCamera, openVideoCamera} = useCamera(source);

  // Splits the picked media: type and name become separate upload fields, and the remaining
  // properties are passed as the file.
  const upload = ({type, fileName, ...media}: PickedMedia) =>
    startUpload({
      file: media,
      fileType: type,
      name: fileName,
      isPublic: false,
      // Only the id is taken from the response, and the type comes from the picked file. The
      // choice is cleared here and not when the upload starts, so it stays on screen until
      // completion.
      onCompleted: ({response}) => {
        setUploaded({type, id: response.fileUploadComplete.id});
        setPicked(null);
      },
    });

  return (
    <Section title="Pick and upload">
      <MediaUpload description="Add a picture or video" onPress={() => setIsMenuOpen(true)} />
      <MediaSelectionMenu
        isOpen={isMenuOpen}
        onOpenGallery={() => void openMediaPicker()}
        onOpenPhotoCamera={() => void openPhotoCamera()}
        onOpenVideoCamera={() => void openVideoCamera()}
        onCloseMenu={() => setIsMenuOpen(false)}
      />
      {picked && (
        <YStack testID="PICKED" gap="$12">
          <Preview uri={picked.previewUrl} type={picked.type} />
          <Button text="Upload" loading={isUploading} onPress={() => void upload(picked)} />
        </YStack>
      )}
      {uploaded && (
        <YStack testID="UPLOADED" gap="$8">
          <Text color="$textSecondary">From the server</Text>
          <Preview uri={fileAddress(uploaded.id)} type={uploaded.type} />
        </YStack>
      )}
    </Section>
  );
}

/**
 * Anything but a video is previewed as an image. A video fills the box it is given and so needs a
 * height, while an image gets only a width and takes its height from its aspect ratio.
 */
const Preview = ({uri, type}: {uri: string; type: PickedMedia['type']}) => (
  <MediaPreview
    uri={uri}
    type={type === 'video' ? 'video' : 'image'}
    width={240}
    height={type === 'video' ? 160 : undefined}
  />
);

/**
 * The address `missing` is used twice to show a failing player at its default size and in a box of
 * 80 by 70.
 */
function Videos() {
  const {isCastConnected} = useCast();
  return (
    <Section title="Video">
      <VideoPlayer src={fileAddress('video.squat')} durationInMs={6000} showPosterGradient />
      <Text color="$textSecondary">Full screen</Text>
      <VideoPlayer src={fileAddress('video.lunge')} playInFullscreen style={{width: 160, height: 100}} />
      <Text color="$textSecondary">Failing</Text>
      <VideoPlayer src={fileAddress('missing')} shouldPlay />
      <VideoPlayer src={fileAddress('missing')} shouldPlay style={{width: 80, height: 70}} />
      <Text color="$textSecondary">
        {isCastConnected ? 'Connected to a television' : 'Not connected to a television'}
      </Text>
      <VideoPlayerCast
        src={fileAddress('video.squat')}
        showCastButton
        showCastControlsButton
        style={{height: 200, borderRadius: 12}}
      />
    </Section>
  );
}

function Sounds() {
  const {t} = useMessengerTranslation({keyPrefix: 'conversation'});
  const [isRecording, setIsRecording] = useState(false);
  // A ref, because nothing on screen depends on the recording object. `isRecording` is the state
  // that changes the button.
  const recording = useRef<SoundRecording>(null);
  const [recorded, setRecorded] = useState<string | null>(null);

  const start = async () => {
    // Asked before each recording. A refusal ends in a toast and leaves the button as it was.
    if (!(await microphonePermission.request()).granted) {
      Toast.show({title: t('no_audio_permission'), status: 'error'});
      return;
    }
    // The ref is filled before `isRecording` turns true, so the stop button does not appear before
    // there is something to stop.
    recording.current = await recordSound(RecordingPresets.HIGH_QUALITY!);
    setIsRecording(true);
  };
  const stop = async () => {
    const ended = recording.current;
    // Emptied before waiting for the recording to end, so that unmounting in the meantime does not
    // stop the same recording twice.
    recording.current = null;
    setIsRecording(false);
    if (ended) setRecorded(await ended.stop());
  };
  // Stops a recording that is still running when the section unmounts. The cleanup reads the ref
  // at that moment, so the empty dependency list does not leave it with an old value.
  useEffect(() => () => void recording.current?.stop(), []);

  return (
    <Section title="Sound">
      <Button
        text={isRecording ? 'Stop recording' : 'Record'}
        colorVariant="secondary"
        onPress={() => void (isRecording ? stop() : start()).catch(console.error)}
      />
      {recorded && <SoundRow name="recording" uri={recorded} />}
      <SoundRow name="voice note" uri={fileAddress('voice-note')} />
      <XStack gap="$8">
        <Button text="Count to 3" colorVariant="secondary" fill onPress={preparedSounds.countTo3.play} />
        <Button text="Bell" colorVariant="secondary" fill onPress={preparedSounds.bellDing.play} />
      </XStack>
    </Section>
  );
}

/**
 * 1500 gives "1.5", and a missing duration counts as 0 and gives "0.0".
 */
const seconds = (millis = 0) => (millis / 1000).toFixed(1);

function SoundRow({name, uri}: {name: string; uri: string}) {
  const {play, pause} = usePlaybackManager();
  const {sound, status} = useSound(uri);
  // A sound that is not loaded counts as paused, so its button reads "Play" and is disabled until
  // `sound` exists.
  const isPlaying = status.isLoaded && status.isPlaying;
  return (
    <XStack ai="center" gap="$12">
      <Button
        text={`${isPlaying ? 'Pause' : 'Play'} ${name}`}
        colorVariant="secondary"
        disabled={!sound}
        onPress={() => void (isPlaying ? pause() : sound && play(sound))}
      />
      <Text color="$textSecondary">
        {status.isLoaded ? `${seconds(status.positionMillis)} of ${seconds(status.durationMillis)} s` : 'Not loaded'}
      </Text>
    </XStack>
  );
}

/**
 * One card starts with a value and is required, the other starts empty and is optional, so both
 * looks can be compared.
 */
function Ratings() {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const [effort, setEffort] = useState<number | null>(3);
  const [enjoyment, setEnjoyment] = useState<number | null>(null);
  return (
    <Section title="Rating">
      <RatingCard
        label={t('ratings.challenging_title')}
        isRequired
        options={ChallengeRatings({t})}
        value={effort}
        onValueChange={setEffort}
      />
      <RatingCard
        label={t('ratings.enjoyment_title')}
        options={EnjoymentRatings(t)}
        value={enjoyment}
        onValueChange={setEnjoyment}
      />
    </Section>
  );
}
