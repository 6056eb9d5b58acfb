/*
 * Sets the lint rules of the project as a list of entries that ESLint merges from top to bottom
 * for a file. Expo's rules and the house rules come first and hold for the whole project; later
 * entries adapt them to where code runs, which may be a phone, a browser, the service or Node. If
 * two matching entries set the same rule with options, the later options replace the earlier ones
 * and are not added to them. A narrow entry must therefore stay below the general one.
 */
import { defineConfig } from 'eslint/config';
import expo from 'eslint-config-expo/flat.js';
import globals from 'globals';

import { circlesRule } from './tools/lint/circles.mjs';
import { floorsRule } from './tools/lint/floors.mjs';
import { importsRule } from './tools/lint/imports.mjs';
import { namesRule } from './tools/lint/names.mjs';
import { unknownToBrowsers, unknownToPhones } from './tools/lint/phone-names.mjs';
import { textsRule } from './tools/lint/texts.mjs';

/**
 * Code that runs in Node and not on a player's device. The list is used twice: these files get
 * Node's globals and may write to the console, and through outsideApp they are spared the checks
 * for names that phones or browsers lack. "*.config.*" has no folder in it, so it matches files
 * next to this one, such as eslint.config.mjs, but none in subfolders.
 */
const onlyInNode = ['tools/**', '*.config.*', 'service/**', 'e2e/**'];
/**
 * Tests and their helpers are spared the checks for phones and browsers as well. They are not in
 * onlyInNode, so a test next to app code gets neither Node's globals nor the free use of the
 * console from here.
 */
const outsideApp = [...onlyInNode, '**/*.test.*', '**/test-*'];

/**
 * Packages that shared rules and contracts must not import, since the service runs them, too. The
 * patterns work like those of a .gitignore file: "react" also covers "react/jsx-runtime", and
 * "expo-*" covers packages whose names begin that way.
 */
const device = ['react', 'react-dom', 'react-native', 'react-native-*', 'expo', 'expo-*'];

/**
 * An entry with nothing but "ignores" takes its files out of linting altogether, while "ignores"
 * next to rules limits just that entry. Replacing has effects to watch: in a "*.web.*" file of the
 * app, the names unknown to browsers take the place of those unknown to phones, and under
 * "contracts" the ban on device packages takes the place of the one on Pressable. For example,
 * e2e/xo.spec.ts may use console.log thanks to onlyInNode, but its own entry at the end forbids
 * newContext.
 */
export default defineConfig([
  { ignores: ['data', 'dist', 'test-results', '.cache', '.expo', 'android', 'node_modules'] },
  expo,
  {
    plugins: {
      house: {
        rules: {
          circles: circlesRule,
          floors: floorsRule,
          imports: importsRule,
          names: namesRule,
          texts: textsRule,
        },
      },
    },
    settings: { 'import/resolver': { typescript: true } },
    rules: {
      'house/floors': 'error',
      'no-console': ['error', { allow: ['error'] }],
      'no-useless-rename': 'error',
      'house/circles': 'error',
      'house/imports': 'error',
      'house/names': 'error',
      'house/texts': 'error',
      // In TypeScript files, the compiler already reports what these rules look for.
      'import/namespace': 'off',
      'react/require-render-return': 'off',
      'react/no-this-in-sfc': 'off',
      '@typescript-eslint/no-redeclare': 'off',
      'import/order': [
        'error',
        {
          alphabetize: { order: 'asc', caseInsensitive: true },
          'newlines-between': 'always',
          pathGroups: [{ pattern: '@/**', group: 'internal' }],
          pathGroupsExcludedImportTypes: ['builtin'],
          groups: ['builtin', 'external', 'internal', 'parent', 'sibling', 'index'],
        },
      ],
      '@typescript-eslint/no-require-imports': 'off',
      'no-restricted-imports': [
        'error',
        {
          name: 'react-native',
          importNames: ['Pressable'],
          message:
            'In a browser, a Pressable loses the focus when it is disabled. Use Press from "@/packages/ui/Press".',
        },
      ],
      'no-restricted-syntax': [
        'error',
        {
          selector: 'JSXAttribute[name.name=/^accessibility(Role|State|Value|Label)$/]',
          message:
            'Browsers ignore some of the "accessibility…" props. Use "role" and "aria-…", which work on the phone, too.',
        },
        {
          selector:
            'JSXOpeningElement[name.name=/^(Text|View)$/] > :matches(JSXAttribute[name.name="aria-live"], JSXAttribute[name.name="role"][value.value=/^(alert|status)$/])',
          message:
            'This is not enough for Android to speak the text. Put it into <LiveRegion> or <ErrorLine>.',
        },
        {
          selector: 'JSXAttribute[name.name="aria-pressed"]',
          message:
            'Android does not speak "aria-pressed". Set "aria-selected" on a Press: in browsers, it becomes "aria-pressed".',
        },
        {
          selector:
            'ImportDeclaration[source.value="react-native"] > ImportSpecifier[imported.name="Modal"]',
          message:
            "While React Native's own Modal is open, games behave as if the user had left the app. Use Dialog, BottomSheet or Modal from packages/ui.",
        },
        {
          selector:
            ':matches(ImportDeclaration[source.value="react-native"] > ImportSpecifier[imported.name=/^(Text|TextInput)$/], JSXOpeningElement > JSXMemberExpression[object.name="Animated"][property.name="Text"])',
          message:
            "React Native's own Text and TextInput cut off the dots of Arabic letters. Import them from '@/packages/ui/text-views'.",
        },
        {
          selector:
            ':matches(SpreadElement, JSXSpreadAttribute) > :matches(ObjectExpression, ArrayExpression, :matches(TSAsExpression, TSSatisfiesExpression)[expression.type=/^(Object|Array)Expression$/])',
          message:
            'Do not spread an object or array that is written right here. Write its fields or elements one by one, so that it is easy to see what is set.',
        },
      ],
    },
  },
  {
    ignores: outsideApp,
    rules: {
      'no-restricted-globals': ['error', ...unknownToPhones],
      'no-restricted-properties': [
        'error',
        {
          object: 'process',
          allowProperties: ['env'],
          message: 'Phones and browsers have nothing else of "process".',
        },
      ],
    },
  },
  {
    // These files are written for browsers, so they may use names that phones lack.
    files: [
      '**/*.web.*',
      'app/kit/**',
      'packages/ui/missing-clicks.ts',
      'platform/browser-store.ts',
    ],
    ignores: outsideApp,
    rules: { 'no-restricted-globals': ['error', ...unknownToBrowsers] },
  },
  {
    // These may use `Pressable`: `Press` is built on it, and the empty app measures React Native
    // alone.
    files: ['packages/ui/Press.*', 'tools/bench/empty-app/**'],
    rules: { 'no-restricted-imports': 'off' },
  },
  {
    files: ['contracts/**', 'cards/**', 'random/**', 'service/**', '**/rules.ts', '**/rules/**'],
    rules: {
      'no-restricted-imports': [
        'error',
        {
          patterns: [
            {
              group: device,
              message:
                'This file must be able to run in the service, which has neither React nor a device.',
            },
          ],
        },
      ],
    },
  },
  {
    files: onlyInNode,
    languageOptions: { globals: globals.node },
    rules: { 'no-console': 'off' },
  },
  {
    files: ['e2e/*.spec.ts'],
    rules: {
      'no-restricted-properties': [
        'error',
        {
          property: 'newContext',
          message:
            'The context would stay open after the test and slow down later ones. Use "openPhone" from e2e/phones.ts, which closes it.',
        },
      ],
    },
  },
]);
