import {
  AndroidConfig,
  type ConfigPlugin,
  withAndroidManifest,
  withFinalizedMod,
  withStringsXml,
} from 'expo/config-plugins';
import {mkdirSync, writeFileSync} from 'node:fs';
import {join} from 'node:path';

const ACTIVITY = '.HealthPrivacyNoticeActivity';
const ALIAS = 'ViewPermissionUsageActivity';
const URL_TEXT = 'health_privacy_notice_url';

const getSource = (appId: string) => `package ${appId}

import android.app.Activity
import android.content.Intent
import android.net.Uri
import android.os.Bundle

/** Shows the privacy notice in the browser, for the link in Health Connect's question. */
class HealthPrivacyNoticeActivity : Activity() {
  override fun onCreate(savedInstanceState: Bundle?) {
    super.onCreate(savedInstanceState)
    val page = Uri.parse(getString(R.string.${URL_TEXT}))
    // A phone may have no browser.
    runCatching { startActivity(Intent(Intent.ACTION_VIEW, page)) }
    finish()
  }
}
`;

const filter = (action: string, category?: string) => ({
  action: [{$: {'android:name': action}}],
  ...(category ? {category: [{$: {'android:name': category}}]} : {}),
});

/** Health Connect asks only for apps that say what they do with the data: its question links to this page. */
const withHealthPrivacyNotice: ConfigPlugin<{url: string}> = (config, {url}) => {
  const withText = withStringsXml(config, ({modResults, ...rest}) => ({
    ...rest,
    modResults: AndroidConfig.Strings.setStringItem([{$: {name: URL_TEXT, translatable: 'false'}, _: url}], modResults),
  }));

  const withActivity = withAndroidManifest(withText, changed => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(changed.modResults);
    const isOther = ({$}: {$?: {'android:name'?: string}}) => ![ACTIVITY, ALIAS].includes($?.['android:name'] ?? '');
    application.activity = [
      ...(application.activity ?? []).filter(isOther),
      {
        $: {'android:name': ACTIVITY, 'android:exported': 'true', 'android:theme': '@android:style/Theme.NoDisplay'},
        // Up to Android 13
        'intent-filter': [filter('androidx.health.ACTION_SHOW_PERMISSIONS_RATIONALE')],
      },
    ];
    application['activity-alias'] = [
      ...(application['activity-alias'] ?? []).filter(isOther),
      {
        $: {
          'android:name': ALIAS,
          'android:exported': 'true',
          'android:targetActivity': ACTIVITY,
          'android:permission': 'android.permission.START_VIEW_PERMISSION_USAGE',
        },
        // From Android 14
        'intent-filter': [
          filter('android.intent.action.VIEW_PERMISSION_USAGE', 'android.intent.category.HEALTH_PERMISSIONS'),
        ],
      },
    ];
    return changed;
  });

  // Last, when the folders have the name of the brand that is built.
  return withFinalizedMod(withActivity, [
    'android',
    changed => {
      const appId = AndroidConfig.Package.getPackage(changed) ?? '';
      const folder = join(changed.modRequest.platformProjectRoot, 'app/src/main/java', ...appId.split('.'));
      mkdirSync(folder, {recursive: true});
      writeFileSync(join(folder, `${ACTIVITY.slice(1)}.kt`), getSource(appId));
      return changed;
    },
  ]);
};

export default withHealthPrivacyNotice;
