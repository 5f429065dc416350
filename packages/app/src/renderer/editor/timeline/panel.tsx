/**
 * The timeline below the canvas: one step of the slide, with a row for each property that it moves, its clips and its
 * effects. It follows whatever is dragged on the canvas, and what is dragged here moves there.
 */
import './timeline.css';
import { text } from '@velmora/core/interface/text/current-text';
import { ChartSpline, ListFilter, Play, SkipBack, Square, X } from 'lucide';
import { useEffect, useMemo, useRef, useState, useSyncExternalStore } from 'react';
import { useStore } from 'zustand';
import { IconButton } from '../../kit/controls/icon-button.tsx';
import { Icon } from '../../kit/controls/icon.tsx';
import { SegmentedControl } from '../../kit/controls/segmented-control.tsx';
import { DOUBLE_CLICK_MS } from '../../kit/dialogs/second-click.ts';
import { NumberField } from '../../kit/fields/number-field.tsx';
import { encodeInfoRows } from '../../kit/help/info-rows.ts';
import { editingUnavailable } from '../../session/runtime-state.ts';
import { stopTransport, transportState } from '../../session/step-transport.ts';
import { readOnlyReason } from '../canvas/pointer/read-only-reason.ts';
import { slideHierarchy } from '../../../shared/plans/slide-hierarchy.ts';
import { useRuntime, useRuntimeData } from '../state/editor-page.ts';
import { setEditorUi, useEditorUi } from '../state/editor-ui-store.ts';
import { chooseKeyframes, chosenKeyframes, resolveKeyframeEntries } from './chosen-keyframes.ts';
import { TimelineGraph } from './graph/graph.tsx';
import type { GraphMode } from './graph/plot.ts';
import { heldKeyframes, tryTimelineEdit, withHeldKeyframes } from './held-keyframes.ts';
import { offerTimingList } from './keyframe-list.ts';
import { timelineKey, togglePlaying } from './keys.ts';
import { lockReasons } from './lock-reasons.ts';
import { BeginDragContext, panelDrag, usePanelDrags } from './panel-drags.ts';
import { usePanelFocus } from './panel-focus.ts';
import { TimelineRows } from './rows.tsx';
import { TimelineRuler } from './ruler.tsx';
import { SelectionBar } from './selection-bar.tsx';
import {
  followPlayhead,
  followShownStep,
  isStepPlaying,
  movePlayhead,
  playheadTime,
  type ShownStep,
  shownStep,
} from './shown-step.ts';
import { objectRows } from './step-rows.ts';
import { at } from './track-places.ts';

/**
 * Closing the panel unmounts everything below, so the cleanup of the step runs then as well.
 */
export function TimelinePanel() {
  return useEditorUi((ui) => ui.timelineVisible) && <OpenTimeline />;
}

/** Nothing while no step is selected. */
function OpenTimeline() {
  const shown = useSyncExternalStore(followShownStep, shownStep);
  // The key makes a new StepTimeline for every other slide or step. Its state starts afresh and
  // the cleanup of the old one runs, which is what clears the chosen keyframes.
  return shown && <StepTimeline key={`${shown.slide.id} ${shown.step.id}`} shown={shown} />;
}

/**
 * Joins three sources: the step as painted, the keyframes that are held in a drag or typed in a
 * field, and the chosen entries. Rows, graph, ruler and keys all get the joined step, so they
 * agree with each other during a drag.
 */
function StepTimeline({ shown: painted }: { readonly shown: ShownStep }) {
  const panel = useRef<HTMLElement>(null);
  // Passed down through the context, so that a drag begun on any row, keyframe or ruler is held by
  // the section itself.
  const begin = usePanelDrags(panel);
  usePanelFocus(panel);
  useEffect(offerTimingList, []);
  // The effect does nothing by itself: it returns leaveStep as its cleanup, which runs once, when
  // this step goes.
  useEffect(() => leaveStep, []);

  const { held, typed } = useStore(heldKeyframes);
  // Only the step is replaced. The slide, the timing and the aim remain those that were painted.
  const shown = useMemo(() => ({ ...painted, step: withHeldKeyframes(painted.step, held) }), [painted, held]);
  // The step and a tenth more.
  const seconds = useUnlessHeld(Math.max(1, shown.timed.pass * 1.1));
  const view = useTimelineView();
  const selected = useSelectedObjects(shown);
  const { step, slide } = shown;
  // An empty selection doesn't filter: with the filter on and nothing selected, all rows are
  // listed.
  const rows = useMemo(
    () => objectRows(slide, step, view.onlySelected && selected.size > 0 ? selected : undefined),
    [slide, step, view.onlySelected, selected],
  );
  const entries = useStore(chosenKeyframes, (chosen) => chosen.entries);
  // The store has only references. Resolving them against the joined step gives the keyframes at
  // the times they are drawn at, also while they are held.
  const chosen = useMemo(() => resolveKeyframeEntries(entries, step), [entries, step]);
  const { written } = painted;
  // While a value is being typed the fields are fed from what is written, without the held preview
  // of that same typing. In a drag they follow the held keyframes.
  const inFields = useMemo(
    () => resolveKeyframeEntries(entries, typed ? written : withHeldKeyframes(written, held)),
    [entries, written, held, typed],
  );
  // The fields open late and close at once: opening goes through the timer of useOnceClicked,
  // closing happens in the render that finds nothing left to show.
  const [hasFields, setHasFields] = useState(false);
  useOnceClicked(!hasFields && chosen.length > 0, setHasFields);
  if (hasFields && inFields.length === 0) setHasFields(false);
  // The fields give their room back to the slide once the pointer is elsewhere: no keyframe jumps away below it.
  const [isHigh, setIsHigh] = useState(false);
  // Set while rendering, so the panel is already high in the first paint that has the fields.
  if (hasFields && !isHigh) setIsHigh(true);
  useEffect(() => {
    // With the pointer still over the panel the height stays, and onPointerLeave lowers it later.
    if (!hasFields && !panel.current?.matches(':hover')) setIsHigh(false);
  }, [hasFields]);
  useEffect(() => {
    // The open fields take room from the rows and may cover the primary keyframe. With "nearest"
    // nothing scrolls if it is in view already.
    if (hasFields) panel.current?.querySelector('.timeline-keyframe.is-primary')?.scrollIntoView({ block: 'nearest' });
  }, [hasFields]);
  const cantEdit = useRuntime(editingUnavailable);
  const readOnly = useRuntime(readOnlyReason);
  // The returned function remembers its answer for each object, so it is made anew only when the
  // slide or the selection changes.
  const locks = useMemo(() => lockReasons(slide, selected), [slide, selected]);
  // A reason that holds for the whole document goes before that of a single object; undefined
  // means that the object can be changed.
  const reasonOf = (objectId: string): string | undefined => readOnly ?? locks(objectId);
  // One locked object among the chosen is enough to disable the fields for all, since they write
  // to all chosen keyframes together.
  const isLocked = chosen.some(({ curve }) => reasonOf(curve.target.objectId) !== undefined);
  const { timeline: words } = text;
  return (
    <BeginDragContext value={begin}>
      <section
        ref={panel}
        className={`timeline${hasFields ? ' has-fields' : isHigh ? ' is-high' : ''}`}
        aria-label={words.label}
        tabIndex={-1}
        data-shown={seconds}
        data-focus-scope="timing"
        data-takes-focus=""
        data-keeps-keys=""
        onKeyDown={(event) => timelineKey(event, shown, rows)}
        onContextMenu={(event) => event.preventDefault()}
        onPointerLeave={() => hasFields || setIsHigh(false)}
      >
        <TimelineHead shown={shown} view={view} hasSelection={selected.size > 0} />
        <div className="timeline-area" style={{ '--shown': seconds }}>
          <TimelineBackground seconds={seconds} pass={shown.timed.pass} />
          <TimelineRuler shown={shown} seconds={seconds} />
          {rows.length === 0 ? (
            <p className="timeline-empty">{view.onlySelected ? words.empty.selection : words.empty.step}</p>
          ) : view.graph ? (
            <TimelineGraph shown={shown} rows={rows} seconds={seconds} mode={view.mode} reasonOf={reasonOf} />
          ) : (
            <TimelineRows shown={shown} rows={rows} chosen={chosen} selected={selected} reasonOf={reasonOf} />
          )}
        </div>
        {hasFields && inFields.length > 0 && (
          <SelectionBar
            key={inFields.map(({ keyframe }) => keyframe.id).join(' ')}
            shown={shown}
            chosen={inFields}
            disabled={cantEdit || isLocked}
          />
        )}
      </section>
    </BeginDragContext>
  );
}

/** Nothing stays selected, or painted, of a step that isn't shown any more. */
function leaveStep(): void {
  // Read during the cleanup, so this is the step that is current by then, or nothing. Without one
  // only the choice is cleared.
  const shown = shownStep();
  if (heldKeyframes.getState().typed && shown) tryTimelineEdit(shown.aim, null);
  chooseKeyframes([]);
}

/** The rows stay below the pointer for its second click: what comes in their place may be a button. */
function useOnceClicked(isNeeded: boolean, act: (isNeeded: true) => void): void {
  const isHeld = useStore(panelDrag, (drag) => drag.isHeld);
  // The wait begins once the pointer has let go, not at the press. A second press, or a choice
  // that empties meanwhile, makes this false and cancels the timer.
  const isDue = isNeeded && !isHeld;
  useEffect(() => {
    if (!isDue) return undefined;
    // The last argument is handed to act as its true. As act is a dependency it has to be the same
    // function in each render, as a state setter is, or the wait would start over.
    const timer = setTimeout(act, DOUBLE_CLICK_MS, true);
    return () => clearTimeout(timer);
  }, [isDue, act]);
}

/** What would move the rows below the pointer waits until that lets go. */
function useUnlessHeld<Value extends number | boolean>(next: Value): Value {
  // Example for the scale: a step of 5 seconds shows 5.5. If a drag lengthens it to 6, next
  // becomes 6.6, but 5.5 is returned until the release.
  const isHeld = useStore(panelDrag, (drag) => drag.isHeld);
  const [kept, setKept] = useState(next);
  // Setting state while rendering ends only because the values compare equal the next time. That
  // is why Value is limited to numbers and booleans: a fresh object would never be equal.
  if (!isHeld && kept !== next) setKept(next);
  // Returns next directly when nothing is held, so the new scale doesn't lag behind by a render.
  return isHeld ? kept : next;
}

/**
 * One shared set, so that having no selection gives the same identity each time and the memos that
 * depend on it don't run again.
 */
const NONE: ReadonlySet<string> = new Set();

/** With all that is inside of selected groups. */
function useSelectedObjects({ slide }: ShownStep): ReadonlySet<string> {
  const ids = useRuntimeData(({ snapshot }) => snapshot?.document.selection.objectIds ?? []);
  return useMemo(() => {
    return ids.length === 0
      ? NONE
      : new Set(
          slideHierarchy(slide)
            .expand(ids)
            .map(({ id }) => id),
        );
  }, [slide, ids]);
}

interface TimelineView {
  readonly graph: boolean;
  readonly mode: GraphMode;
  readonly onlySelected: boolean;
  /**
   * Takes just the fields that change; the others keep their values.
   */
  readonly change: (view: Partial<Omit<TimelineView, 'change'>>) => void;
}

/** It stays as its author left it, whatever step is shown next. */
let lastView: Omit<TimelineView, 'change'> = { graph: false, mode: 'value', onlySelected: false };

function useTimelineView(): TimelineView {
  // Starts from the module's variable, as the component is mounted anew for each step and its own
  // state would be lost.
  const [view, setView] = useState(lastView);
  return {
    ...view,
    change(next) {
      // Both copies are written: the variable for the next step that is shown, the state to render
      // this one again.
      lastView = { ...view, ...next };
      setView(lastView);
    },
  };
}

interface TimelineHeadProps {
  readonly shown: ShownStep;
  readonly view: TimelineView;
  /**
   * Without a selection the filter button is disabled, unless the filter is on: it can always be
   * switched off again.
   */
  readonly hasSelection: boolean;
}

function TimelineHead({ shown, view, hasSelection }: TimelineHeadProps) {
  // The selector ignores the store's value. The subscription is only there to ask isStepPlaying
  // again whenever the transport changes.
  const isPlaying = useStore(transportState, () => isStepPlaying(shown));
  const { timeline: words } = text;
  const { graph, onlySelected } = words;
  const { mode } = graph;
  return (
    <header className="timeline-head">
      <h2>{words.title}</h2>
      <IconButton
        {...words.goToStart}
        icon={SkipBack}
        onClick={() => {
          // Stopped first, so that the playhead is set to 0 when nothing is playing any more.
          stopTransport();
          movePlayhead(shown, 0);
        }}
      />
      <IconButton
        {...(isPlaying ? words.stop : words.preview)}
        icon={isPlaying ? Square : Play}
        onClick={() => togglePlaying(shown)}
      />
      <PlayheadTime shown={shown} />
      <span className="timeline-space" />
      {view.graph && (
        <SegmentedControl<GraphMode>
          radio
          label={mode.label}
          options={(['value', 'speed'] as const).map((value) => ({
            value,
            label: mode[value],
            info: mode.info,
            infoKeys: mode.rows,
            active: view.mode === value,
          }))}
          onSelect={(next) => view.change({ mode: next })}
        />
      )}
      <button
        type="button"
        className="scene-tool"
        aria-pressed={view.graph}
        data-info-title={graph.label}
        data-info={graph.info}
        data-info-keys={encodeInfoRows(graph.rows)}
        onClick={() => view.change({ graph: !view.graph })}
      >
        <Icon of={ChartSpline} />
        <span>{graph.label}</span>
      </button>
      <button
        type="button"
        className="scene-tool"
        aria-pressed={view.onlySelected}
        data-info-title={onlySelected.label}
        data-info={onlySelected.info}
        data-info-reason={hasSelection ? undefined : onlySelected.nothingSelected}
        disabled={!hasSelection && !view.onlySelected}
        onClick={() => view.change({ onlySelected: !view.onlySelected })}
      >
        <Icon of={ListFilter} />
        <span>{onlySelected.label}</span>
      </button>
      <IconButton {...words.close} icon={X} onClick={() => setEditorUi({ timelineVisible: false })} />
    </header>
  );
}

function PlayheadTime({ shown }: { readonly shown: ShownStep }) {
  // Rounded to what the field shows: 1.2345 becomes 1.23. While the playhead runs, the field
  // renders only when a hundredth changes, not at every notification.
  const time = useSyncExternalStore(followPlayhead, () => Math.round(playheadTime(shown) * 100) / 100);
  const { label, info } = text.timeline.playheadTime;
  return (
    <NumberField
      label={label}
      info={info}
      value={time}
      unit="s"
      digits={2}
      min={0}
      max={shown.timed.pass}
      step={0.1}
      onCommit={(next) => {
        // Any commit stops playing, even an empty one. With null the playhead then stays where it
        // is.
        stopTransport();
        if (next !== null) movePlayhead(shown, next);
        return true;
      }}
    />
  );
}

/** A line for each second, the time after the step, and the playhead: all of it below the keyframes. */
function TimelineBackground({ seconds, pass }: { readonly seconds: number; readonly pass: number }) {
  // Keeps the lines to 13 at most. For 5.5 seconds the step is 1, with lines from 0 to 5; for 33
  // seconds it is 3, with 12 lines from 0 to 33.
  const step = Math.max(1, Math.ceil(seconds / 12));
  const lines = Array.from({ length: Math.floor(seconds / step) + 1 }, (_, place) => place * step);
  return (
    <div className="timeline-background" aria-hidden="true">
      <div className="timeline-track">
        {lines.map((time) => (
          <i key={time} className="timeline-second at" style={at(time)} />
        ))}
        <i className="timeline-rest" style={at(pass)} />
        <i className="timeline-playhead" />
      </div>
    </div>
  );
}
