/**
 * Turns presses on options into the next list of selected ids, for single and multiple choice. It
 * keeps no state: the caller passes `selectedOptions` and receives each change through
 * `setSelectedOptions`. With [a] selected, toggling b gives [a, b] if `multiple`, otherwise [b].
 */
interface SelectOptions {
  multiple: boolean;
  selectedOptions: readonly string[];
  setSelectedOptions: (ids: string[]) => void;
}

/** Pressing a selected option deselects it, even if only one can be selected. */
export function useCoachFormBuilderSelectOptions({multiple, selectedOptions, setSelectedOptions}: SelectOptions) {
  const selectOption = (id: string) => setSelectedOptions(multiple ? [...selectedOptions, id] : [id]);
  const removeOption = (id: string) => setSelectedOptions(multiple ? selectedOptions.filter(one => one !== id) : []);
  const isSelected = (id: string) => (multiple ? selectedOptions.includes(id) : selectedOptions[0] === id);
  return {
    selectOption,
    removeOption,
    toggleOption: (id: string) => (isSelected(id) ? removeOption(id) : selectOption(id)),
    setOptions: (ids: readonly string[]) => setSelectedOptions(multiple ? [...ids] : ids.slice(0, 1)),
  };
}
