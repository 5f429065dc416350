/**
 * How every row of the inspector changes things. A change is tried out while a field is dragged or typed into, painted on
 * the canvas at once, and then written as one step to all objects that it is for.
 *
 * The pages of a theme have the same rows and write elsewhere, so rows know nothing but this contract.
 */
import type { OperationRecord } from '@velmora/core/edits/operations';
import type { ObjectProperty } from '@velmora/core/objects/catalogue/object-properties';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { createContext, useContext } from 'react';
import type { StepKind } from '../../../../shared/history-step-names.ts';
import type { CommitAnswer } from '../../../kit/control-props.ts';
import type { TypedUpdate } from '../../plans/typed-transforms.ts';
import type { ChangeEntry } from './change-entries.ts';

export interface StylePreview {
  readonly objectIds: readonly string[];
  readonly property: ObjectProperty;
  /** May be a `ValueUpdate`. Null ends the trying. */
  readonly value: unknown;
  /** What the value does to the slide, where that is more than setting the property. */
  readonly plan?: (slide: ResolvedSlide) => OperationRecord | null;
}

export interface EditOptions {
  /** What the undo menu calls the step, where the properties alone don't tell. */
  readonly stepName?: StepKind;
  /** What was tried out and is now being written. */
  readonly drafted?: readonly (ObjectProperty | 'transform')[];
  /** What goes with changed properties, in the same step of the history. */
  readonly also?: (slide: ResolvedSlide) => OperationRecord | null;
}

type TypedUpdates = readonly TypedUpdate[];

export interface InspectorContext {
  /** Writes properties. Objects that lack one, and locked ones, stay as they are. */
  onUpdate(objectIds: readonly string[], changes: readonly ChangeEntry[], options?: EditOptions): CommitAnswer;
  onStylePreview(draft: StylePreview): void;
  /** Typed places, sizes, turns and scales. What isn't typed is taken from the objects at the edit's turn. */
  onTransform(updates: TypedUpdates | ((slide: ResolvedSlide) => TypedUpdates), options?: EditOptions): CommitAnswer;
  onTransformPreview(updates: readonly TypedUpdate[] | null): void;
  /** Any other edit of the slide. It is planned twice: for the canvas at once, and again when its turn comes. */
  onEdit(plan: (slide: ResolvedSlide) => OperationRecord | null, options?: EditOptions): CommitAnswer;
  /** Asked before a tab or a section changes: false while an open edit can't end. */
  onPreparePanelChange(): boolean;
}

export const InspectorContextValue = createContext<InspectorContext | null>(null);

export function useInspector(): InspectorContext {
  const context = useContext(InspectorContextValue);
  if (!context) throw new Error('Rows of the inspector need its context around them');
  return context;
}
