import { defineConfig } from 'eslint/config';
import expo from 'eslint-config-expo/flat.js';
import globals from 'globals';

import { circlesRule } from './tools/lint/circles.mjs';
import { floorsRule } from './tools/lint/floors.mjs';
import { importsRule } from './tools/lint/imports.mjs';
import { namesRule } from './tools/lint/names.mjs';
import { unknownToBrowsers, unknownToPhones } from './tools/lint/phone-names.mjs';
import { textsRule } from './tools/lint/texts.mjs';

const onlyInNode = ['tools/**', '*.config.*', 'service/**', 'e2e/**'];
const outsideApp = [...onlyInNode, '**/*.test.*', '**/test-*'];

const device = ['react', 'react-dom', 'react-native', 'react-native-*', 'expo', 'expo-*'];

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
      'house/circles': 'error',
      'house/imports': 'error',
      'house/names': 'error',
      'house/texts': 'error',
      // TypeScript already reports what these rules look for.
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
            'In a browser it loses the focus once it is disabled: take Press of packages/ui.',
        },
      ],
      'no-restricted-syntax': [
        'error',
        {
          selector: 'JSXAttribute[name.name=/^accessibility(Role|State|Value|Label)$/]',
          message:
            'A browser ignores most of these: use role and aria-* for phone and browser alike.',
        },
        {
          selector:
            'JSXOpeningElement[name.name=/^(Text|View)$/] > :matches(JSXAttribute[name.name="aria-live"], JSXAttribute[name.name="role"][value.value=/^(alert|status)$/])',
          message:
            'A phone speaks nothing of this: put <LiveRegion> or <ErrorLine> around the text.',
        },
        {
          selector: 'JSXAttribute[name.name="aria-pressed"]',
          message:
            'A phone speaks no "aria-pressed", a browser only that: give "aria-selected" to a Press.',
        },
        {
          selector:
            'ImportDeclaration[source.value="react-native"] > ImportSpecifier[imported.name="Modal"]',
          message:
            "It takes the window's focus unseen: take Dialog, BottomSheet or the Modal of packages/ui.",
        },
        {
          selector:
            'ImportDeclaration[source.value="react-native"] > ImportSpecifier[imported.name=/^(Text|TextInput)$/]',
          message: 'It cuts the dots off Arabic letters: take it from "@/packages/ui/text-views".',
        },
        {
          selector:
            ':matches(SpreadElement, JSXSpreadAttribute) > :matches(ObjectExpression, ArrayExpression, TSAsExpression[expression.type="ObjectExpression"])',
          message: 'Write the fields out, one by one: a packed object hides what it sets.',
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
          message: 'Neither a phone nor a browser knows more of it than process.env.',
        },
      ],
    },
  },
  {
    // Only a browser loads these.
    files: ['**/*.web.*', 'app/kit/**', 'packages/ui/slow-press.ts', 'platform/browser-store.ts'],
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
    // These files run on the phone, in the browser and in the service alike.
    files: ['contracts/**', 'cards/**', 'service/**', '**/rules.ts', '**/rules/**'],
    rules: { 'no-restricted-imports': ['error', { patterns: [{ group: device }] }] },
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
        { property: 'newContext', message: 'It would stay open: take openPhone of e2e/phones.ts.' },
      ],
    },
  },
]);
