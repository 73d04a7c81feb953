import {
  type AnimationBuilder,
  iosTransitionAnimation,
  mdTransitionAnimation,
} from '@ionic/core/components';

export const pageTransition: AnimationBuilder = (outlet, options) =>
  (options.mode === 'ios' ? iosTransition : mdTransitionAnimation)(outlet, options);

/**
 * Ionic's iOS transition slides in the header and footer of a returning page with its content. Here they stand still:
 * the animation is built while they are empty, so that it finds nothing in them to move.
 */
const iosTransition: AnimationBuilder = (outlet, options) => {
  const page: HTMLElement | undefined =
    options.direction === 'back' ? options.enteringEl : undefined;
  const bars = [...(page?.querySelectorAll(':scope > ion-header, :scope > ion-footer') ?? [])];
  const contents = bars.map((bar) => [...bar.childNodes]);
  for (const bar of bars) bar.replaceChildren();
  try {
    return iosTransitionAnimation(outlet, options);
  } finally {
    bars.forEach((bar, index) => bar.replaceChildren(...contents[index]));
  }
};
