/*
 * Shows the update log as a strip of fixed height that scrolls, or nothing when the log isn't
 * visible.
 */
import {StyleSheet} from 'react-native';
import {SafeAreaView} from 'react-native-safe-area-context';

import {useUpdateLog} from '@/core/updates/useUpdateLog';
import {WINDOW_WIDTH} from '@/platform/windowSize';
import {ScrollView, Text} from '@/ui';

/** Visible to testers on the staging channel. */
export function UpdateLogs() {
  // The hook alone decides about visibility; the channel isn't checked here.
  const {isVisible, lines} = useUpdateLog();
  if (!isVisible) return null;
  return (
    <SafeAreaView edges={['bottom']}>
      <ScrollView style={styles.strip}>
        {lines.map((line, index) => (
          <Text key={index}>{line}</Text>
        ))}
      </ScrollView>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  strip: {height: 100, width: WINDOW_WIDTH},
});
