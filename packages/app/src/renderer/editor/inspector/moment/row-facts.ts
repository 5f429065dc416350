/**
 * What the rows of the inspector know of the selection. Each reads a small part of it, and is drawn again only when that
 * part has really changed. In a step the objects have the values that they have at the playhead.
 */
import { Memo } from '@velmora/core/base/caches/carried';
import { sameData } from '@velmora/core/base/data/plain-data';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import type { ThemeMaster } from '@velmora/core/themes/records';
import { createContext, useContext, useMemo, useState, useSyncExternalStore } from 'react';
import { editorSessions } from '../../../kit/editor-sessions.ts';
import type { RuntimeState } from '../../../session/runtime-state.ts';
import { objectsBesideKeptWords } from '../../plans/kept-words.ts';
import { slideHierarchy } from '../../../../shared/plans/slide-hierarchy.ts';
import { slideSeenIn } from '../../state/animation/seen-now.ts';
import { windowSession, runtimeNow } from '../../state/editor-page.ts';
import { activeSlideOf, selectedObjectsOf } from '../../state/shown-objects.ts';
import { NO_STYLE, type StyleContext, styleContext } from '../../plans/object-values.ts';

export interface RowFacts {
  readonly slide: ResolvedSlide | null;
  /** Everything that is selected. */
  readonly selection: readonly SlideObject[];
  /** What the rows show and change: those that can be edited, or all when none can. */
  readonly objects: readonly SlideObject[];
  /** Whether any of them can be edited. */
  readonly editable: boolean;
  /** Another one for other objects: fields are keyed by it, so that no typed text lands on the next selection. */
  readonly key: string;
  /** The object that was selected last, when it is one of them. */
  readonly primary: SlideObject | null;
  readonly style: StyleContext;
}

/** Where facts come from. The selection is the usual source; tabs can also be drawn ahead for other objects. */
export interface RowFactsSource {
  now(): RowFacts;
  subscribe(listener: () => void): () => void;
}

const NOTHING: RowFacts = {
  slide: null,
  selection: [],
  objects: [],
  editable: false,
  key: '',
  primary: null,
  style: NO_STYLE,
};

/** The very same facts for as long as the slide, its theme and the selection stay the same. */
function selectionFacts(): (state: RuntimeState) => RowFacts {
  let last: { readonly inputs: readonly unknown[]; readonly facts: RowFacts } = { inputs: [], facts: NOTHING };
  const styles = new Memo<ThemeMaster, StyleContext>();
  return (state) => {
    const { selection } = state.snapshot?.document ?? {};
    const master = state.snapshot?.master?.document;
    const standing = activeSlideOf(state);
    const slide = standing && slideSeenIn(state, standing);
    // A slide in a step is a new record each time; what it is made of stays the same.
    const inputs = [standing, slide?.objects, master, selection?.objectIds, selection?.primaryObjectId];
    if (!inputs.every((input, index) => input === last.inputs[index]) || inputs.length !== last.inputs.length) {
      const style = slide && master ? styles.get(master, styleContext, slide.scheme, slide.defaultScale) : NO_STYLE;
      const facts = slide
        ? factsOf(slide, selection?.objectIds ?? [], selection?.primaryObjectId ?? null, style)
        : { ...NOTHING, style };
      last = { inputs, facts };
    }
    return last.facts;
  };
}

function factsOf(
  slide: ResolvedSlide,
  objectIds: readonly string[],
  primaryId: string | null,
  style: StyleContext,
): RowFacts {
  const selection = selectedObjectsOf(slide, objectIds);
  const hierarchy = slideHierarchy(slide);
  const beside = objectsBesideKeptWords(slide);
  const free = selection.filter(({ id }) => !hierarchy.hasFlag(id, 'locked') && !beside.has(id));
  const objects = free.length > 0 ? free : selection;
  const key = objects
    .map(({ id }) => id)
    .sort()
    .join(':');
  const primary = selection.find(({ id }) => id === primaryId) ?? selection.at(-1) ?? null;
  return { slide, selection, objects, editable: free.length > 0, key, primary, style };
}

const ofSelection = selectionFacts();

export const selectionFactsSource: RowFactsSource = {
  now: () => ofSelection(runtimeNow()),
  subscribe(listener) {
    const { runtime, scopes } = windowSession();
    const ends = [runtime.subscribe(listener), scopes.subscribe(listener)];
    return () => {
      for (const end of ends) end();
    };
  },
};

/** One object of the shown slide, whatever is selected there. */
export function objectFactsSource(objectId: string): RowFactsSource {
  let last: { readonly of: RowFacts; readonly facts: RowFacts } | undefined;
  return {
    ...selectionFactsSource,
    now() {
      const of = selectionFactsSource.now();
      if (last?.of !== of) {
        const { slide, style } = of;
        last = { of, facts: slide ? factsOf(slide, [objectId], objectId, style) : of };
      }
      return last.facts;
    },
  };
}

export const RowFactsContext = createContext<RowFactsSource>(selectionFactsSource);

/** A reader answers this for an object that isn't selected any more: the row then stays as it was until it goes. */
export const NOT_SHOWN: unique symbol = Symbol('not shown');

/** The facts as they are when something is done, for handlers. */
export function useRowFactsNow(): () => RowFacts {
  return useContext(RowFactsContext).now;
}

interface Reading<Value> {
  readonly facts: RowFacts;
  readonly read: unknown;
  readonly value: Value;
}

/** Something read from the facts. Values that are equal stay the same one, whatever else changes on the slide. */
export function useRowFact<Value>(read: (facts: RowFacts) => Value | typeof NOT_SHOWN): Value {
  const source = useContext(RowFactsContext);
  const [keep] = useState(() => keptReading<Value>());
  return useSyncExternalStore(source.subscribe, () => keep(source.now(), read));
}

/** How long an author rests before rows look through a long text again. */
const REST_MS = 1000;
/** Letters. Shorter words are read in no time. */
const LONG_WORDS = 20_000;

/**
 * What is read off all the words of an object. While a long text is being typed it stays as it was until its author
 * rests: rows then show what the open editor says of the selected words.
 */
export function useWordsFact<Value>(read: (facts: RowFacts) => Value | typeof NOT_SHOWN): Value {
  const source = useContext(RowFactsContext);
  const rested = useMemo(() => restedFacts(source), [source]);
  const [keep] = useState(() => keptReading<Value>());
  return useSyncExternalStore(rested.subscribe, () => keep(rested.now(), read));
}

/** The facts as they were before a long text was typed on, until that rests. */
export function restedFacts(source: RowFactsSource): RowFactsSource {
  let last = source.now();
  const isTyped = (facts: RowFacts): boolean => {
    const [object] = facts.objects;
    const isLong = object !== undefined && 'text' in object && (object.text?.length ?? 0) > LONG_WORDS;
    return isLong && facts.key === last.key && editorSessions.session?.words?.objectId === object.id;
  };
  return {
    now() {
      const facts = source.now();
      if (facts !== last && !isTyped(facts)) last = facts;
      return last;
    },
    subscribe(listener) {
      let rest: ReturnType<typeof setTimeout> | undefined;
      const end = source.subscribe(() => {
        clearTimeout(rest);
        if (isTyped(source.now())) {
          rest = setTimeout(() => {
            last = source.now();
            listener();
          }, REST_MS);
        } else listener();
      });
      return () => {
        clearTimeout(rest);
        end();
      };
    },
  };
}

function keptReading<Value>(): (facts: RowFacts, read: (facts: RowFacts) => Value | typeof NOT_SHOWN) => Value {
  let last: Reading<Value> | undefined;
  return (facts, read) => {
    if (last?.facts === facts && last.read === read) return last.value;
    const next = read(facts);
    if (next === NOT_SHOWN && !last) throw new Error('A row read an object its tab does not show.');
    const value = next === NOT_SHOWN || (last && sameData(next, last.value)) ? last!.value : next;
    last = { facts, read, value };
    return value;
  };
}
