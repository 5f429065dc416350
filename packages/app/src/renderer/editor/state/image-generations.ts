/**
 * The pictures that are being made for the open presentation, and the restyles that the author has just asked for. Both
 * outlive the rows that show them: another object may be selected meanwhile, and commands go by what is being made.
 */
import { text } from '@velmora/core/interface/text/current-text';
import type { Restyle } from '@velmora/core/objects/records/property-values';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import type {
  GenerationTarget,
  ImageGenerationEvent,
  ReadyGeneration,
} from '../../../shared/contracts/image-generation.ts';
import { showNotice } from '../../session/notices.ts';
import { type ImagesBridge, runtimeNow } from './editor-page.ts';

/** A restyle whose start the host hasn't answered yet. */
export interface AskedRestyle {
  /** Null: the original comes back. */
  readonly restyle: Restyle | null;
}

interface Progress {
  /** The operation that was started last, by the place of its picture. */
  readonly operations: ReadonlyMap<string, string>;
  /** The image objects among those places. */
  readonly objects: ReadonlySet<string>;
  /** How the picture is made that was asked for last, by its place. */
  readonly started: ReadonlyMap<string, ReadyGeneration>;
  readonly asked: ReadonlyMap<string, AskedRestyle>;
}

const NOTHING: Progress = { operations: new Map(), objects: new Set(), started: new Map(), asked: new Map() };

const progress = createStore<Progress>(() => NOTHING);

/** Calls back when a picture begins to be made, or ends. */
export const subscribeImageGenerations = progress.subscribe;

/** The objects for which a picture is being made now. They keep their proportions: the picture will have them. */
export const generatingObjects = (): ReadonlySet<string> => progress.getState().objects;
export const useGeneratingObjects = (): ReadonlySet<string> => useStore(progress, ({ objects }) => objects);

const placeOf = (sessionId: string, target: GenerationTarget): string =>
  JSON.stringify([sessionId, target.slide, target.type === 'image-object' ? target.object : null]);

export const isSameTarget = (one: GenerationTarget, other: GenerationTarget): boolean =>
  placeOf('', one) === placeOf('', other);

export function useIsGenerating(sessionId: string, target: GenerationTarget): boolean {
  return useStore(progress, ({ operations }) => operations.has(placeOf(sessionId, target)));
}

/** The row of a picture and its dialogs both start it; each shows who makes it. */
export function noteStarted(sessionId: string, target: GenerationTarget, ready: ReadyGeneration): void {
  progress.setState(({ started }) => ({ started: new Map(started).set(placeOf(sessionId, target), ready) }));
}

export function useStartedGeneration(sessionId: string, target: GenerationTarget): ReadyGeneration | null {
  return useStore(progress, ({ started }) => started.get(placeOf(sessionId, target)) ?? null);
}

export function useAskedRestyle(sessionId: string, target: GenerationTarget): AskedRestyle | undefined {
  return useStore(progress, ({ asked }) => asked.get(placeOf(sessionId, target)));
}

/** @returns what takes the mark away, unless the author has asked for another one since */
export function markRestyle(sessionId: string, target: GenerationTarget, restyle: Restyle | null): () => void {
  const place = placeOf(sessionId, target);
  const mark: AskedRestyle = { restyle };
  progress.setState(({ asked }) => ({ asked: new Map(asked).set(place, mark) }));
  return () => {
    if (progress.getState().asked.get(place) === mark) {
      progress.setState(({ asked }) => ({ asked: without(asked, place) }));
    }
  };
}

const openSession = (): string | undefined => runtimeNow().snapshot?.sessionId;

/**
 * Follows the host's work for as long as the page stands, and tells the author when a picture didn't get to its place.
 *
 * @param session the presentation that is open
 */
export function followImageGenerations(
  bridge: Pick<ImagesBridge, 'onImageGenerationEvent'>,
  session: () => string | undefined = openSession,
): () => void {
  progress.setState(NOTHING);
  return bridge.onImageGenerationEvent((event) => {
    if (event.sessionId !== session()) return;
    const { operations, objects } = progress.getState();
    const place = placeOf(event.sessionId, event.target);
    const object = event.target.type === 'image-object' ? event.target.object : null;
    if (event.status === 'started') {
      progress.setState({
        operations: new Map(operations).set(place, event.operationId),
        ...(object !== null && { objects: new Set(objects).add(object) }),
      });
      return;
    }
    if (operations.get(place) === event.operationId) {
      const others = [...objects].filter((each) => each !== object);
      progress.setState({ operations: without(operations, place), objects: new Set(others) });
    }
    const notice = outcomeNotice(event);
    if (notice !== null) showNotice(notice, 'transient', { failure: event.status === 'failed' });
  });
}

function outcomeNotice(event: ImageGenerationEvent): string | null {
  if (event.status === 'failed') return event.message;
  if (event.status === 'started' || event.outcome === 'placed' || event.outcome === 'kept') return null;
  return event.outcome === 'saved' ? text.imageGeneration.saved : text.imageGeneration.changed;
}

function without<Value>(map: ReadonlyMap<string, Value>, key: string): ReadonlyMap<string, Value> {
  const next = new Map(map);
  next.delete(key);
  return next;
}
