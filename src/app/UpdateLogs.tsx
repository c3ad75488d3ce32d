import {StyleSheet} from 'react-native';
import {SafeAreaView} from 'react-native-safe-area-context';

import {useUpdateLog} from '@/core/updates/useUpdateLog';
import {WINDOW_WIDTH} from '@/platform/windowSize';
import {ScrollView, Text} from '@/ui';

/** For testers on the staging channel: what the update service did, in a strip below the screens. */
export function UpdateLogs() {
  const {isShown, lines} = useUpdateLog();
  if (!isShown) return null;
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
