/*
 * Lets the user pick a page and a brand, and renders that page inside providers set to that brand.
 * Both choices are keys, of `pages` and `brands`; they start from the URL and then live in state,
 * without being written back to it. Each page is imported when it is first rendered, and Suspense
 * shows nothing until it has arrived.
 */
import {type ComponentType, lazy, Suspense, useState} from 'react';

import {Button} from '../buttons/Button';
import {ScrollView} from '../layout/ScrollView';
import {YStack} from '../layout/Stack';
import {UIProviders} from './UIProviders';

/** Each page shows a group of components in all their states. */
const pages: Record<string, ComponentType> = {
  Buttons: lazy(() => import('./ButtonsPage')),
  Display: lazy(() => import('./DisplayPage')),
  Legacy: lazy(() => import('./LegacyPage')),
  Messenger: lazy(() => import('./MessengerPage')),
  Controls: lazy(() => import('./ControlsPage')),
  Rows: lazy(() => import('./RowsPage')),
  Progress: lazy(() => import('./ProgressPage')),
  Text: lazy(() => import('./TextPage')),
  Icons: lazy(() => import('./IconsPage')),
  Inputs: lazy(() => import('./InputsPage')),
  Overlays: lazy(() => import('./OverlaysPage')),
  Illustrations: lazy(() => import('./IllustrationsPage')),
};

const brands = {
  None: null,
  Coral: {primary: '#d9583b', fontOnPrimary: '#ffffff'},
  Lemon: {primary: '#ffe14d', fontOnPrimary: '#1e2f2f'},
};

/**
 * Where there is no `location`, the optional chaining gives undefined, the parameters are empty
 * and the result is null, so the callers' defaults apply.
 */
const getUrlParam = (name: string) => new URLSearchParams(globalThis.location?.search).get(name);

/** Shows all UI components, in browsers and development builds: `/gallery?page=Text&brand=Coral`. */
export function Gallery() {
  const [page, setPage] = useState(getUrlParam('page') ?? 'Text');
  const [brand, setBrand] = useState(getUrlParam('brand') ?? 'None');
  // A name from the URL that is not listed, as in `?page=Foo`, gives undefined despite the Record
  // type. The check before `<Page />` then leaves the content empty, while the choices above still
  // work.
  const Page = pages[page];
  return (
    <UIProviders brand={brands[brand as keyof typeof brands]}>
      <YStack flex={1} backgroundColor="$surfacePrimary">
        <Choices options={Object.keys(pages)} chosen={page} onChoose={setPage} />
        <Choices options={Object.keys(brands)} chosen={brand} onChoose={setBrand} />
        <ScrollView flex={1} contentContainerStyle={{p: '$16', gap: '$16'}}>
          <Suspense fallback={null}>{Page && <Page />}</Suspense>
        </ScrollView>
      </YStack>
    </UIProviders>
  );
}

interface ChoicesProps {
  options: string[];
  /**
   * Compared with each option to highlight its button; if it equals none, all stay secondary.
   */
  chosen: string;
  onChoose: (option: string) => void;
}

const Choices = ({options, chosen, onChoose}: ChoicesProps) => (
  <ScrollView
    horizontal
    showsHorizontalScrollIndicator={false}
    flexGrow={0}
    contentContainerStyle={{px: '$16', pt: '$8', gap: '$8'}}
  >
    {options.map(option => (
      <Button
        key={option}
        size="sm"
        text={option}
        colorVariant={option === chosen ? 'primary' : 'secondary'}
        onPress={() => onChoose(option)}
      />
    ))}
  </ScrollView>
);
