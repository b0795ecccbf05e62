/*
 * Lints the TypeScript, the templates and the order of the layers. The general rules come first
 * and the narrower ones after them, because for a file that matches several entries the last one
 * to set a rule wins. The limits on imports are not written out but made from the list of layers,
 * so a new layer only needs its place in that list.
 */
import js from '@eslint/js';
import angular from 'angular-eslint';
import prettier from 'eslint-config-prettier';
import ts from 'typescript-eslint';

// Each layer may import only from the layers before it.
const layers = ['platform', 'navigation', 'core', 'components', 'pages', 'shell'];

/**
 * Makes one entry for each layer. For `components` it refuses `../../pages/` and `../../shell/`,
 * the layers after it; `shell`, the last, has none to refuse. All patterns of a layer stand in one
 * rule, since a second entry with the same rule would replace the options and not add to them.
 * Among pages, `../venue/venue` is refused, but `../../core/x` passes, as a dot follows its first
 * `../`.
 */
const layerRules = layers.map((layer, index) => ({
  files: [`src/${layer}/**/*.ts`],
  rules: {
    '@typescript-eslint/no-restricted-imports': [
      'error',
      {
        patterns: [
          {
            regex: '^@ionic/angular$',
            message: "Import each component from its own file, as '@ionic/angular/ion-button'; else the first bundle gets all of Ionic.",
            allowTypeImports: true,
          },
          ...layers.slice(index + 1).map(above => ({
            regex: `^(\\.\\./)+${above}/`,
            message: `${layer}/ is a lower layer than ${above}/ and cannot import from it.`,
            // The page table and the records give navigation the types of its parameters and topics.
            allowTypeImports: layer === 'navigation',
          })),
          ...(layer === 'pages' ? [{ regex: '^\\.\\./[^.]', message: 'Pages never import pages.' }] : []),
          ...(layer === 'platform'
            ? []
            : [{ regex: '^(@capacitor|@capgo|@capawesome|@ebarooni|@aparajita|capacitor-)', message: 'Only platform/ imports plugins.' }]),
        ],
      },
    ],
  },
}));

export default ts.config(
  { ignores: ['dist/', '.angular/', 'test-results/', 'playwright-report/', 'ios/', 'android/'] },
  {
    files: ['**/*.ts'],
    extends: [js.configs.recommended, ...ts.configs.recommended, ...angular.configs.tsRecommended, prettier],
    processor: angular.processInlineTemplates,
    // One program for all files: a tsconfig for each folder would type-check the shared code several times.
    languageOptions: { parserOptions: { project: './tsconfig.lint.json', tsconfigRootDir: import.meta.dirname } },
    rules: {
      '@typescript-eslint/no-floating-promises': 'error',
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_', varsIgnorePattern: '^_' }],
      '@angular-eslint/component-selector': 'off',
      '@angular-eslint/directive-selector': 'off',
      '@angular-eslint/component-class-suffix': 'off',
      '@angular-eslint/no-output-native': 'off',
      '@angular-eslint/no-output-on-prefix': 'off',
      '@angular-eslint/prefer-on-push-component-change-detection': 'off',
      'no-console': ['error', { allow: ['warn', 'error'] }],
    },
  },
  { files: ['service/**/*.ts', 'e2e/**/*.ts', '*.ts'], rules: { 'no-console': 'off' } },
  { files: ['**/*.html'], extends: [...angular.configs.templateRecommended, ...angular.configs.templateAccessibility] },
  {
    files: ['**/*.html'],
    rules: {
      'no-restricted-syntax': ['error', { selector: 'BoundAttribute[name=/^innerHTML$/i]', message: 'Markup goes through [serverText].' }],
      // These rows draw their own content.
      '@angular-eslint/template/elements-content': ['error', { allowList: ['choice-row', 'local-badge-row', 'venue-alerts-button'] }],
    },
  },
  ...layerRules,
);
