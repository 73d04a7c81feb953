/*
 * Checks how texts are flattened, how missing keys are reported and how faulty plurals are found.
 * Most cases pass a snippet of code through codeLiterals into missingTexts, so they cover both
 * together: which literals are collected, and which of those count as missing.
 */
import { describe, expect, it } from 'vitest';
import { codeLiterals } from './literals';
import { faultyPlurals, flatTexts, missingTexts } from './texts';

/**
 * Chosen for their overlaps: common.next is a key and also begins common.next.day, while home.home
 * is only a beginning. The known areas are common and home.
 */
const KEYS = ['common.next', 'common.next.day', 'common.ok', 'home.home.Home', 'home.home.Task'];

const complaints = (code: string, built = {}) =>
  missingTexts(KEYS, codeLiterals(code, 'a.ts'), built);
const inTemplate = (template: string) =>
  complaints(`@Component({\n  template: \`${template}\`,\n})\nclass A {}`);

describe('texts', () => {
  it('fall back to American English and stay flat where a key begins another', () => {
    const texts = {
      'common.next': { 'en-US': 'Next', 'es-MX': 'Siguiente' },
      'common.next.day': { 'en-US': 'Next day' },
    };
    // Nested, common.next would have to be a text and an object at once.
    expect(flatTexts(texts, 'es-MX')).toEqual({
      'common.next': 'Siguiente',
      'common.next.day': 'Next day',
    });
  });

  it.each([
    ['a key in a table', `const labels = { a: 'common.gone' };`],
    ['any key that is translated', `this.translate.instant('elsewhere.gone');`],
    ['a beginning that nobody listed', `const label = 'home.home.' + name;`],
    ['a beginning in a template text', 'const label = `home.home.${name}`;'],
  ])('misses %s', (_, code) => {
    // No key starts with elsewhere, so that case is reported only if the literal is marked as a
    // key.
    expect(complaints(code)).toHaveLength(1);
  });

  it.each([
    ['known keys', `this.translate.get('common.ok'); const label = 'common.next';`],
    ['the shared beginning of keys', `const row = ['home.home', 'Task'];`],
    ['file names and imports', `import 'common.gone'; read('common.json');`],
    ['types', `let way: 'common.gone';`],
    ['other getters', `appData.get('user_name'); form.get('elsewhere.gone');`],
    ['sentences', `log('common. Or not');`],
  ])('leaves %s alone', (_, code) => {
    // missingTexts would report common.gone, so codeLiterals must leave out imports and types.
    expect(complaints(code)).toEqual([]);
  });

  it('looks at the quoted texts of templates, not at their expressions', () => {
    // "soon" has no dot, so only its use as a key gets it reported; "noon" is a mere argument.
    expect(
      inTemplate(`
        <a [title]="common.gone" (click)="common.open()">{{ 'common.ok' | translate }}</a>
        <b>{{ (late ? 'common.late' : 'soon') | translate: { at: 'noon' } }}</b>
        @if (common.gone) { <app-head title="common.head" /> }`),
    ).toEqual([
      'a.ts:4: no text for "common.late"',
      'a.ts:4: no text for "soon"',
      'a.ts:5: no text for "common.head"',
    ]);
  });

  it.each([
    ['{{count}} {{count|task|tasks}}', 0],
    ['Ver {{count}} más', 0],
    ['{{count}} tasks', 1],
    ['{{count|task}}', 1],
    ['{count|task|tasks}', 1],
  ])('finds in "%s" %i faulty plurals', (words, faults) => {
    // In "más", á lies outside a-z, so the pattern sees no plural word.
    expect(faultyPlurals({ 'common.a': { 'en-US': words } })).toHaveLength(faults);
  });

  it('checks what keys built at run time can become', () => {
    const code = `const label = 'home.home.' + name;`;
    expect(complaints(code, { 'home.home.': ['Home', 'Task'] })).toEqual([]);
    // The listed beginning is accepted; the complaint is about home.home.Gone, which is no key.
    expect(complaints(code, { 'home.home.': ['Home', 'Gone'] })).toHaveLength(1);
  });
});
