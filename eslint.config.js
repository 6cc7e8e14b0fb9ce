import regexp from 'eslint-plugin-regexp'
import vue from 'eslint-plugin-vue'
import ts from 'typescript-eslint'

export default ts.config(
  { ignores: ['dist', 'test-results', 'node_modules'] },
  ts.configs.recommended,
  vue.configs['flat/recommended'],
  { files: ['**/*.vue'], languageOptions: { parserOptions: { parser: ts.parser } } },
  { files: ['**/*.cjs'], rules: { '@typescript-eslint/no-require-imports': 'off' } },
  // Allowed directions of imports
  ...Object.entries({
    kit: ['controls', 'components', 'pages'],
    controls: ['components', 'pages'],
    components: ['pages'],
    payments: ['components', 'pages'],
  }).map(([room, above]) => ({
    files: [`src/${room}/**`],
    rules: { 'no-restricted-imports': ['error', { patterns: above.map(one => `@/${one}/*`) }] },
  })),
  ...Object.entries({
    reading: ['../core/*', '../seed/*', '../rules/*', '../assistant/*', '../handlers/*'],
    seed: ['../rules/*', '../posters/*', '../handlers/*'],
    rules: ['../assistant/*', '../posters/*', '../handlers/*'],
    assistant: ['../handlers/*'],
    handlers: ['./*'],
  }).map(([room, patterns]) => ({
    files: [`server/${room}/**`],
    ignores: ['**/*.test.ts'],
    rules: { 'no-restricted-imports': ['error', { patterns }] },
  })),
  {
    files: ['src/**'],
    ignores: ['src/store/me.ts', '**/*.test.ts'],
    rules: {
      'no-restricted-syntax': ['error', {
        selector: 'CallExpression[callee.object.name="storage"] > Literal[value=/^(userid|token|phone|realname|username|avatar|userNum|auth|recommended|alipay)$/]',
        message: 'The user may change while a page is open, so read `me` instead of the storage.',
      }],
    },
  },
  {
    files: ['src/**'],
    ignores: ['src/domain/time.ts', 'src/controls/dateField.vue'],
    rules: {
      '@typescript-eslint/no-restricted-imports': ['error', {
        paths: [{ name: 'dayjs', allowTypeImports: true, message: 'Times and days are in China\'s time zone, so use domain/time.' }],
      }],
    },
  },
  {
    // Prevents regular expressions that become very slow on long texts
    files: ['src/**', 'server/**'],
    plugins: { regexp },
    rules: { 'regexp/no-super-linear-backtracking': 'error', 'regexp/no-super-linear-move': 'error' },
  },
  {
    rules: {
      'eqeqeq': ['error', 'always'],
      'no-restricted-properties': ['error',
        { object: 'window', property: 'innerWidth', message: 'On wide screens the app is only a column, so use device/screen.' },
        { object: 'window', property: 'innerHeight', message: 'On wide screens the app is only a column, so use device/screen.' },
      ],
      '@typescript-eslint/no-explicit-any': 'off',
      '@typescript-eslint/no-empty-function': 'off',
      '@typescript-eslint/no-empty-object-type': 'off',
      // Page files are named like their address
      'vue/multi-word-component-names': 'off',
      'vue/component-definition-name-casing': 'off',
      'vue/require-default-prop': 'off',
      'vue/no-reserved-component-names': 'off',
      'vue/max-attributes-per-line': 'off',
      'vue/singleline-html-element-content-newline': 'off',
      'vue/html-self-closing': 'off',
      'vue/attributes-order': 'off',
      'vue/html-indent': 'off',
      'vue/html-closing-bracket-newline': 'off',
      'vue/first-attribute-linebreak': 'off',
      'vue/multiline-html-element-content-newline': 'off',
    },
  },
)
