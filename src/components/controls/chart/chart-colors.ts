/** A canvas cannot read CSS variables: gives a copy of the option in which every "var(--name)" has its value. */
export function withColors<T>(option: T, style: CSSStyleDeclaration): T {
  if (typeof option === 'string') {
    const name = /^var\((--[\w-]+)\)$/.exec(option)?.[1];
    return (name ? style.getPropertyValue(name).trim() : option) as T;
  }
  if (Array.isArray(option)) return option.map((item) => withColors(item, style)) as T;
  if (!option || Object.getPrototypeOf(option) !== Object.prototype) return option;
  const fields = Object.entries(option).map(([name, value]) => [name, withColors(value, style)]);
  return Object.fromEntries(fields) as T;
}

/** The common theme of the charts: pale axes, and the app's font. */
export function chartTheme(style: CSSStyleDeclaration): object {
  const lineStyle = { color: 'var(--line)' };
  const axis = {
    // The library measures the height with a Chinese character, which is too low where no font has it.
    axisLabel: { color: 'var(--muted)', lineHeight: 14 },
    axisLine: { lineStyle },
    splitLine: { lineStyle },
  };
  const textStyle = { color: 'var(--muted)', fontFamily: style.fontFamily };
  return withColors({ textStyle, timeAxis: axis, valueAxis: axis, categoryAxis: axis }, style);
}
