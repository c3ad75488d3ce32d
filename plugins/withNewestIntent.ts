import {CodeGenerator, type ConfigPlugin, withGradleProperties, withMainActivity} from 'expo/config-plugins';

const DELAY = 'EX_UPDATES_ANDROID_DELAY_LOAD_APP';

const FORGET_OLD_INTENT = `
    // Started again from the recent apps, the activity gets what once opened it. That has been dealt with.
    val isFromRecentApps = (intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0
    if (savedInstanceState != null || isFromRecentApps) {
      intent = android.content.Intent(android.content.Intent.ACTION_MAIN)
    }`.slice(1);

/**
 * Opens what was tapped last, a notification or a link, and once: also when Android has ended the app, and its card still stands
 * among the recent apps. The tapped intent then comes right after the start, and is lost on an activity that waits for the
 * update service before it listens. The code itself waits for that service in any case, beside the main thread.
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
      newSrc: FORGET_OLD_INTENT,
      tag: 'newest-intent',
      anchor: /super\.onCreate\(/,
      offset: 0,
      comment: '    //',
    });
    return {...rest, modResults: {...modResults, contents}};
  });
};

export default withNewestIntent;
