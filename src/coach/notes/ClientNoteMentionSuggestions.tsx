import {StyleSheet} from 'react-native';

import {MentionSuggestions} from '@/shared/mentions';
import {Avatar, getInitialsFromName, Text} from '@/ui';
import {useColors} from '@/ui/theme/VexiaThemeProvider';

import type {Colleague} from './mentionable';

/** Hides the form down to the note's own lines. */
const HEIGHT = 124;

interface ClientNoteMentionSuggestionsProps {
  people: readonly Colleague[];
  onSelect: (colleague: Colleague) => void;
}

/** Lies over the top of the form. */
export function ClientNoteMentionSuggestions(props: ClientNoteMentionSuggestionsProps) {
  const {surfacePrimary, borderPrimary} = useColors();
  return (
    <MentionSuggestions
      {...props}
      renderPerson={({name, picture}) => (
        <>
          <Avatar size="sm" bg="$iconSquareBlue" src={picture} initials={getInitialsFromName(name)} />
          <Text numberOfLines={1} fs={1}>
            {name}
          </Text>
        </>
      )}
      style={[styles.box, {backgroundColor: surfacePrimary, borderColor: borderPrimary}]}
    />
  );
}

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
