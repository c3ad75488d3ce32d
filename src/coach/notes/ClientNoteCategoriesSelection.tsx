/*
 * Lets the coach choose the categories of a note. The parent owns the selection, and this
 * component only turns it into select options, disabling those that are already saved.
 */
import {ClientNoteCategory} from '@/api/schemaTypes.generated';
import {useMessengerTranslation} from '@/i18n';
import {MultiSelect} from '@/ui';

/**
 * The options appear in this order.
 */
const CATEGORIES = [
  ClientNoteCategory.Membership,
  ClientNoteCategory.Nutrition,
  ClientNoteCategory.Other,
  ClientNoteCategory.Progress,
  ClientNoteCategory.Training,
] as const;

interface ClientNoteCategoriesSelectionProps {
  selected: readonly ClientNoteCategory[];
  setSelected: (selected: ClientNoteCategory[]) => void;
  /** Already saved. The server can't remove a category from a note. */
  stored: readonly ClientNoteCategory[];
}

/**
 * If stored holds only Training, that option is locked and the other four can be switched on and
 * off. A category that is selected but not yet stored can still be removed.
 */
export function ClientNoteCategoriesSelection({selected, setSelected, stored}: ClientNoteCategoriesSelectionProps) {
  const {t} = useMessengerTranslation({keyPrefix: 'notes'});
  return (
    <MultiSelect
      label={t('noteCategory.category')}
      listHeader={t('noteCategory.category')}
      placeholder={t('select')}
      options={CATEGORIES.map(category => ({
        value: category,
        label: t(`noteCategory.${category}`),
        isDisabled: stored.includes(category),
      }))}
      value={selected}
      onChange={setSelected}
    />
  );
}
