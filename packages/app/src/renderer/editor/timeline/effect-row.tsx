/** The effect that an object plays in the step, from its delay to its end. */
import { effectEnd } from '@velmora/core/animation/steps/step-reach';
import type { StepEffect } from '@velmora/core/animation/records';
import { text } from '@velmora/core/interface/text/current-text';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { useStore } from 'zustand';
import { shellMenus } from '../../kit/controls/menu-service.ts';
import { effectName } from '../plans/animation/names.ts';
import { chooseTimelineItem, chosenItem } from '../state/animation/chosen-item.ts';
import { tryAnimationChange } from '../state/animation/tried-changes.ts';
import { TimelineBar } from './bar.tsx';
import { convertEffect, dropItem, effectWith, removeEffect } from './item-edits.ts';
import { writtenSeconds } from './value-form.ts';

export interface EffectRowProps {
  readonly slideId: string;
  readonly stepId: string;
  readonly object: SlideObject;
  readonly effect: StepEffect;
  /** The object can't play it. */
  readonly isUnplayed: boolean;
  /**
   * Passed on to the bar. When it is set, the menu doesn't offer to convert the effect.
   */
  readonly reason: string | undefined;
}

/**
 * Holding the bar and dropping it both go through effectWith with the same step and object, so the
 * change that is tried on the way is built like the one that is dropped. A hold without a change
 * is handed to tryAnimationChange as it is. The bar stretches only if the effect ends after its
 * delay: with a delay of 1 and an end of 1 it can just be moved.
 */
export function EffectRow({ slideId, stepId, object, effect, isUnplayed, reason }: EffectRowProps) {
  const selected = useStore(chosenItem, ({ item }) => {
    // Step and object are enough to find the effect. The selector gives a boolean, so choosing
    // items in other rows doesn't make this one render through the store.
    return item?.kind === 'effect' && item.stepId === stepId && item.objectId === object.id;
  });
  const { effect: words, loopNotPlaying } = text.timeline;
  const name = effectName(effect, object);
  const { delay = 0 } = effect;
  // Taken by position and asserted to exist below, so the text must keep these two rows in this
  // order.
  const [endRow, menuRow] = words.rows;
  // Decides over the menu entry and the keys in the info together, so that the info doesn't name a
  // conversion the menu lacks.
  const converts = !isUnplayed && reason === undefined;
  const openMenu = ({ clientX: x, clientY: y }: { readonly clientX: number; readonly clientY: number }) => {
    const items = [
      ...(converts ? [{ id: 'convert', label: words.convert }] : []),
      { id: 'remove', label: words.remove },
    ];
    // The ids compared here must match those of the items above. Neither edit is awaited.
    void shellMenus.menu(items, { x, y }, (id) => {
      if (id === 'convert') void convertEffect(stepId, object.id);
      if (id === 'remove') void removeEffect(stepId, object.id);
    });
  };
  return (
    <div className={selected ? 'timeline-row is-selected' : 'timeline-row'}>
      <span className="timeline-name is-of-object">
        <span>{name}</span>
      </span>
      <div className="timeline-track">
        <TimelineBar
          start={delay}
          end={effectEnd(effect)}
          label={words.bar(name, writtenSeconds(delay))}
          title={words.title(name)}
          info={isUnplayed ? loopNotPlaying : words.info}
          infoKeys={converts ? [endRow!, menuRow!] : []}
          reason={reason}
          selected={selected}
          className={isUnplayed ? 'is-unplayed' : ''}
          stretches={effectEnd(effect) > delay}
          onSelect={() => chooseTimelineItem({ kind: 'effect', slideId, stepId, objectId: object.id })}
          onHold={(change) => tryAnimationChange(change && effectWith(stepId, object.id, change))}
          onDrop={(change) => dropItem(effectWith(stepId, object.id, change))}
          onMenu={openMenu}
        >
          <span>{name}</span>
        </TimelineBar>
      </div>
    </div>
  );
}
