/** One step of the list: which click plays it, and what it does. */
import { Mouse, X } from 'lucide';
import type { DragEvent, MouseEvent } from 'react';
import type { PresentationStep } from '@velmora/core/animation/records';
import { oneLineName } from '@velmora/core/base/text/one-line-names';
import { withoutKeepingApart } from '@velmora/core/base/text/writing-direction';
import { text } from '@velmora/core/interface/text/current-text';
import { Icon } from '../../../../kit/controls/icon.tsx';
import { encodeInfoRows } from '../../../../kit/help/info-rows.ts';
import { RenamableName } from '../../../controls/renamable-name.tsx';
import { runStepListAction, type StepEdge } from '../../../state/animation/step-list.ts';
import { activeSlide } from '../../../state/shown-objects.ts';

/**
 * Each callback hands back the step's id, so one set of handlers can serve many rows.
 */
export interface StepRowProps {
  readonly step: PresentationStep;
  /**
   * Counts from one. It is shown only on a step that plays, though the title uses it either way.
   */
  readonly number: number;
  /** Empty for a step that does nothing; null while that isn't known. */
  readonly summary: string | null;
  readonly selected: boolean;
  readonly isReadOnly: boolean;
  /** Where steps that are dragged would land. */
  readonly edge: StepEdge | null;
  readonly renameRequest: number;
  readonly onPress: (event: MouseEvent, stepId: string) => void;
  readonly onMenu: (event: MouseEvent, stepId: string) => void;
  readonly onName: (stepId: string) => void;
  readonly onRemove: (stepId: string) => void;
  readonly onDrag: (event: DragEvent, stepId: string) => void;
}

/**
 * Keeps no state of its own. Presses, the menu, removal and drags go up through the callbacks,
 * while a new name goes straight to the step list action through `rename`.
 */
export function StepRow(props: StepRowProps) {
  const { step, number, summary, selected, isReadOnly, edge, renameRequest } = props;
  const { onPress, onMenu, onName, onRemove, onDrag } = props;
  const { step: words, remove, unplayed } = text.steps.list;
  const { id, name } = step;
  const title = words.title(number);
  // A step that has a `start` shows no mouse icon, because no click calls it.
  const startsItself = step.start !== undefined;
  // Only the empty string counts as doing nothing. A null summary passes as playing, so a row
  // isn't drawn as unplayed while its effect is still unknown.
  const plays = summary !== '';
  // The empty summary is already sorted out here, so `??` only catches null: a step numbered 3
  // with a null summary shows the title for 3.
  const done = plays ? (summary ?? title) : unplayed.title;
  // Entries that don't apply are false or null and are filtered out where the class name is
  // joined. Step 3 with a `start` and the edge 'before' gives 'scene-step is-joined
  // is-landing-before'. The first step is never joined, as none stands above it.
  const look = [
    'scene-step',
    number > 1 && startsItself && 'is-joined',
    !plays && 'is-unplayed',
    edge && `is-landing-${edge}`,
  ];
  return (
    <div
      role="option"
      aria-selected={selected}
      aria-label={text.labelled(title, name === undefined ? done : text.labelled(name, done))}
      className={look.filter(Boolean).join(' ')}
      data-vq-step={id}
      data-info-title={name ?? title}
      data-info={plays ? words.info(isReadOnly) : unplayed.info}
      data-info-keys={isReadOnly ? undefined : encodeInfoRows(words.rows)}
      draggable={!isReadOnly}
      onClick={(event) => onPress(event, id)}
      onContextMenu={(event) => onMenu(event, id)}
      onDoubleClickCapture={(event) => {
        // This handler runs in the capture phase, before the name below it sees the event. A
        // double click in the open field must pass through, or selecting a word there would ask
        // for the rename again.
        if (event.target instanceof HTMLInputElement) return;
        event.stopPropagation(); // asked for by the list, which gets the keyboard back afterwards
        onName(id);
      }}
      onDragStart={(event) => onDrag(event, id)}
    >
      <span className="scene-step-click">{!startsItself && <Icon of={Mouse} />}</span>
      <span className="scene-step-number">{plays && number}</span>
      <RenamableName
        name={name}
        shownName={withoutKeepingApart(done)}
        label={title}
        disabled={isReadOnly}
        canonical={oneLineName}
        onRename={(next) => rename(id, next)}
        labelClassName="scene-step-name"
        renameRequest={renameRequest}
        onKeyClose={focusList}
      >
        {name === undefined ? (
          done
        ) : (
          <>
            <b>{name}</b>
            <i>{done}</i>
          </>
        )}
      </RenamableName>
      {!isReadOnly && (
        <button
          type="button"
          className="scene-step-remove"
          tabIndex={-1}
          aria-label={remove.label(name ?? title)}
          data-info-title={text.steps.list.delete}
          data-info={remove.info}
          onClick={(event) => {
            // Without this the click would bubble to the row and also count as a press on the step
            // being removed.
            event.stopPropagation();
            onRemove(id);
          }}
        >
          <Icon of={X} />
        </button>
      )}
    </div>
  );
}

/** An emptied name gives the step its number back. */
function rename(stepId: string, name: string): boolean {
  // Looked up when the name is committed, not when the row was drawn. The result only says whether
  // there was a slide to change; the action itself isn't waited for.
  const slide = activeSlide();
  if (slide) void runStepListAction(slide.id, { kind: 'name', stepId, name: name === '' ? null : name });
  return slide !== null;
}

/** The field that had the keyboard is gone by the next frame. */
function focusList(): void {
  // The list may be gone too by then, in which case nothing happens. `preventScroll` keeps the
  // view where it is when the focus returns.
  requestAnimationFrame(() => document.querySelector<HTMLElement>('.scene-steps')?.focus({ preventScroll: true }));
}
