/*
 * Sets the lint rules for the whole project, from general to particular. Recommended sets come
 * first, then the project's own choices, then rules for the app's source, and last the exceptions
 * for single files. Where several entries match a file, the later one wins, so the exceptions must
 * stay below the rules that they switch off.
 */
import globals from 'globals'
import vue from 'eslint-plugin-vue'
import ts from 'typescript-eslint'
import vueParser from 'vue-eslint-parser'
import floorPlan from './scripts/floorPlan.js'
import iconNames from './scripts/iconNames.js'
import scopedStyles from './scripts/scopedStyles.js'
import sharedStyles from './scripts/sharedStyles.js'

/** The browser's own objects, which only the kit may use. */
const browserObjects = [
  'document',
  'fetch',
  'history',
  'localStorage',
  'location',
  'navigator',
  'sessionStorage',
  'window',
]

/**
 * Matches any comparison with `String(...)` on both sides, such as `String(a.id) ===
 * String(b.id)`; with it on one side only, nothing is reported. It is used in two rules below,
 * because the plain one covers scripts and the Vue one covers templates.
 */
const comparedIds = {
  selector: "BinaryExpression[left.callee.name='String'][right.callee.name='String']",
  message: 'Ids are compared with isSameId.',
}

/**
 * The `project` plugin is registered for `index.html` and the files in `src`. An entry that uses
 * one of its rules for other files would fail, as the plugin is unknown there. The browser's
 * objects are known as globals to all code, and a later entry forbids them in `src`, except in the
 * kit and in tests. The first entry holds nothing but `ignores`, which is what makes it apply to
 * every other entry; with `files` beside it, `dist` would be linted again.
 */
export default ts.config(
  { ignores: ['dist'] },
  ...ts.configs.recommended,
  ...vue.configs['flat/recommended'],
  {
    files: ['**/*.{ts,vue}'],
    languageOptions: { parserOptions: { parser: ts.parser }, globals: { ...globals.browser } },
    rules: {
      'no-console': ['error', { allow: ['warn', 'error'] }],
      'no-restricted-syntax': ['error', comparedIds],
      'vue/no-restricted-syntax': ['error', comparedIds],
      '@typescript-eslint/no-non-null-assertion': 'error',
      '@typescript-eslint/no-unused-vars': 'off',
      'vue/no-v-html': 'error',
      'vue/no-undef-components': 'error',
      // Others would reach into every page that is open by then.
      'vue/enforce-style-attribute': ['error', { allow: ['scoped'] }],
      'vue/multi-word-component-names': 'off',
      'vue/require-default-prop': 'off',
      // Inputs may carry the names of the back end's fields.
      'vue/prop-name-casing': 'off',
      'vue/component-name-in-template-casing': ['error', 'PascalCase'],
      // Layout is the formatter's.
      'vue/max-attributes-per-line': 'off',
      'vue/singleline-html-element-content-newline': 'off',
      'vue/multiline-html-element-content-newline': 'off',
      'vue/html-self-closing': 'off',
      'vue/html-indent': 'off',
      'vue/html-closing-bracket-newline': 'off',
      'vue/first-attribute-linebreak': 'off',
    },
  },
  { files: ['index.html'], languageOptions: { parser: vueParser } },
  {
    files: ['index.html', 'src/**/*.{ts,vue}'],
    plugins: {
      project: {
        rules: {
          'floor-plan': floorPlan,
          'icon-names': iconNames,
          'scoped-styles': scopedStyles,
          'shared-styles': sharedStyles,
        },
      },
    },
    rules: { 'project/shared-styles': 'error' },
  },
  {
    files: ['src/**/*.{ts,vue}'],
    rules: {
      'project/floor-plan': 'error',
      'project/icon-names': 'error',
      'project/scoped-styles': 'error',
    },
  },
  {
    files: ['src/**/*.{ts,vue}'],
    ignores: ['src/kit/**', '**/*.test.ts', '**/*.journey.ts'],
    rules: { 'no-restricted-globals': ['error', ...browserObjects] },
  },
  // The one component that cleans HTML before it draws it.
  { files: ['src/ui/texts/RichText.vue'], rules: { 'vue/no-v-html': 'off' } },
  // Their styles are also for elements that others draw.
  {
    files: ['src/ui/texts/RichText.vue', 'src/features/community/channel/ChannelsPage.vue'],
    rules: { 'vue/enforce-style-attribute': 'off' },
  },
  { files: ['scripts/**', 'test/**', 'demo/**', '*.ts'], rules: { 'no-console': 'off' } },
)
