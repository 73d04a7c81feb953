import { Component, effect, ElementRef, inject, input, signal } from '@angular/core';
import type { EChartsOption } from 'echarts';
import type { EChartsType } from 'echarts/core';
import { awaited } from '@app/common/awaited';

/** The host of every chart with axes: it loads the library, and follows its box and the app's theme. */
@Component({
  selector: 'app-chart',
  template: '',
  host: { role: 'img', '[attr.aria-label]': 'description()' },
  styles: ':host { display: block; height: 240px; overflow: hidden; }',
})
export class Chart {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  readonly option = input.required<EChartsOption>();
  /** The chart's figures in words, for screen readers. */
  readonly description = input.required<string>();

  private readonly engine = awaited(() => import('./chart-engine'));
  private readonly chart = signal<EChartsType | undefined>(undefined);

  constructor() {
    effect((onCleanup) => {
      const chart = this.engine.value()?.init(this.element, this.theme());
      if (!chart) return;
      const size = new ResizeObserver(() => chart.resize());
      size.observe(this.element);
      const theme = new MutationObserver(() => chart.setTheme(this.theme()));
      theme.observe(document.documentElement, { attributeFilter: ['class'] });
      this.chart.set(chart);
      onCleanup(() => {
        size.disconnect();
        theme.disconnect();
        chart.dispose();
      });
    });
    effect(() => this.chart()?.setOption({ animation: false, ...this.option() }, true));
  }

  /** A canvas cannot read CSS variables. */
  private theme(): object {
    const style = getComputedStyle(this.element);
    const [color, line] = ['--muted', '--line'].map((name) => style.getPropertyValue(name));
    const axis = {
      axisLabel: { color },
      axisLine: { lineStyle: { color: line } },
      splitLine: { lineStyle: { color: line } },
    };
    return {
      textStyle: { color, fontFamily: style.fontFamily },
      timeAxis: axis,
      valueAxis: axis,
      categoryAxis: axis,
    };
  }
}
