/** The list of steps. In front of them stands how the slide begins; choosing nothing edits the slide itself. */
import './steps.css';
import { useState, type KeyboardEvent, type MouseEvent } from 'react';
import { text } from '@velmora/core/interface/text/current-text';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { useMenus } from '../../../../kit/controls/menu-service.ts';
import { takeKey } from '../../../../kit/focus/taken-keys.ts';
import type { EditScope, StepNavigation } from '../../../../session/edit-scope.ts';
import { renderEntryOf } from '../../../../session/render-state.ts';
import { stopTransport } from '../../../../session/step-transport.ts';
import { stepObjects } from '../../../plans/animation/step-objects.ts';
import { stepSummary } from '../../../plans/animation/steps/summary.ts';
import { slideHierarchy } from '../../../../../shared/plans/slide-hierarchy.ts';
import { runStepListAction } from '../../../state/animation/step-list.ts';
import { useRuntime, windowSession } from '../../../state/editor-page.ts';
import { useInspector } from '../../frame/context.ts';
import { StepRow } from './step-row.tsx';
import { useStepsDrag } from './steps-drag.ts';

export interface StepListProps {
  readonly slide: ResolvedSlide;
  readonly editing: EditScope;
  readonly isReadOnly: boolean;
}

export function StepList({ slide, editing, isReadOnly }: StepListProps) {
  const { onPreparePanelChange } = useInspector();
  const { list } = text.steps;
  const menus = useMenus();
  // Until the slide has a scene, the rows are listed without summaries.
  const scene = useRuntime((state) => renderEntryOf(state, slide.id)?.section.animationScene);
  const drag = useStepsDrag(slide.id, isReadOnly);
  // The number grows with every request, so asking twice for the same step still changes what its
  // row receives. Rows with another id get 0.
  const [renamed, setRenamed] = useState({ id: '', request: 0 });
  const isHere = editing.slideId === slide.id;
  // A step that was just added is shown while its author goes on with the slide itself.
  const seen = editing.timing === undefined ? [] : [editing.timing];
  // The steps chosen on this slide, or else the one being timed. When the editing scope belongs to
  // another slide, nothing is chosen here.
  const chosen = isHere ? (editing.steps.length > 0 ? editing.steps : seen) : [];

  const choose = (action: StepNavigation) => {
    // The inspector may hold the change back, and then neither playback nor choice is touched.
    if (!onPreparePanelChange()) return;
    // Playback is stopped before the choice moves to another step.
    stopTransport();
    windowSession().scopes.choose(slide, action);
  };
  const name = (id: string) => setRenamed(({ request }) => ({ id, request: request + 1 }));
  const remove = (stepIds: readonly string[]) => {
    if (stepIds.length > 0) void runStepListAction(slide.id, { kind: 'delete', stepIds });
  };
  const press = ({ shiftKey, metaKey, ctrlKey }: MouseEvent, id: string) => {
    // Shift outranks the other two keys: with Shift and Ctrl together a range is chosen.
    choose({ type: shiftKey ? 'range' : metaKey || ctrlKey ? 'toggle' : 'select', id });
  };
  const openMenu = (event: MouseEvent, id: string) => {
    // Comes before the test for read-only, so the browser's own menu stays away in that case too.
    event.preventDefault();
    if (isReadOnly) return;
    // A click inside the choice acts on all of it, a click outside on that row alone. Chosen is
    // reused as the same array, so the comparison below tells the two cases apart and leaves an
    // existing choice as it is.
    const stepIds = chosen.includes(id) ? chosen : [id];
    if (stepIds !== chosen) choose({ type: 'select', id });
    const place = { x: event.clientX, y: event.clientY, fromKeys: false };
    // The item is null when the menu closes without a pick, and nothing is removed then.
    void menus.menu([{ id: 'delete', label: list.menu.delete }], place, (item) => item !== null && remove(stepIds));
  };
  const key = (event: KeyboardEvent) => {
    if (event.target !== event.currentTarget) return; // somebody types a name
    const toward = WAYS[event.key];
    // The last of the chosen steps is the one that F2 renames.
    const cursor = chosen.at(-1);
    if (toward && event.altKey) {
      // When read-only nothing moves, but the key is still taken below, so Alt with an arrow
      // doesn't turn into navigation.
      if (!isReadOnly) void runStepListAction(slide.id, { kind: 'move', stepIds: chosen, toward });
    } else if (event.key === 'F2' && cursor !== undefined && !isReadOnly) {
      name(cursor);
    } else if (!isReadOnly && (event.key === 'Delete' || event.key === 'Backspace')) {
      remove(chosen);
    } else {
      const action = navigationOf(event);
      // Returns before the key is taken, so keys without a meaning here keep their usual effect.
      // When read-only, F2 and Delete end up here as well.
      if (!action) return;
      choose(action);
    }
    takeKey(event);
    event.preventDefault();
  };

  const hierarchy = slideHierarchy(slide);
  // A step that moves no objects isn't hidden, which the test for length ensures: every() would be
  // true for it.
  const isHidden = (ids: readonly string[]) => ids.length > 0 && ids.every((id) => !hierarchy.isVisible(id));
  // A chosen step stays listed even if all its objects are hidden, so the choice can't vanish from
  // view. Of five steps, two with only hidden objects and one of those chosen, four are shown and
  // the note counts one. Rows keep their number from the whole slide, so gaps can appear.
  const shown = slide.steps.filter((step) => chosen.includes(step.id) || !isHidden(stepObjects(step)));
  const hidden = slide.steps.length - shown.length;
  return (
    <div
      className="scene-steps"
      role="listbox"
      aria-label={list.label}
      aria-multiselectable="true"
      tabIndex={0}
      data-keeps-keys=""
      data-focus-scope="steps"
      onKeyDown={key}
      onDragOver={drag.over}
      onDrop={drag.finish}
      onDragEnd={drag.end}
    >
      <div
        role="option"
        aria-selected={isHere && editing.scope.kind === 'start'}
        className="scene-step is-start"
        data-info-title={list.start.name}
        data-info={list.start.info(isReadOnly)}
        onClick={() => choose({ type: 'start' })}
      >
        {list.start.name}
      </div>
      {shown.map((step) => (
        <StepRow
          key={step.id}
          step={step}
          number={slide.steps.indexOf(step) + 1}
          summary={scene ? stepSummary(slide, step.id, scene) : null}
          selected={chosen.includes(step.id)}
          isReadOnly={isReadOnly}
          edge={drag.drop?.target === step.id ? drag.drop.edge : null}
          renameRequest={renamed.id === step.id ? renamed.request : 0}
          onPress={press}
          onMenu={openMenu}
          onName={name}
          onRemove={(id) => remove([id])}
          onDrag={(event, id) => drag.begin(event, chosen.includes(id) ? chosen : [id])}
        />
      ))}
      {slide.steps.length === 0 && <p className="scene-steps-note">{list.empty}</p>}
      {hidden > 0 && <p className="scene-steps-note">{list.hidden(hidden)}</p>}
    </div>
  );
}

/**
 * For Alt with an arrow: up moves the chosen steps toward the start, down toward the end.
 */
const WAYS: Readonly<Record<string, 'start' | 'end'>> = { ArrowUp: 'start', ArrowDown: 'end' };

function navigationOf({ key, shiftKey, metaKey, ctrlKey }: KeyboardEvent): StepNavigation | undefined {
  switch (key) {
    case 'ArrowUp':
    case 'ArrowDown':
      // Shift changes the kind of movement, not its direction.
      return { type: shiftKey ? 'step' : 'walk', toward: key === 'ArrowUp' ? 'up' : 'down' };
    case 'Home':
    case 'End':
      // Without Shift, Home and End have no meaning here and are left to the browser.
      return shiftKey ? { type: 'edge', toward: key === 'Home' ? 'first' : 'last' } : undefined;
    case 'Escape':
      return { type: 'leave' };
    case 'a':
      // A plain "a" isn't taken; it needs Ctrl or Cmd.
      return metaKey || ctrlKey ? { type: 'all' } : undefined;
    default:
      return undefined;
  }
}
