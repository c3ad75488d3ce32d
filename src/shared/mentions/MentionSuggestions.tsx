/*
 * Lists people as tappable rows whose content comes from `renderPerson`, and passes the tapped
 * person to `onSelect`. It keeps no state, so the caller decides who is listed and when the list
 * goes away.
 */
import type {ReactNode} from 'react';
import {Pressable, type StyleProp, StyleSheet, type ViewStyle} from 'react-native';

import {ScrollView} from '@/ui';

const ROW_HEIGHT = 44;
/**
 * Caps the list at 5 × 44 = 220; longer lists scroll.
 */
const MAX_VISIBLE_ROWS = 5;

interface MentionSuggestionsProps<Person> {
  people: readonly Person[];
  renderPerson: (person: Person) => ReactNode;
  onSelect: (person: Person) => void;
  style?: StyleProp<ViewStyle>;
}

export function MentionSuggestions<Person extends {id: string}>({
  people,
  renderPerson,
  onSelect,
  style,
}: MentionSuggestionsProps<Person>) {
  if (people.length === 0) return null;
  // With "always", a tap reaches the row while the keyboard stays open, instead of being spent on
  // closing it.
  return (
    <ScrollView keyboardShouldPersistTaps="always" nestedScrollEnabled style={[styles.list, style]}>
      {people.map(person => (
        <Pressable
          key={person.id}
          accessibilityRole="button"
          onPress={() => onSelect(person)}
          style={({pressed}) => [styles.row, pressed && styles.pressed]}
        >
          {renderPerson(person)}
        </Pressable>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  list: {flexGrow: 0, maxHeight: ROW_HEIGHT * MAX_VISIBLE_ROWS},
  row: {flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: ROW_HEIGHT, paddingHorizontal: 16},
  pressed: {opacity: 0.4},
});
