/*
 * Shows the colleagues who match a mention being typed, in a box laid over the top of the note
 * form. The list and its selection come from the shared component, and this one adds the rows,
 * colors and position.
 */
import {StyleSheet} from 'react-native';

import {MentionSuggestions} from '@/shared/mentions';
import {Avatar, getInitialsFromName, Text} from '@/ui';
import {useColors} from '@/ui/theme/VexiaThemeProvider';

import type {Colleague} from './getMentionable';

/** Covers the form above the note's text. */
const HEIGHT = 124;

interface ClientNoteMentionSuggestionsProps {
  people: readonly Colleague[];
  onSelect: (colleague: Colleague) => void;
}

export function ClientNoteMentionSuggestions(props: ClientNoteMentionSuggestionsProps) {
  const {surfacePrimary, borderPrimary} = useColors();
  return (
    <MentionSuggestions
      {...props}
      renderPerson={({name, avatarUrl}) => (
        <>
          <Avatar size="sm" bg="$iconSquareBlue" src={avatarUrl} initials={getInitialsFromName(name)} />
          <Text numberOfLines={1} fs={1}>
            {name}
          </Text>
        </>
      )}
      style={[styles.box, {backgroundColor: surfacePrimary, borderColor: borderPrimary}]}
    />
  );
}

/**
 * Absolute positioning keeps the form from moving when the box appears. The box is placed relative
 * to its parent, so it has to be rendered in the container that also holds the form.
 */
const styles = StyleSheet.create({
  box: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    height: HEIGHT,
    borderTopWidth: 1,
    borderBottomWidth: 1,
  },
});
