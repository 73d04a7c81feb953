import {
  booleanAttribute,
  Component,
  computed,
  effect,
  ElementRef,
  inject,
  input,
  output,
  signal,
} from '@angular/core';
import type { EChartsOption } from 'echarts';
import type { EChartsType } from 'echarts/core';
import { awaited } from '@app/common/awaited';
import { chartTheme, withColors } from './chart-colors';

/** Draws every chart with axes. It loads the library, and follows changes of its size and of the app's theme. */
@Component({
  selector: 'app-chart',
  template: '',
  host: { role: 'img', '[attr.aria-label]': 'description()' },
  styles: ':host { display: block; height: 240px; overflow: hidden; }',
})
export class Chart {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  /** A color may be a CSS variable. `animation` holds for the first drawing only. */
  readonly option = input.required<EChartsOption>();
  /** The chart's figures in words, for screen readers. */
  readonly description = input.required<string>();
  /** Waits until it is scrolled into view, for pages with many charts. */
  readonly deferred = input(false, { transform: booleanAttribute });
  /** A point in the units of the axes, which `spot` follows. */
  readonly anchor = input<readonly [x: number, y: number]>();
  /** The index of a data item, or nothing for a tap beside them. */
  readonly tapped = output<number | undefined>();

  private readonly engine = awaited(() => import('./chart-engine'));
  private readonly chart = signal<EChartsType | undefined>(undefined);
  private readonly wasSeen = signal(false);
  /** Counters that trigger a new drawing: for changes of the theme, and for changes that move the points. */
  private readonly themes = signal(0);
  private readonly layouts = signal(0);

  /** Where the anchor is in this element, in pixels; nothing while it is out of view. */
  readonly spot = computed(() => {
    const chart = this.chart();
    const anchor = this.anchor();
    if (!chart || !anchor || !this.layouts()) return undefined;
    const [x, y] = chart.convertToPixel({ gridIndex: 0 }, [...anchor]) ?? [];
    return chart.containPixel({ gridIndex: 0 }, [x, y]) ? { x, y } : undefined;
  });

  constructor() {
    effect((onCleanup) => {
      const engine = this.engine.value();
      if (!engine) return;
      if (this.deferred() && !this.wasSeen()) return onCleanup(this.awaitView());
      const chart = engine.init(this.element, chartTheme(getComputedStyle(this.element)));
      onCleanup(this.follow(chart));
      this.chart.set(chart);
    });

    let mayAnimate = true;
    effect(() => {
      const chart = this.chart();
      if (!chart) return;
      this.themes();
      const option = withColors(this.option(), getComputedStyle(this.element));
      const animation = mayAnimate && !!option.animation && !prefersStillness();
      chart.setOption({ ...option, animation }, true);
      mayAnimate = false;
      this.moved();
    });
  }

  private awaitView(): () => void {
    const view = new IntersectionObserver((entries) => {
      if (entries.some(({ isIntersecting }) => isIntersecting)) this.wasSeen.set(true);
    });
    view.observe(this.element);
    return () => view.disconnect();
  }

  /** Returns a function that disposes of the chart and its observers. */
  private follow(chart: EChartsType): () => void {
    const size = new ResizeObserver(() => {
      const { clientWidth: width, clientHeight: height } = this.element;
      // A covered page has no size, and the observer's first report is no change.
      if (!width || (width === chart.getWidth() && height === chart.getHeight())) return;
      chart.resize();
      this.moved();
    });
    size.observe(this.element);

    const root = document.documentElement;
    let isNight = root.classList.contains('night');
    const theme = new MutationObserver(() => {
      if (isNight === root.classList.contains('night')) return;
      isNight = !isNight;
      chart.setTheme(chartTheme(getComputedStyle(this.element)));
      this.themes.update((count) => count + 1);
    });
    theme.observe(root, { attributeFilter: ['class'] });

    chart.on('click', ({ dataIndex }) => this.tapped.emit(dataIndex));
    chart.getZr().on('click', ({ target }) => void (target || this.tapped.emit(undefined)));
    chart.on('datazoom', () => this.moved());
    return () => {
      size.disconnect();
      theme.disconnect();
      chart.dispose();
    };
  }

  private moved(): void {
    this.layouts.update((count) => count + 1);
  }
}

function prefersStillness(): boolean {
  return matchMedia('(prefers-reduced-motion: reduce)').matches;
}
