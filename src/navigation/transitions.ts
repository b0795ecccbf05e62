import type { AnimationBuilder } from '@ionic/angular';
import { createAnimation, iosTransitionAnimation, isPlatform } from '@ionic/core/components';

const duration = 200;

/** Android: the new page fades in above the old one, and fades out again on the way back. */
const fade: AnimationBuilder = (_stack, { enteringEl, leavingEl, direction }: Record<string, HTMLElement | string>) => {
  const moving = (direction === 'back' ? leavingEl : enteringEl) as HTMLElement | undefined;
  const animation = createAnimation().duration(duration).easing('ease-out');
  // The kit keeps a page unseen until its transition has begun.
  if (enteringEl)
    animation.addAnimation(
      createAnimation()
        .addElement(enteringEl as HTMLElement)
        .beforeRemoveClass('ion-page-invisible'),
    );
  if (moving && (direction === 'back' || leavingEl))
    animation.addAnimation(
      createAnimation()
        .addElement(moving)
        .fromTo('opacity', direction === 'back' ? 1 : 0, direction === 'back' ? 0 : 1)
        .afterClearStyles(['opacity']),
    );
  // Its time begins now and not when the new page has been drawn, which takes a slow phone as long again.
  queueMicrotask(() => moving?.getAnimations().forEach(running => (running.startTime ??= document.timeline.currentTime)));
  return animation;
};

export const pageTransition: AnimationBuilder = (stack, options) =>
  isPlatform('ios') ? iosTransitionAnimation(stack, { ...options, duration: 260 }) : fade(stack, options);

/** The slide moves parts of the new page's header, and has to wait for them. The fade begins at once. */
export const needsWholePage = (): boolean => isPlatform('ios');
