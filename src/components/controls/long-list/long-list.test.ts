/*
 * Tests how many rows of a long list are drawn: at first, after growing, after a reload and after
 * a new search. The last test also covers the element at the end of the list, with a stubbed
 * observer whose callback it calls by hand.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ListEnd, longList } from './long-list';

const rows = (count: number) => Array.from({ length: count }, (_, row) => row);

describe('a long list', () => {
  it('draws more rows as its end comes near, until all are there', () => {
    const list = longList(signal(rows(28)));
    // The length goes from 20 to 25 to 30, of which 28 rows exist. Being past the end, it then
    // stops growing.
    const drawn = [1, 2, 3, 4].map(() => {
      const { length } = list.shown();
      list.grow();
      return length;
    });
    expect(drawn).toEqual([20, 25, 28, 28]);
  });

  it('keeps its length when it is loaded again, and begins anew for another search', () => {
    const all = signal(rows(50));
    const typed = signal('');
    const list = longList(all, typed);
    list.grow();
    all.set(rows(60));
    expect(list.shown()).toHaveLength(25);
    typed.set('a');
    expect(list.shown()).toHaveLength(20);
  });

  it('grows when its end has come near, whatever else is told along with it', () => {
    const observer = { observe: vi.fn(), disconnect: vi.fn() };
    // Called with `new`, which an arrow function does not allow. The object it returns takes the
    // place of the instance.
    const create = vi.fn(function (_tell: (changes: object[]) => void) {
      return observer;
    });
    vi.stubGlobal('IntersectionObserver', create);
    const list = longList(signal(rows(50)));
    TestBed.createComponent(ListEnd).componentRef.setInput('of', list);
    // Neither change has an `intersectionRatio`, and `undefined < 0.5` is false, so the list grows
    // by the larger step, from 20 to 25.
    create.mock.calls[0][0]([{ isIntersecting: false }, { isIntersecting: true }]);
    expect(list.shown()).toHaveLength(25);
    vi.unstubAllGlobals();
  });
});
