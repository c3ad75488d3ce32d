import {CodeGenerator, type ConfigPlugin, withGradleProperties, withMainActivity} from 'expo/config-plugins';

const DELAY = 'EX_UPDATES_ANDROID_DELAY_LOAD_APP';

const IGNORE_OLD_INTENT = `
    // When the app is reopened from the recent apps, Android delivers the original intent again. It was already handled.
    val isFromRecentApps = (intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0
    if (savedInstanceState != null || isFromRecentApps) {
      intent = android.content.Intent(android.content.Intent.ACTION_MAIN)
    }`.slice(1);

/**
 * Makes sure that a tapped notification or link is opened exactly once, even if Android has killed the app in the background.
 *
 * - If the app is reopened from the recent apps, the old intent is ignored.
 * - A new intent arrives right after the start. It would be lost if the activity first waited for the update service, so that delay
 *   is turned off. The JavaScript code still waits for the service, on another thread.
 */
const withNewestIntent: ConfigPlugin = config => {
  const withoutDelay = withGradleProperties(config, ({modResults, ...rest}) => ({
    ...rest,
    modResults: [
      ...modResults.filter(line => line.type !== 'property' || line.key !== DELAY),
      {type: 'property', key: DELAY, value: 'false'},
    ],
  }));
  return withMainActivity(withoutDelay, ({modResults, ...rest}) => {
    const {contents} = CodeGenerator.mergeContents({
      src: modResults.contents,
      newSrc: IGNORE_OLD_INTENT,
      tag: 'newest-intent',
      anchor: /super\.onCreate\(/,
      offset: 0,
      comment: '    //',
    });
    return {...rest, modResults: {...modResults, contents}};
  });
};

export default withNewestIntent;
