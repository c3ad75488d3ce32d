/*
 * Lets the user pick foods from several places and submit them in one go. The picked foods live in
 * `useFoodSelectorAddedFoods`; quick add, the scanner and the lists get `handleAddNewFood` to add
 * to them, while the sheet changes the number of units and starts the save. During a save every
 * control is locked, so the list can't drift from what was submitted. Search input arrives as two
 * separate states: `isTyping` hides the sheet, and `query` feeds the lists at low priority.
 */
import {useNavigation} from '@react-navigation/native';
import {memo, startTransition, useCallback, useEffect, useRef, useState} from 'react';
import {Keyboard, StyleSheet} from 'react-native';
import Animated, {FadeInDown, FadeOut, LinearTransition} from 'react-native-reanimated';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import type {FoodDiaryFoodSource} from '@/api/schemaTypes.generated';
import {useDelay} from '@/core/react/useDelay';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useMobileTranslation} from '@/i18n';
import {ErrorScreen} from '@/shared/errors';
import {type PersistedDraft, useSaveAndClose} from '@/shared/form';
import {useConfirmDiscard} from '@/shared/navigation';
import {PrimaryHeader, StatusBar} from '@/shared/screen';
import {ActionSheet, FieldLock, IconButton, Tabs, XStack, YStack} from '@/ui';
import type {TabRoute} from '@/ui/rows/Tabs';

import type {AddedFood} from '../foods/addedFoods';
import type {AddFood, PickSource} from '../foods/pickedFood';
import {useFoodSelectorAddedFoods} from '../foods/useFoodSelectorAddedFoods';
import {FoodSelectorBottomSheet, type FoodSheet} from './FoodSelectorBottomSheet';
import {FoodSelectorSearchInput} from './FoodSelectorSearchInput';
import {useFoodLists} from './useFoodLists';

interface FoodSelectorProps {
  title: string;
  bottomSheetTitle: string;
  bottomSheetButtonLabel: string;
  /** Excludes meals and recipes. */
  onlyIngredients?: boolean;
  /**
   * Receives all picked foods. The selector is locked in the meantime and then closes. If this fails, it keeps the foods.
   * `pendingCreate` is for foods that are sent to the server.
   */
  onSubmit: (foods: AddedFood[], pendingCreate: PersistedDraft['pendingCreate']) => Promise<unknown>;
  onSubmitted?: () => void;
  /** Default: go back one screen. */
  close?: () => void;
  /** Identifies what the foods are for. Reopening the selector with the same value restores its foods, even during a save. */
  draftId: string;
  /**
   * Called once after mounting and then when the list becomes empty or stops being empty. It also
   * runs again when the function itself changes, so pass a stable one.
   */
  onHasFoodsChange?: (hasFoods: boolean) => void;
  onSearchQueryChange?: () => void;
  /**
   * Called for a newly picked food, not when the sheet adds another unit of one.
   */
  onFoodAdded?: (source: PickSource, foodSource: FoodDiaryFoodSource) => void;
  onQuickAddOpened?: (source: 'ActionSheet' | 'Search') => void;
}

/** Don't fade in the header when the screen opens, only after a search. */
const HEADER_FADE_DELAY_MS = 1000;
const LAYOUT_TRANSITION = LinearTransition.duration(300);

/** Collects foods from lists, the search and the barcode scanner in a sheet, and submits them together. */
export const FoodSelector = memo(function FoodSelector({
  title,
  bottomSheetTitle,
  bottomSheetButtonLabel,
  onlyIngredients = false,
  onSubmit,
  onSubmitted,
  close,
  draftId,
  onHasFoodsChange,
  onSearchQueryChange,
  onFoodAdded,
  onQuickAddOpened,
}: FoodSelectorProps) {
  const navigation = useNavigation();
  const {t} = useMobileTranslation();
  const {top} = useSafeAreaInsets();
  const {addedFoods, hasAddedFoods, addNewFood, addExistingFood, removeFood, draft} =
    useFoodSelectorAddedFoods(draftId);
  useEffect(() => onHasFoodsChange?.(hasAddedFoods), [hasAddedFoods, onHasFoodsChange]);
  const {isSaving, save} = useSaveAndClose({
    module: 'FoodSelector',
    failureTitle: t('common.unknown_error'),
    draft,
    close,
  });
  // Not active during a save, because the selector then closes by itself and there is nothing to
  // discard.
  useConfirmDiscard(hasAddedFoods && !isSaving, {
    title: t('food_diary.discard_log'),
    description: t('food_diary.discard_log_description'),
    submitLabel: t('food_diary.discard'),
    onDiscard: draft.clear,
  });
  // `isSearching` swaps the header and the browse lists for the search lists. `isTyping` only
  // hides the sheet, so the sheet can be visible while search results are shown.
  const [isSearching, setIsSearching] = useState(false);
  const [isTyping, setIsTyping] = useState(false);
  const [query, setQuery] = useState('');
  // A tab's key, not its index, because the set of lists can change. Undefined until the user
  // selects a tab, which shows the first one.
  const [selectedBrowseTab, setSelectedBrowseTab] = useState<string>();
  const sheet = useRef<FoodSheet>(null);
  const shouldFadeHeader = useDelay(HEADER_FADE_DELAY_MS, true);

  // Just forwards to the `onFoodAdded` prop. Nothing is displayed from here.
  const showFoodAddedToast = useLatestCallback(onFoodAdded);
  // Takes the source first and returns the callback that another screen receives:
  // `handleAddNewFood('quickAdd')` is a complete `AddFood`. The barcode scanner gets the outer
  // function instead and supplies the source itself.
  const handleAddNewFood = useCallback(
    (source: PickSource): AddFood =>
      (food, amountUnit, amount) => {
        showFoodAddedToast(source, food.source);
        addNewFood(food, amountUnit, amount);
        // The sheet appears where the keyboard was.
        Keyboard.dismiss();
        // The newest food is the top row, so this snap point shows what was just added, even if
        // the user had collapsed the sheet before.
        sheet.current?.showFirstFood();
      },
    [addNewFood, showFoodAddedToast],
  );
  const collapseSheet = useCallback(() => sheet.current?.collapse(), []);

  const openQuickAdd = useLatestCallback((source: 'ActionSheet' | 'Search') => {
    onQuickAddOpened?.(source);
    // From the search, the text " cake " opens the form with the name "cake". From the menu, the
    // form starts empty.
    navigation.navigate('QuickAddScreen', {
      onAddFood: handleAddNewFood('quickAdd'),
      // Reuse the search text as the name.
      defaultValues: source === 'Search' ? {name: query.trim()} : undefined,
    });
  });
  const openMenu = () =>
    ActionSheet.show({actions: [{label: t('food_diary.quick_add'), onPress: () => openQuickAdd('ActionSheet')}]});

  const {browseLists, searchLists, selectedSearchTab, selectSearchTab, error, retry} = useFoodLists({
    onlyIngredients,
    query,
    collapseSheet,
    handleAddNewFood,
    openQuickAdd,
  });

  // Don't replace picked foods with an error screen.
  if (error && !hasAddedFoods) {
    // Has to stay below all hooks, since React needs the same hooks to run on every render.
    return <ErrorScreen variant="meal" error={error} module="FoodSelector" onPressRetry={retry} />;
  }

  // A save locks each area in its own way: the menu button with `disabled`, the search row with
  // `pointerEvents`, the lists with `FieldLock` and the sheet with `isSubmitting`. A new control
  // needs a lock too, or foods could be added after the list was handed to `onSubmit`.
  return (
    <YStack f={1} pt={top} bg="$surfacePrimary">
      <StatusBar style="dark" />
      <YStack f={1}>
        {!isSearching && (
          <Animated.View entering={shouldFadeHeader ? FadeInDown : undefined} exiting={FadeOut}>
            <PrimaryHeader
              title={title}
              headerRight={
                <IconButton
                  icon="MoreIcon"
                  mr={-10}
                  aria-label={t('food_diary.quick_add')}
                  disabled={isSaving}
                  onPress={openMenu}
                />
              }
            />
          </Animated.View>
        )}
        <Animated.View layout={LAYOUT_TRANSITION} pointerEvents={isSaving ? 'none' : 'auto'}>
          <XStack px="$16" py="$8" gap="$8" ai="center">
            <FoodSelectorSearchInput
              isSearching={isSearching}
              onOpen={() => setIsSearching(true)}
              onClose={() => setIsSearching(false)}
              isTyping={isTyping}
              onTypingChange={setIsTyping}
              onSearchStarted={onSearchQueryChange}
              // Low priority, so typing stays responsive.
              onQueryChange={text => startTransition(() => setQuery(text))}
            />
            {!isSearching && (
              <IconButton
                icon="BarcodeIcon"
                size="lg"
                mr={-12}
                aria-label={t('food_diary.scan_a_barcode')}
                onPress={() => navigation.navigate('BarcodeScannerScreen', {onAddFood: handleAddNewFood})}
              />
            )}
          </XStack>
        </Animated.View>
        <Animated.View layout={LAYOUT_TRANSITION} style={styles.lists}>
          <FieldLock isLocked={isSaving} f={1}>
            {isSearching ? (
              <FoodLists lists={searchLists} selected={selectedSearchTab} onSelect={selectSearchTab} />
            ) : (
              <FoodLists lists={browseLists} selected={selectedBrowseTab} onSelect={setSelectedBrowseTab} />
            )}
          </FieldLock>
        </Animated.View>
      </YStack>
      <FoodSelectorBottomSheet
        sheetRef={sheet}
        foods={addedFoods}
        onAddFood={addExistingFood}
        onSubtractFood={removeFood}
        onSubmit={foods => void save(() => onSubmit(foods, draft.pendingCreate), {onSaved: onSubmitted})}
        title={bottomSheetTitle}
        submitButtonLabel={bottomSheetButtonLabel}
        isHidden={isTyping}
        isSubmitting={isSaving}
      />
    </YStack>
  );
});

interface FoodListsProps {
  lists: TabRoute[];
  selected: string | undefined;
  onSelect: (key: string | undefined) => void;
}

/** Tabs appear only if there are several lists. The selected list stays selected when others are added. */
function FoodLists({lists, selected, onSelect}: FoodListsProps) {
  // With no lists at all this is undefined, and nothing is rendered.
  if (lists.length < 2) return lists[0]?.component;
  // `findIndex` returns -1 if no tab was selected yet or the selected list is gone. Both cases
  // fall back to the first tab.
  const index = Math.max(
    0,
    lists.findIndex(({key}) => key === selected),
  );
  // Translates the index back to a key. If the second tab is selected and a list is inserted
  // before it, the same key is then found at index 2.
  return <Tabs index={index} routes={lists} onIndexChange={next => onSelect(lists[next]?.key)} />;
}

const styles = StyleSheet.create({lists: {flex: 1}});
