/*
 * Slides the voice recorder open and closed below the input. The recording's address is kept in
 * the draft, so it outlasts the panel, and the parent decides through isOpen and onSend when to
 * show and send it.
 */
import {useFocusEffect} from '@react-navigation/native';
import {useCallback, useEffect, useRef, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import Animated, {Easing, useAnimatedStyle, useSharedValue, withTiming} from 'react-native-reanimated';

import {AudioRecorder, type AudioRecorderHandle} from '@/shared/voice';

import {openDraft, useDraft} from '../model/draft';

/**
 * The least height when open: content of 120 still gives 160, while 180.3 is rounded up to 181.
 */
const HEIGHT = 160;

interface MemoPanelProps {
  profileId: string;
  isOpen: boolean;
  onSend: (uri: string) => void;
}

export function MemoPanel({profileId, isOpen, onSend}: MemoPanelProps) {
  const isSending = useDraft(profileId, ({sending}) => sending !== null);
  // Keep showing the memo while it is being sent.
  const recordingUri = useDraft(profileId, ({memoUri, sending}) => memoUri ?? sending?.memoUri ?? null);
  const recorder = useRef<AudioRecorderHandle>(null);
  // Stop recording when the user leaves the conversation. The memo stays in the draft.
  useFocusEffect(useCallback(() => () => recorder.current?.stopRecording(), []));
  // The permission message can be taller in some languages.
  const [contentHeight, setContentHeight] = useState(HEIGHT);
  // Starts at 0, so a panel that is open from the first render also slides in.
  const height = useSharedValue(0);
  // Runs again when the measured height changes, so an open panel grows with its content. On
  // closing, the recorder unmounts at once while the empty panel shrinks for 200 ms.
  useEffect(() => {
    height.set(withTiming(isOpen ? contentHeight : 0, {duration: 200, easing: Easing.out(Easing.ease)}));
  }, [isOpen, contentHeight, height]);
  const style = useAnimatedStyle(() => ({height: height.get()}));
  return (
    <Animated.View style={[styles.panel, style]}>
      {isOpen && (
        <View onLayout={({nativeEvent}) => setContentHeight(Math.max(HEIGHT, Math.ceil(nativeEvent.layout.height)))}>
          <AudioRecorder
            ref={recorder}
            isLoading={isSending}
            recordingState={{recordingUri, onRecordingChange: memoUri => openDraft(profileId).change({memoUri})}}
            onFinishRecording={onSend}
            containerProps={{borderTopLeftRadius: '$16', borderTopRightRadius: '$16'}}
          />
        </View>
      )}
    </Animated.View>
  );
}

const styles = StyleSheet.create({panel: {overflow: 'hidden'}});
