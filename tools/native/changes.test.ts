/*
 * Applies the changes to the Android project from Expo's own template, unpacked into a temporary
 * folder, and checks the files that result. A second test compares a mark in the scripts with the
 * one in the Kotlin code.
 */
import { execFileSync } from 'node:child_process';
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

import { compileModsAsync } from 'expo/config-plugins';

import { activationProps } from '@/table/hand/activation';

import { withAndroidChanges } from './changes';

const folder = mkdtempSync(join(tmpdir(), 'lumora-'));
afterAll(() => rmSync(folder, { recursive: true }));

test('the Android project that this version of Expo generates can take all changes', async () => {
  execFileSync('tar', ['-xzf', 'node_modules/expo/template.tgz', '-C', folder]);
  const projectRoot = join(folder, 'package');
  const config = withAndroidChanges({ name: 'Lumora', slug: 'lumora' });
  // `withAndroidChanges` only registers its changes; they run here. This already fails if a line
  // to be replaced does not stand exactly once in the template.
  await compileModsAsync(config, { projectRoot, platforms: ['android'] });

  // Paths start at "app/src/main", so "../../build.gradle" below is the one of the app.
  const read = (file: string) =>
    readFileSync(join(projectRoot, 'android/app/src/main', file), 'utf8');
  expect(read('java/lumora/Defaults.kt')).toMatch(/^package lumora\n[^]*^fun setDefaults\(app: /m);
  expect(read('java/com/helloworld/MainApplication.kt')).toMatch(
    /\n {4}lumora\.setDefaults\(this\)\n {4}loadReactNative\(this\)\n/,
  );
  expect(read('java/lumora/TextViews.kt')).toMatch(/^package lumora\n[^]*^class TextViews : /m);
  // React Native's own text fields would win from any later place.
  expect(read('java/com/helloworld/MainApplication.kt')).toMatch(
    /\n {8}PackageList\(this\)\.packages\.apply \{\n {10}add\(0, lumora\.TextViews\(\)\)\n/,
  );
  // `[^}]*` lets other lines stand between, here the one that adds `TextViews`, but does not leave
  // the block.
  expect(read('java/com/helloworld/MainApplication.kt')).toMatch(
    /packages\.apply \{\n[^}]* {10}add\(0, lumora\.DraggableViews\(\)\)\n/,
  );
  expect(read('java/lumora/Modules.kt')).toMatch(/^class Modules : /m);
  expect(read('java/com/helloworld/MainApplication.kt')).toContain('add(lumora.Modules())\n');
  // The order counts: the link must be cleared before `super.onCreate` runs.
  expect(read('java/com/helloworld/MainActivity.kt')).toMatch(
    /^import android.content.Intent\n[^]* fun onNewIntent\([^]* fun onCreate\([^]* intent.data = null\n[^]* super.onCreate\(/m,
  );
  // Without such a style, `theme` is undefined and the next line fails.
  const [theme] = /<style name="AppTheme"[^]*?<\/style>/.exec(read('res/values/styles.xml')) ?? [];
  expect(theme).toMatch(/<item name="android:useBoundsForWidth"[^>]*>false</);
  expect(theme).toMatch(/<item name="android:useLocalePreferredLineHeightForMinimum"[^>]*>false</);
  expect(read('AndroidManifest.xml')).toMatch(/configChanges="[^"]*\|fontWeightAdjustment/);
  // Stops at the first closing brace, so the line must stand within the dependencies.
  expect(read('../../build.gradle')).toMatch(
    /^dependencies \{\n[^}]* {4}runtimeOnly\("com\.squareup\.okio:okio:/m,
  );
});

test('Android knows a card that a finger can drag by its mark', () => {
  // The mark is written once in the scripts and once in Kotlin, which no compiler compares;
  // changing only one of them fails here.
  const { nativeID } = activationProps(() => {}, true);
  expect(readFileSync('tools/native/DraggableViews.kt', 'utf8')).toContain(` == "${nativeID}"`);
});
