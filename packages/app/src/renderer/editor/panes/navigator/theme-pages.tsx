/** The master and the layouts of the theme in the sidebar, drawn as they are on the canvas. */
import type { PageFontFace } from '@velmora/core/render/prepared-resources';
import { useEffect, useRef } from 'react';
import type { LayoutPreview } from '../../../../shared/contracts/layouts.ts';
import type { ProjectionSlide } from '../../../../shared/contracts/runtime-snapshot.ts';
import { describeAtFirst } from '../../../kit/help/described.ts';
import { renderEntryOf } from '../../../session/render-state.ts';
import { dispatchCommand } from '../../commands/dispatch.ts';
import { themeEntries } from '../../commands/layouts.ts';
import { useMenuState } from '../../commands/menu-state/menu-state.ts';
import { addLayout, arrangeLayout, navigatePages, renameLayout } from '../../commands/theme-editing.ts';
import { useRuntime, useRuntimeData } from '../../state/editor-page.ts';
import { slideSizeOf } from '../../state/shown-objects.ts';
import { shownLayoutOf } from '../../state/theme-editing.ts';
import { LayoutRail } from '../layout-rail/layout-rail.tsx';
import { useTriedDesign } from './tried-design.ts';

/**
 * A single array for the fallback, so the selector gives the identical value each time it runs
 * without a render entry. A literal in its place would be a new array on each run.
 */
const NO_FONTS: readonly PageFontFace[] = [];
const MASTER = 'master';

/**
 * A null layout key stands for the master throughout: for the fonts it is replaced by the master's
 * key, and for the rail it becomes a kind of its own.
 */
export function ThemePages() {
  const locked = useMenuState((state) => state.readOnly);
  const layouts = useRuntimeData(({ snapshot }) => snapshot?.layouts ?? []);
  const selected = useRuntimeData(({ snapshot }) => snapshot?.document.selection.selectedSlideIds ?? []);
  const shown = useRuntime(shownLayoutOf);
  const fonts = useRuntime((state) => renderEntryOf(state, shown ?? MASTER)?.inputs.projection.fonts ?? NO_FONTS);
  const size = useRuntime(slideSizeOf);
  // The master takes the first place and the layouts follow in their order, which is why the rail
  // below reads index 0 and then index + 1. Pages without a render entry stay in the array as
  // undefined, so no later page moves up: of two layouts, the second is always at index 2.
  const drawn = useTriedDesign(
    useRuntimeData((state) =>
      [MASTER, ...layouts.map(({ key }) => key)].map((id) => renderEntryOf(state, id)?.section),
    ),
  );
  const pane = useRef<HTMLDivElement>(null);
  useEffect(() => describeAtFirst(() => pane.current?.querySelector('[aria-current]')), []);
  // Aligning the master's lower edge with the bottom of the view asks for more upward scrolling
  // than there is, so the list ends at its very top when the master fits. A layout moves the list
  // only if it isn't fully in view.
  useEffect(() => {
    const current = pane.current?.querySelector('[aria-current]');
    current?.scrollIntoView({ block: shown === null ? 'end' : 'nearest' }); // the master stands at the top
  }, [shown]);
  return (
    <div ref={pane} style={{ display: 'contents' }} data-focus-scope="layout-rail">
      <LayoutRail
        master={previewOf(drawn[0])}
        layouts={layouts.map(({ key, name, error }, index) => ({
          key,
          name,
          preview: previewOf(drawn[index + 1]),
          unavailable: error !== undefined,
        }))}
        fonts={fonts}
        size={size}
        shown={shown === null ? { kind: 'master' } : { kind: 'layout', key: shown }}
        selected={selected}
        locked={locked}
        onNavigate={navigatePages}
        onAdd={addLayout}
        onRename={renameLayout}
        onArrange={arrangeLayout}
        themeEntries={themeEntries}
        onSend={(sending, layoutId, targetThemeKey) =>
          void dispatchCommand(`${sending}-layout-to-theme`, { words: { layoutId, targetThemeKey } })
        }
      />
    </div>
  );
}

/**
 * Keyed weakly by the section, so a preview can be collected together with the section it was made
 * from.
 */
const previews = new WeakMap<ProjectionSlide, LayoutPreview>();

/**
 * The same section gives the same preview object on each render, so a comparison by identity sees
 * no change. This relies on a changed page arriving as a new section object: one altered in place
 * would keep its key and its preview.
 */
function previewOf(section: ProjectionSlide | undefined): LayoutPreview | undefined {
  if (!section) return undefined;
  let known = previews.get(section);
  if (!known) previews.set(section, (known = { layout: section.slideId, scheme: '', written: section }));
  return known;
}
