/** The objects of the slide from front to back. */
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import { isFixedObjectType } from '@velmora/core/objects/object-types';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { Lock } from 'lucide';
import type { CSSProperties } from 'react';
import { Icon } from '../../../kit/controls/icon.tsx';
import { setPaneWidth } from '../../../kit/stored/pane-widths.ts';
import { SidePaneDivider } from '../../controls/side-pane-divider.tsx';
import { useRuntime } from '../../state/editor-page.ts';
import { selectObjects } from '../../state/selection.ts';
import { activeSlideOf, isHiddenItself, isLockedItself, slideHierarchy } from '../../state/shown-objects.ts';

export interface LayersPaneProps {
  /** Set where the pane is a column beside the inspector. */
  readonly width?: number;
  readonly room?: number;
}

export function LayersPane({ width, room = Infinity }: LayersPaneProps) {
  const slide = useRuntime(activeSlideOf);
  const selected = useRuntime((state) => state.snapshot?.document.selection.objectIds);
  const tree = slide && slideHierarchy(slide);
  const rows = (parent: string | undefined, depth: number): readonly (readonly [SlideObject, number])[] =>
    (tree?.children.get(parent) ?? [])
      .toReversed()
      .flatMap((object) => [[object, depth] as const, ...rows(object.id, depth + 1)]);
  return (
    <section
      className={`scene-layers-dock-frame${width === undefined ? '' : ' is-beside'}`}
      style={width === undefined ? undefined : { width }}
    >
      <h2 className="scene-layers-heading">{text.layers.title}</h2>
      <div className="scene-layers-list" role="listbox" aria-label={text.layers.title} data-focus-scope="layers">
        {rows(undefined, 0)
          .filter(([{ type }]) => !isFixedObjectType(type))
          .map(([object, depth]) => (
            <button
              key={object.id}
              type="button"
              role="option"
              aria-selected={selected?.includes(object.id) ?? false}
              className={`scene-layer${selected?.includes(object.id) ? ' is-selected' : ''}${isHiddenItself(object) ? ' is-hidden' : ''}`}
              style={{ '--depth': depth } as CSSProperties}
              onClick={() => void selectObjects([object.id])}
            >
              <span className="author-words">{objectDisplayName(object)}</span>
              {isLockedItself(object) && <Icon of={Lock} />}
            </button>
          ))}
      </div>
      {width !== undefined && (
        <SidePaneDivider side="right" controls="layers" width={width} room={() => room} onResize={setPaneWidth} />
      )}
    </section>
  );
}
