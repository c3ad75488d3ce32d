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
import {ActionSheet, IconButton, Tabs, XStack, YStack} from '@/ui';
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
  /** Leaves out meals and recipes. */
  onlyIngredients?: boolean;
  /**
   * Gets every food that was picked. The selector is locked meanwhile and closes afterwards; if this fails, it keeps the foods.
   * `memory` is for foods that are sent to the server.
   */
  onSubmit: (foods: AddedFood[], memory: PersistedDraft['memory']) => Promise<unknown>;
  onSubmitted?: () => void;
  /** One screen back, if not given. */
  close?: () => void;
  /** What the foods are for. A selector that is reopened for the same goes on with its foods, also while they are being saved. */
  keptAs: string;
  onHasFoodsChange?: (hasFoods: boolean) => void;
  /** A search has begun. */
  onSearchQueryChange?: () => void;
  onFoodAdded?: (source: PickSource, foodSource: FoodDiaryFoodSource) => void;
  onQuickAddOpened?: (source: 'ActionSheet' | 'Search') => void;
}

/** The header comes with the screen; only later, after a search, does it fade in. */
const HEADER_STANDS_FOR_MS = 1000;
const MOVE = LinearTransition.duration(300);

/** Finds foods in many ways, collects them in a sheet, and hands them over together. */
export const FoodSelector = memo(function FoodSelector({
  title,
  bottomSheetTitle,
  bottomSheetButtonLabel,
  onlyIngredients = false,
  onSubmit,
  onSubmitted,
  close,
  keptAs,
  onHasFoodsChange,
  onSearchQueryChange,
  onFoodAdded,
  onQuickAddOpened,
}: FoodSelectorProps) {
  const navigation = useNavigation();
  const {t} = useMobileTranslation();
  const {top} = useSafeAreaInsets();
  const {addedFoods, hasAddedFoods, addNewFood, addExistingFood, removeFood, draft} = useFoodSelectorAddedFoods(keptAs);
  useEffect(() => onHasFoodsChange?.(hasAddedFoods), [hasAddedFoods, onHasFoodsChange]);
  const {isSaving, save} = useSaveAndClose({
    module: 'FoodSelector',
    failureTitle: t('common.unknown_error'),
    draft,
    close,
  });
  useConfirmDiscard(hasAddedFoods && !isSaving, {
    title: t('food_diary.discard_log'),
    description: t('food_diary.discard_log_description'),
    submitLabel: t('food_diary.discard'),
    onDiscard: draft.clear,
  });
  const [isSearching, setIsSearching] = useState(false);
  const [isTyping, setIsTyping] = useState(false);
  const [query, setQuery] = useState('');
  const [browsedPlace, setBrowsedPlace] = useState<string>();
  const sheet = useRef<FoodSheet>(null);
  const fadesHeader = useDelay(HEADER_STANDS_FOR_MS, true);

  const showFoodAddedToast = useLatestCallback(onFoodAdded);
  const handleAddNewFood = useCallback(
    (source: PickSource): AddFood =>
      (food, amountUnit, amount) => {
        showFoodAddedToast(source, food.source);
        addNewFood(food, amountUnit, amount);
        // The sheet comes where the keyboard was.
        Keyboard.dismiss();
        sheet.current?.showFirstFood();
      },
    [addNewFood, showFoodAddedToast],
  );
  const collapseSheet = useCallback(() => sheet.current?.collapse(), []);

  const openQuickAdd = useLatestCallback((source: 'ActionSheet' | 'Search') => {
    onQuickAddOpened?.(source);
    navigation.navigate('QuickAddScreen', {
      onAddFood: handleAddNewFood('quickAdd'),
      // What was not found needn't be typed again.
      defaultValues: source === 'Search' ? {name: query.trim()} : undefined,
    });
  });
  const openMenu = () =>
    ActionSheet.show({actions: [{label: t('food_diary.quick_add'), onPress: () => openQuickAdd('ActionSheet')}]});

  const {browseLists, searchLists, searchedPlace, chooseSearchedPlace, error, retry} = useFoodLists({
    onlyIngredients,
    query,
    collapseSheet,
    handleAddNewFood,
    openQuickAdd,
  });

  // Picked foods are worth more than a list of tabs.
  if (error && !hasAddedFoods) {
    return <ErrorScreen variant="meal" error={error} module="FoodSelector" onPressRetry={retry} />;
  }

  // Foods picked while the others are being saved would be lost.
  const reach = isSaving ? 'none' : 'auto';
  return (
    <YStack f={1} pt={top} bg="$surfacePrimary">
      <StatusBar style="dark" />
      <YStack f={1}>
        {!isSearching && (
          <Animated.View entering={fadesHeader ? FadeInDown : undefined} exiting={FadeOut}>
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
        <Animated.View layout={MOVE} pointerEvents={reach}>
          <XStack px="$16" py="$8" gap="$8" ai="center">
            <FoodSelectorSearchInput
              isSearching={isSearching}
              onOpen={() => setIsSearching(true)}
              onClose={() => setIsSearching(false)}
              isTyping={isTyping}
              onTypingChange={setIsTyping}
              onSearchStarted={onSearchQueryChange}
              // A letter typed meanwhile comes first.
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
        <Animated.View layout={MOVE} style={styles.lists} pointerEvents={reach}>
          {isSearching ? (
            <FoodLists lists={searchLists} selected={searchedPlace} onSelect={chooseSearchedPlace} />
          ) : (
            <FoodLists lists={browseLists} selected={browsedPlace} onSelect={setBrowsedPlace} />
          )}
        </Animated.View>
      </YStack>
      <FoodSelectorBottomSheet
        sheetRef={sheet}
        foods={addedFoods}
        onAddFood={addExistingFood}
        onSubtractFood={removeFood}
        onSubmit={foods => void save(() => onSubmit(foods, draft.memory), {onSaved: onSubmitted})}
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

/** One list stands alone, several under tabs. The chosen one stays chosen when others join them. */
function FoodLists({lists, selected, onSelect}: FoodListsProps) {
  if (lists.length < 2) return lists[0]?.component;
  const index = Math.max(
    0,
    lists.findIndex(({key}) => key === selected),
  );
  return <Tabs index={index} routes={lists} onIndexChange={next => onSelect(lists[next]?.key)} />;
}

const styles = StyleSheet.create({lists: {flex: 1}});
