/**
 * Where edits land: on the slide itself, on the values with which its animation begins, or on one step of it at a time.
 * The steps of a slide are a list, selected like any other; in front of it stands the start.
 */
import { sameData } from '@velmora/core/base/data/plain-data';
import { createStore, type StoreApi } from 'zustand/vanilla';
import { type ListSelection, reduceListSelection } from './list-selection.ts';

export type AnimationScope =
  | { readonly kind: 'base' }
  | { readonly kind: 'start' }
  /** `time` is counted from the beginning of the step, in seconds; without it the step has played. */
  | { readonly kind: 'step'; readonly stepId: string; readonly time?: number };

export interface EditScope {
  readonly slideId: string | null;
  readonly scope: AnimationScope;
  /** The step whose timing is shown. */
  readonly timing?: string;
  /** The selected steps. That of the scope is the cursor among them. */
  readonly steps: readonly string[];
}

export type StepNavigation =
  /** `modified`: from the start back to the slide itself. */
  | { readonly type: 'start'; readonly modified?: boolean }
  | { readonly type: 'leave' | 'all' }
  | { readonly type: 'walk' | 'step'; readonly toward: 'up' | 'down' }
  | { readonly type: 'edge'; readonly toward: 'first' | 'last' }
  | { readonly type: 'select' | 'toggle' | 'range'; readonly id: string };

/** A slide as far as its steps are selected. */
export interface SteppedSlide {
  readonly id: string;
  readonly steps: readonly { readonly id: string }[];
}

const BASE: AnimationScope = { kind: 'base' };
const START: AnimationScope = { kind: 'start' };
const INITIAL_SCOPE: EditScope = { slideId: null, scope: BASE, steps: [] };

export class EditScopeStore {
  readonly #state: StoreApi<{ readonly editing: EditScope }> = createStore(() => ({ editing: INITIAL_SCOPE }));

  readonly getState = (): { readonly editing: EditScope } => this.#state.getState();
  readonly getInitialState = (): { readonly editing: EditScope } => this.#state.getInitialState();
  readonly subscribe: StoreApi<{ readonly editing: EditScope }>['subscribe'] = (listener) =>
    this.#state.subscribe(listener);

  showScope(slideId: string | null, scope: AnimationScope, timing?: string): void {
    const steps = scope.kind === 'step' ? [scope.stepId] : [];
    this.#set({ slideId, scope, steps, ...(timing !== undefined && { timing }) });
  }

  /** While it plays or is dragged. */
  movePlayhead(stepId: string, time: number): void {
    const { editing } = this.getState();
    const steps = editing.steps.includes(stepId) ? editing.steps : [stepId];
    this.#set({ ...editing, steps, scope: { kind: 'step', stepId, time } });
  }

  /** The step has other times now: the playhead stays at what it showed. */
  retime(slideId: string, stepId: string, timeAfter: (time: number) => number): void {
    const { editing } = this.getState();
    const { scope } = editing;
    if (editing.slideId !== slideId || scope.kind !== 'step' || scope.stepId !== stepId) return;
    if (scope.time !== undefined) this.#set({ ...editing, scope: { ...scope, time: timeAfter(scope.time) } });
  }

  reset(): void {
    this.#set(INITIAL_SCOPE);
  }

  #set(editing: EditScope): void {
    if (!sameData(editing, this.getState().editing)) this.#state.setState({ editing });
  }

  // The list of steps

  /** Whether anything was chosen. */
  choose(slide: SteppedSlide, action: StepNavigation): boolean {
    const here = this.#on(slide);
    const next = chosenScope(slide, here, action);
    if (!next) return false;
    this.#set(next);
    return true;
  }

  /** After steps were removed. Who edits the slide itself goes on there. @param slide as it was before */
  leaveSteps(slide: SteppedSlide, removedIds: readonly string[]): void {
    const { editing } = this.getState();
    const removed = new Set(removedIds);
    const cursor = cursorOf(editing);
    const isConcerned = editing.steps.some((id) => removed.has(id)) || (cursor !== null && removed.has(cursor));
    if (editing.slideId !== slide.id || !isConcerned) return;
    const left = editing.steps.filter((id) => !removed.has(id));
    if (left.length > 0) {
      const next = cursor !== null && !removed.has(cursor) ? cursor : left[0]!;
      this.#set(scopeOfSteps(slide, editing, { selected: new Set(left), cursor: next }));
      return;
    }
    const order = slide.steps.map(({ id }) => id);
    const place = order.findIndex((id) => removed.has(id));
    const neighbour =
      order.slice(place).find((id) => !removed.has(id)) ?? order.slice(0, place).findLast((id) => !removed.has(id));
    if (editing.scope.kind !== 'step') this.showScope(slide.id, editing.scope, neighbour);
    else this.showScope(slide.id, neighbour === undefined ? BASE : { kind: 'step', stepId: neighbour });
  }

  #on(slide: SteppedSlide): EditScope {
    const { editing } = this.getState();
    return editing.slideId === slide.id ? editing : { ...INITIAL_SCOPE, slideId: slide.id };
  }
}

export const createEditScopeStore = (): EditScopeStore => new EditScopeStore();

function cursorOf({ scope, timing }: EditScope): string | null {
  return scope.kind === 'step' ? scope.stepId : (timing ?? null);
}

function chosenScope(slide: SteppedSlide, here: EditScope, action: StepNavigation): EditScope | undefined {
  const order = slide.steps.map(({ id }) => id);
  const cursor = cursorOf(here);
  const isAtStart = here.scope.kind === 'start';
  const only = (scope: AnimationScope): EditScope => ({ slideId: slide.id, scope, steps: [] });
  const selection: ListSelection = { selected: new Set(here.steps), cursor };
  const reduced = (type: 'select' | 'toggle' | 'range' | 'step', id: string | undefined): EditScope | undefined => {
    if (id === undefined || !order.includes(id)) return undefined;
    return scopeIfChanged(slide, here, selection, reduceListSelection(order, selection, { type, id }));
  };
  switch (action.type) {
    case 'start':
      return isAtStart ? (action.modified ? only(BASE) : undefined) : only(START);
    case 'leave':
      return isAtStart || cursor !== null ? only(BASE) : undefined;
    case 'all':
      return scopeIfChanged(slide, here, selection, reduceListSelection(order, selection, { type: 'all' }));
    case 'edge':
      return reduced('range', action.toward === 'first' ? order[0] : order.at(-1));
    case 'walk':
    case 'step': {
      const way = action.toward === 'down' ? 1 : -1;
      if (action.type === 'step' && cursor !== null) return reduced('step', order[order.indexOf(cursor) + way]);
      const place = isAtStart ? 0 : cursor === null ? -1 : order.indexOf(cursor) + 1;
      const next = Math.min(Math.max(place + way, 0), order.length);
      if (next === place) return undefined;
      return next === 0 ? only(START) : reduced('select', order[next - 1]);
    }
    default:
      return reduced(action.type, action.id);
  }
}

function scopeIfChanged(
  slide: SteppedSlide,
  here: EditScope,
  before: ListSelection,
  after: ListSelection,
): EditScope | undefined {
  return after === before ? undefined : scopeOfSteps(slide, here, after);
}

/** The playhead stays where it is as long as its step does. */
function scopeOfSteps(slide: SteppedSlide, here: EditScope, { selected, cursor }: ListSelection): EditScope {
  if (cursor === null) return { slideId: slide.id, scope: BASE, steps: [] };
  const isSame = here.scope.kind === 'step' && here.scope.stepId === cursor;
  const steps = slide.steps.flatMap(({ id }) => (selected.has(id) ? [id] : []));
  return { slideId: slide.id, scope: isSame ? here.scope : { kind: 'step', stepId: cursor }, steps };
}
