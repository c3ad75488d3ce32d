/*
 * Adds a small Android activity that opens a privacy notice in the browser. The plugin chains
 * three changes, each wrapping the config of the one before: the URL becomes a string resource,
 * the manifest declares the activity and an alias for it, and the Kotlin source is written into
 * the app's package folder. The shared constants tie the three together, so the names in the
 * resource, the manifest and the source have to stay the same.
 */
import {
  AndroidConfig,
  type ConfigPlugin,
  withAndroidManifest,
  withFinalizedMod,
  withStringsXml,
} from 'expo/config-plugins';
import {mkdirSync, writeFileSync} from 'node:fs';
import {join} from 'node:path';

/**
 * The leading dot makes the name relative to the app's package. It is cut off again for the file
 * name.
 */
const ACTIVITY = '.HealthPrivacyNoticeActivity';
const ALIAS = 'ViewPermissionUsageActivity';
const URL_STRING_NAME = 'health_privacy_notice_url';

/**
 * The class has to be in the app's own package, where both the manifest's relative name and `R`
 * point.
 */
const getSource = (appId: string) => `package ${appId}

import android.app.Activity
import android.content.Intent
import android.net.Uri
import android.os.Bundle

/** Opens the privacy notice in the browser, for the link in Health Connect's permission dialog. */
class HealthPrivacyNoticeActivity : Activity() {
  override fun onCreate(savedInstanceState: Bundle?) {
    super.onCreate(savedInstanceState)
    val page = Uri.parse(getString(R.string.${URL_STRING_NAME}))
    // Ignore the error if there is no browser.
    runCatching { startActivity(Intent(Intent.ACTION_VIEW, page)) }
    finish()
  }
}
`;

const filter = (action: string, category?: string) => ({
  action: [{$: {'android:name': action}}],
  ...(category ? {category: [{$: {'android:name': category}}]} : {}),
});

/** Health Connect only accepts apps with a privacy notice, and links to it in its permission dialog. */
const withHealthPrivacyNotice: ConfigPlugin<{url: string}> = (config, {url}) => {
  const withText = withStringsXml(config, ({modResults, ...rest}) => ({
    ...rest,
    modResults: AndroidConfig.Strings.setStringItem(
      [{$: {name: URL_STRING_NAME, translatable: 'false'}, _: url}],
      modResults,
    ),
  }));

  const withActivity = withAndroidManifest(withText, changed => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(changed.modResults);
    // Drops entries from an earlier run before they are added again, so that repeated runs don't
    // declare the activity or alias twice.
    const isUnrelated = ({$}: {$?: {'android:name'?: string}}) =>
      ![ACTIVITY, ALIAS].includes($?.['android:name'] ?? '');
    application.activity = [
      ...(application.activity ?? []).filter(isUnrelated),
      {
        $: {'android:name': ACTIVITY, 'android:exported': 'true', 'android:theme': '@android:style/Theme.NoDisplay'},
        // Up to Android 13.
        'intent-filter': [filter('androidx.health.ACTION_SHOW_PERMISSIONS_RATIONALE')],
      },
    ];
    // The alias leads to the same activity, but the permission limits who may start it to the
    // system.
    application['activity-alias'] = [
      ...(application['activity-alias'] ?? []).filter(isUnrelated),
      {
        $: {
          'android:name': ALIAS,
          'android:exported': 'true',
          'android:targetActivity': ACTIVITY,
          'android:permission': 'android.permission.START_VIEW_PERMISSION_USAGE',
        },
        // Since Android 14.
        'intent-filter': [
          filter('android.intent.action.VIEW_PERMISSION_USAGE', 'android.intent.category.HEALTH_PERMISSIONS'),
        ],
      },
    ];
    return changed;
  });

  // Runs last, because the source folder is named after the brand's app id.
  return withFinalizedMod(withActivity, [
    'android',
    changed => {
      const appId = AndroidConfig.Package.getPackage(changed) ?? '';
      // The id `com.acme.app` gives the folder `app/src/main/java/com/acme/app`.
      const folder = join(changed.modRequest.platformProjectRoot, 'app/src/main/java', ...appId.split('.'));
      mkdirSync(folder, {recursive: true});
      writeFileSync(join(folder, `${ACTIVITY.slice(1)}.kt`), getSource(appId));
      return changed;
    },
  ]);
};

export default withHealthPrivacyNotice;
