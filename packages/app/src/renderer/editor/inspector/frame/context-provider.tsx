/** The inspector's changes of a slide, on their way to the canvas and to the host. */
import { joinOperations, type OperationRecord } from '@velmora/core/edits/operations';
import { text } from '@velmora/core/interface/text/current-text';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { type ReactNode, useContext } from 'react';
import type { CommitAnswer } from '../../../kit/control-props.ts';
import { editorSessions } from '../../../kit/editor-sessions.ts';
import { showNotice } from '../../../session/notices.ts';
import { editingUnavailable } from '../../../session/runtime-state.ts';
import type { EditAim } from '../../../session/submit-edit.ts';
import { RowAnimationsContext } from '../../controls/animated-row.tsx';
import { resizeOperation } from '../../../../shared/plans/resize-operation.ts';
import { slideHierarchy } from '../../../../shared/plans/slide-hierarchy.ts';
import { autoSizeAfterResize, type ResizedObject } from '../../../../shared/plans/auto-size.ts';
import { type TypedUpdate, typedTransforms } from '../../plans/typed-transforms.ts';
import { openDrawnEdit } from '../../state/drawn-edits.ts';
import { windowSession, runtimeNow } from '../../state/editor-page.ts';
import { propertyDraftsOf } from '../../state/property-drafts.ts';
import { activeSlide } from '../../state/shown-objects.ts';
import { shownValue } from '../../plans/object-values.ts';
import { rowAnimationsOf } from '../moment/row-animations.ts';
import { RowFactsContext, selectionFactsSource } from '../moment/row-facts.ts';
import { changesOperation, type ValueUpdate } from './change-entries.ts';
import { type EditOptions, type InspectorContext, InspectorContextValue } from './context.ts';

/**
 * Looked up anew at each use, so a change lands in the drafts of the session that is current then.
 */
const drafts = () => propertyDraftsOf(windowSession().pendingWrites);

/**
 * Where an edit made now would go, or null without an active slide or a snapshot. The editing
 * scope counts only on the slide it was set for: with a step open on slide A while slide B is
 * active, the aim is B with the base scope.
 */
function aimNow(): EditAim | null {
  const slide = activeSlide();
  const { snapshot } = runtimeNow();
  if (!slide || !snapshot) return null;
  const { editing } = windowSession().scopes.getState();
  const scope = editing.slideId === slide.id ? editing.scope : ({ kind: 'base' } as const);
  return { sessionId: snapshot.sessionId, slideId: slide.id, scope, geometrySpace: 'parameter' };
}

/** Refuses at once what can't begin; what comes later is told by a notice. */
function write(plan: (slide: ResolvedSlide) => OperationRecord | null, options: EditOptions = {}): CommitAnswer {
  // Taken once, so the edit stays with the slide that was active at the call, even if another one
  // is active when its turn comes.
  const aim = aimNow();
  if (!aim || editingUnavailable(runtimeNow())) return false;
  const { stepName, drafted = [] } = options;
  const out = openDrawnEdit(aim, plan) ?? undefined;
  // Picks the drafts that this write settles: those of the aimed slide whose property is listed in
  // `drafted`. Without such a list none match.
  return drafts().commit(
    ({ slideId, property }) => slideId === aim.slideId && (drafted as readonly string[]).includes(property),
    (painted) =>
      windowSession().submitEdit(
        (snapshot, seen) => {
          // Found again by its id, since the slide may be gone by the time the edit's turn comes.
          // Then a notice tells it and nothing is written.
          const slide = snapshot.document.presentation.slides.find(({ id }) => id === aim.slideId);
          if (slide) return plan(seen(slide));
          showNotice(text.notices.slideGeometryChanged);
          return null;
        },
        undefined,
        aim,
        { ...(painted && { out: painted }), ...(stepName !== undefined && { step: stepName }) },
      ),
    out,
  );
}

/** A side whose length is typed no longer follows the words. */
function typedSides({ id, frame }: TypedUpdate): readonly ResizedObject[] {
  // A typed width alone gives `{ width: true, height: false }`. An update that types neither side,
  // such as a mere move, gives no entry, so sizing by the words is left alone.
  const sides = { width: frame?.width !== undefined, height: frame?.height !== undefined };
  return sides.width || sides.height ? [{ id, sides }] : [];
}

/**
 * One constant object for all renders, so the context value never changes identity. What is
 * selected is therefore read inside each method, when it is called.
 */
const baseContext: InspectorContext = {
  onUpdate(objectIds, changes, options) {
    const { style, selection, objects } = selectionFactsSource.now();
    // `also` is asked only if the properties themselves change something, so its operation is
    // never written alone. Both are joined into one operation.
    const plan = (slide: ResolvedSlide): OperationRecord | null => {
      const changed = changesOperation(slide, objectIds, changes, style);
      const more = changed && options?.also?.(slide);
      return more ? joinOperations([changed, more]) : changed;
    };
    // The options are spread last, so a caller that names its own `drafted` replaces the list made
    // from the changes.
    const answer = write(plan, {
      drafted: changes.map(({ property }) => property),
      ...options,
    });
    // With five objects selected and three in `objects`, two were skipped. They are told of only
    // after the write was applied, and only if it was for as many objects as `objects` holds. A
    // refused write answers false and tells nothing here.
    const skipped = selection.length - objects.length;
    if (answer instanceof Promise && skipped > 0 && objectIds.length === objects.length) {
      void answer.then((result) => {
        const isApplied = (result as { readonly status?: string } | null)?.status === 'applied';
        if (isApplied) showNotice(text.inspector.animate.skippedLocked(skipped));
      });
    }
    return answer;
  },

  onStylePreview({ objectIds, property, value, plan }) {
    const { slide } = selectionFactsSource.now();
    if (!slide) return;
    // Null ends the trying, so no plan is asked for it. A plan that gives no operation falls
    // through to the plain value below.
    const edit = value === null ? null : plan?.(slide);
    if (edit) {
      drafts().change(slide.id, { property, objectIds, value, edit });
      return;
    }
    if (typeof value !== 'function') {
      drafts().change(slide.id, { property, objectIds, value });
      return;
    }
    const { style } = selectionFactsSource.now();
    // A function gives each object a value of its own, worked out from what that object shows now.
    // Objects that aren't found, or for which it returns null or undefined, get no entry.
    const values = objectIds.flatMap((id) => {
      const object = slideHierarchy(slide).get(id);
      const before = object && shownValue(object, property, style);
      const next = object && (value as ValueUpdate)(before, object);
      return next === null || next === undefined ? [] : [[id, next] as const];
    });
    drafts().change(slide.id, { property, values: new Map(values) });
  },

  onTransform(given, options) {
    // Without an aim this is true as well, but `write` then refuses before any plan runs.
    const isAnimated = aimNow()?.scope.kind !== 'base';
    return write(
      (slide) => {
        // A function is asked again at each planning, with the slide as it is at that moment.
        const updates = typeof given === 'function' ? given(slide) : given;
        const transforms = typedTransforms(slide.objects, updates, isAnimated);
        if (transforms) {
          const resized = resizeOperation(slide.id, slideHierarchy(slide), transforms);
          return joinOperations([...autoSizeAfterResize(slide, updates.flatMap(typedSides)), resized]);
        }
        showNotice(text.notices.selectionGeometryChanged);
        return null;
      },
      { drafted: ['transform'], ...options },
    );
  },

  onTransformPreview(updates) {
    const { slide } = selectionFactsSource.now();
    if (!slide) return;
    const transforms = updates && typedTransforms(slide.objects, updates);
    if (!transforms) {
      // Ending a preview needs the ids of the objects, which null updates don't carry. They are
      // gathered from the transform drafts that are open.
      const ids = drafts()
        .getState()
        .flatMap(({ objectId, property }) => (property === 'transform' && objectId !== null ? [objectId] : []));
      drafts().change(slide.id, { property: 'transform', objectIds: ids, value: null });
      return;
    }
    const values = new Map(transforms.map(({ objectId, ...transform }) => [objectId, transform]));
    drafts().change(slide.id, { property: 'transform', values });
  },

  onEdit: write,

  onPreparePanelChange: editorSessions.prepareForPanelChange,
};

/** For the objects of a slide. */
export function InspectorContextProvider({ children }: { readonly children: ReactNode }) {
  const facts = useContext(RowFactsContext);
  return (
    <InspectorContextValue value={baseContext}>
      <RowAnimationsContext value={rowAnimationsOf(facts)}>{children}</RowAnimationsContext>
    </InspectorContextValue>
  );
}
