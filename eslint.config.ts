/*
 * Lints in layers: strict type-aware rules for TypeScript, Angular rules for the sources, and
 * import rules that leave out the tests. Every matching block applies to a file, and where two set
 * the same rule the later one wins, so the order of blocks matters. The inline-template processor
 * hands templates inside components to the linter as HTML, which brings them under the template
 * rules at the end.
 */
import angular from 'angular-eslint';
import tseslint from 'typescript-eslint';
import { layers } from './tools/layers';

/**
 * A block with nothing but `ignores` excludes those folders from linting altogether, whereas
 * `ignores` next to `files` only narrows its own block. Type-aware rules such as
 * no-floating-promises need the projects named in `parserOptions`, so a TypeScript file outside
 * both projects cannot be linted. The null option of eqeqeq still permits `== null`, which matches
 * null and undefined together.
 */
export default tseslint.config(
  { ignores: ['dist/', 'generated/', '.angular/', 'public/'] },
  {
    files: ['**/*.ts'],
    extends: tseslint.configs.strict,
    languageOptions: {
      parserOptions: {
        project: ['tsconfig.spec.json', 'tsconfig.node.json'],
        tsconfigRootDir: import.meta.dirname,
      },
    },
    rules: {
      eqeqeq: ['error', 'always', { null: 'ignore' }],
      'max-depth': ['error', 3],
      '@typescript-eslint/no-explicit-any': 'error',
      '@typescript-eslint/no-extraneous-class': ['error', { allowWithDecorator: true }],
      '@typescript-eslint/no-floating-promises': 'error',
      // Events without a payload, and callbacks that may return a clean-up function.
      '@typescript-eslint/no-invalid-void-type': 'off',
      '@typescript-eslint/no-unused-vars': [
        'error',
        { argsIgnorePattern: '^_', varsIgnorePattern: '^_', ignoreRestSiblings: true },
      ],
    },
  },
  {
    files: ['src/**/*.ts'],
    extends: angular.configs.tsRecommended,
    processor: angular.processInlineTemplates,
  },
  {
    files: ['src/**/*.ts'],
    ignores: ['**/*.test.ts'],
    plugins: { app: { rules: { layers } } },
    rules: {
      'app/layers': 'error',
      'no-restricted-imports': [
        'error',
        ...['ion-header', 'ion-footer'].map((element) => ({
          name: `@ionic/angular/${element}`,
          message: 'The elements of components/controls/page-bars open faster.',
        })),
        {
          name: '@ngx-translate/core',
          importNames: ['TranslatePipe'],
          message: 'The pipe of pipes/translate.pipe opens pages faster.',
        },
      ],
    },
  },
  {
    files: ['src/**/*.html'],
    extends: [...angular.configs.templateRecommended, ...angular.configs.templateAccessibility],
    // A directive that fills its element.
    rules: {
      '@angular-eslint/template/elements-content': [
        'error',
        {
          allowList: [
            'appChannelRow',
            'appFilter',
            'appSensorRow',
            'appExceptionRow',
            'appSupervisedRow',
            'appTryAgain',
            'appRequestRow',
            'appTaskCard',
            'appMonitorRow',
            'appOrgRow',
            'appInstanceRow',
            'appCompactRow',
            'appOnDemandRow',
          ],
        },
      ],
    },
  },
);
