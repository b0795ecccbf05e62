import type { AnimationBuilder } from '@ionic/angular';
import { createAnimation, iosTransitionAnimation, isPlatform } from '@ionic/core/components';

const duration = 200;

interface PageChange {
  enteringEl?: HTMLElement;
  leavingEl?: HTMLElement;
  direction?: 'forward' | 'back';
  askedAt?: number;
}

/** Android: the new page fades in above the old one, and fades out again on the way back. */
const fade: AnimationBuilder = (_stack, { enteringEl, leavingEl, direction, askedAt }: PageChange) => {
  const moving = direction === 'back' ? leavingEl : enteringEl;
  const animation = createAnimation().duration(duration).easing('ease-out');
  // Ionic keeps a page invisible until its transition has begun.
  if (enteringEl) animation.addAnimation(createAnimation().addElement(enteringEl).beforeRemoveClass('ion-page-invisible'));
  if (moving && (direction === 'back' || leavingEl))
    animation.addAnimation(
      createAnimation()
        .addElement(moving)
        .fromTo('opacity', direction === 'back' ? 1 : 0, direction === 'back' ? 0 : 1)
        .afterClearStyles(['opacity']),
    );
  // Time the fade from the tap: a slow phone spends that long rendering the page, and should not then wait for a fade as well.
  const start = askedAt ?? document.timeline.currentTime;
  queueMicrotask(() => moving?.getAnimations().forEach(running => (running.startTime = start)));
  return animation;
};

export const pageTransition: AnimationBuilder = (stack, options) =>
  isPlatform('ios') ? iosTransitionAnimation(stack, { ...options, duration: 260 }) : fade(stack, options);

/** Transition options for a page opened now. The iOS slide animates parts of the header and must wait for them; the fade need not. */
export const transitionOfTap = () => ({ deepWait: isPlatform('ios'), askedAt: performance.now() });
