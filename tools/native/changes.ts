import { copyFileSync, mkdirSync, readdirSync } from 'node:fs';
import { join } from 'node:path';

import type { ExpoConfig } from 'expo/config';
import {
  AndroidConfig,
  withAndroidManifest,
  withAndroidStyles,
  withAppBuildGradle,
  withDangerousMod,
  withMainActivity,
  withMainApplication,
} from 'expo/config-plugins';

/** Lines of a generated file, each with its replacement. */
type Changes = Record<string, string>;

const application: Changes = {
  '        PackageList(this).packages.apply {\n': `        PackageList(this).packages.apply {
          add(0, lumora.TextViews())
          add(0, lumora.DraggableViews())
          add(lumora.Modules())
`,
  '    loadReactNative(this)\n': `    lumora.setDefaults(this)
    loadReactNative(this)
`,
};

const activity: Changes = {
  'import android.os.Bundle\n': `import android.content.Intent
import android.os.Bundle
`,
  '  override fun onCreate(savedInstanceState: Bundle?) {\n': `  /**
   * When a tapped link reopens an app that Android had ended in the background, Android starts the
   * app with the link of its first start, and delivers the tapped one before any script can listen
   * for it.
   */
  override fun onNewIntent(intent: Intent) {
    // The app asks for its link once it runs.
    setIntent(intent)
    super.onNewIntent(intent)
  }

  override fun onStop() {
    super.onStop()
    // On these versions of Android, expo-splash-screen has now given up its listener. If the user
    // leaves the app while it starts, nothing else would remove the splash screen.
    if (Build.VERSION.SDK_INT in Build.VERSION_CODES.S..Build.VERSION_CODES.TIRAMISU) {
      splashScreen.setOnExitAnimationListener { it.remove() }
    }
  }

  override fun onCreate(savedInstanceState: Bundle?) {
    val fromRecents = intent.flags and Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY != 0
    // If the user only returns to the app, this link has been followed before.
    if (savedInstanceState != null || fromRecents) intent.data = null
`,
};

const build: Changes = {
  '\ndependencies {\n': `
dependencies {
    // With Expo's version 3.16.0, time limits may end twice as late: the app then cancels a
    // request before OkHttp has noticed that its connection is dead. If Expo brings a newer version
    // than this one, Gradle takes that.
    runtimeOnly("com.squareup.okio:okio:3.16.4")
`,
};

function change(file: { path: string; contents: string }, changes: Changes): void {
  for (const [lines, replacement] of Object.entries(changes)) {
    const parts = file.contents.split(lines);
    if (parts.length !== 2) throw new Error(`Not exactly once in ${file.path}: "${lines}"`);
    file.contents = parts.join(replacement);
  }
}

/** Changes the Android project that Expo generates, and adds the Kotlin files of this folder. */
export function withAndroidChanges(config: ExpoConfig): ExpoConfig {
  config = withMainApplication(config, (generated) => {
    change(generated.modResults, application);
    return generated;
  });
  config = withMainActivity(config, (generated) => {
    change(generated.modResults, activity);
    return generated;
  });
  config = withAppBuildGradle(config, (generated) => {
    change(generated.modResults, build);
    return generated;
  });
  config = withAndroidManifest(config, (generated) => {
    // Otherwise, Android would restart the app, even during a game, when the user changes the size
    // or weight of texts or the gender in which the phone addresses them, connects a keyboard or a
    // game controller, or shows the app on a television or a desktop screen.
    const { $: attributes } = AndroidConfig.Manifest.getMainActivityOrThrow(generated.modResults);
    attributes['android:configChanges'] +=
      '|fontScale|density|fontWeightAdjustment|grammaticalGender|navigation|touchscreen|colorMode';
    return generated;
  });
  config = withAndroidStyles(config, (generated) => {
    // What Android does since version 15, but the app does not need.
    const unwanted = [
      // React Native measures texts by the widths of their letters. Android would break lines by
      // the letters' ink, which may be wider: the last word would go to a second line, out of
      // sight.
      'useBoundsForWidth',
      // On a phone in Arabic, Android would keep room for the letters of its own Arabic font, so
      // that what is typed would stand too high in its field.
      'useLocalePreferredLineHeightForMinimum',
    ];
    for (const name of unwanted) {
      generated.modResults = AndroidConfig.Styles.assignStylesValue(generated.modResults, {
        add: true,
        parent: AndroidConfig.Styles.getAppThemeGroup(),
        name: `android:${name}`,
        value: 'false',
        targetApi: '35',
      });
    }
    return generated;
  });
  return withDangerousMod(config, [
    'android',
    (generated) => {
      const folder = join(generated.modRequest.platformProjectRoot, 'app/src/main/java/lumora');
      mkdirSync(folder, { recursive: true });
      for (const file of readdirSync(__dirname)) {
        if (file.endsWith('.kt')) copyFileSync(join(__dirname, file), join(folder, file));
      }
      return generated;
    },
  ]);
}
