/*
 * Shows a card that changes the backend addresses while the app is running. The buttons write to
 * the shared `AppEnv`, so code that reads the addresses from there afterwards gets the new ones.
 * Typing alone changes nothing until the set button is pressed.
 */
import {useState} from 'react';

import {AppEnv, defaultBaseUrlEu, defaultBaseUrlUs} from '@/core/env';
import {nativeAlert} from '@/platform/nativeAlert';
import {Button, Card, Input, Text} from '@/ui';

function setEndpoints(EU: string, US: string) {
  AppEnv.baseUrlEU = EU;
  AppEnv.baseUrlUS = US;
}

/** Switches to another backend until the app restarts. */
export function LoginScreenDevSettings() {
  const [url, setUrl] = useState('');

  // One address replaces those of both regions.
  const set = () => {
    setEndpoints(url, url);
    nativeAlert('Endpoint changed!', `using url: ${url}`);
  };
  // Restores a separate default for each region.
  const reset = () => {
    setUrl('');
    setEndpoints(defaultBaseUrlEu, defaultBaseUrlUs);
    nativeAlert('Endpoint did reset!', '');
  };

  return (
    <Card alignSelf="stretch" p="$16" gap="$12">
      <Text variant="headline">DEV Settings</Text>
      <Input
        aria-label="Endpoint"
        value={url}
        onChangeText={setUrl}
        autoCapitalize="none"
        autoCorrect={false}
        inputMode="url"
      />
      <Button text="Set endpoint" onPress={set} />
      <Button text="Reset endpoint" colorVariant="secondary" onPress={reset} />
    </Card>
  );
}
