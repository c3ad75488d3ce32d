/*
 * Shows a field that opens the search screen, with the chosen options as removable chips below it.
 * The screen gets the current selection and the options as route parameters, and `setOptions` as
 * its close callback, so a search replaces the list as a whole. A chip's press removes just its
 * own id.
 */
import {useNavigation} from '@react-navigation/native';

import {useMobileTranslation} from '@/i18n';
import {Icon, XStack, YStack} from '@/ui';
import {PickerField} from '@/ui/inputs/PickerField';

import {CoachFormBuilderChip} from './Chip';
import type {SelectLayoutProps} from './CoachFormBuilderSelect';

interface SearchProps extends SelectLayoutProps {
  removeOption: (id: string) => void;
  setOptions: (ids: string[]) => void;
}

/** Opens the search on its own screen. Pressing a selected option removes it. */
export function CoachFormBuilderSelectSearch({options, selectedOptions, removeOption, setOptions}: SearchProps) {
  const {t} = useMobileTranslation();
  const placeholder = t('search_for_ingredients');
  const navigation = useNavigation();
  const openSearch = () =>
    navigation.navigate('CoachFormBuilderSelectSearchScreen', {
      initialSelectedValues: selectedOptions,
      getOptions: () => options,
      placeholder,
      onClose: setOptions,
    });
  // Starts from the selected ids to keep the order of selection. An id that matches no option is
  // skipped and gets no chip.
  const chosen = selectedOptions.flatMap(id => options.find(option => option.id === id) ?? []);
  return (
    <YStack w="100%" gap="$16">
      <PickerField
        placeholder={placeholder}
        startAdornment={<Icon name="SearchIcon" color="$textTertiary" size="$20" />}
        onOpen={openSearch}
      />
      <XStack flexWrap="wrap" gap="$8">
        {chosen.map(option => (
          <CoachFormBuilderChip
            key={option.id}
            isSelected
            item={option}
            chipType="cross"
            onPress={() => removeOption(option.id)}
          />
        ))}
      </XStack>
    </YStack>
  );
}
