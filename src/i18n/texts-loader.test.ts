/*
 * Tests TextsLoader through a real TranslateService, with fetch replaced so that only the en-US
 * file can be loaded. Each test gets a fresh stub and service, and the stub is removed afterwards.
 */
import { TestBed } from '@angular/core/testing';
import {
  provideTranslateLoader,
  provideTranslateService,
  TranslateService,
} from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import { TextsLoader } from './texts-loader';

describe('TextsLoader', () => {
  let translate: TranslateService;

  beforeEach(() => {
    // The first key is both a text and the beginning of the second, which a tree of nested objects
    // could not hold.
    const texts = { 'common.next': 'Next', 'common.next.day': 'Next day, {{name}}' };
    vi.stubGlobal('fetch', (url: URL) =>
      Promise.resolve(
        url.pathname.endsWith('/en-US.json') ? Response.json(texts) : Response.error(),
      ),
    );
    TestBed.configureTestingModule({
      providers: [provideTranslateService({ loader: provideTranslateLoader(TextsLoader) })],
    });
    translate = TestBed.inject(TranslateService);
  });
  afterEach(() => vi.unstubAllGlobals());

  it('finds a text whose key begins another, and lets the portal replace one of them', async () => {
    await firstValueFrom(translate.use('en-US'));
    expect(translate.instant('common.next')).toBe('Next');
    expect(translate.instant('common.next.day', { name: 'Maya' })).toBe('Next day, Maya');

    // The last argument merges the new text into the loaded ones; without it the second key would
    // be lost.
    translate.setTranslation('en-US', { 'common.next': 'Onwards' }, true);
    expect(translate.instant('common.next')).toBe('Onwards');
    expect(translate.instant('common.next.day', { name: 'Maya' })).toBe('Next day, Maya');
  });

  it('says which language could not be loaded', async () => {
    // Response.error() is not ok, so the loader throws, and toThrow looks for the language within
    // the message.
    await expect(firstValueFrom(translate.use('fr'))).rejects.toThrow('fr');
  });
});
