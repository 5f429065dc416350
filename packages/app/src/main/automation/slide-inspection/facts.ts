/** What the files of a slide don't say, since it only shows once the slide is drawn and timed. */
import { clipCueSpans, type ClipCueSpans, slideClicks } from '@velmora/core/animation/show-animation';
import { namedRecord } from '@velmora/core/base/data/plain-data';
import { measuredContour } from '@velmora/core/geometry/path-lengths';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';
import type { JoinedSlide } from '@velmora/core/render/joined-slide';
import { parsePathData } from '@velmora/core/values/path-data';

export interface SlideFacts {
  /** Where objects stand, by their ids: texts are as high as their words. */
  readonly drawnFrames: Readonly<Record<string, Frame>>;
  /** Where lines begin and end, which may hold on to other objects. */
  readonly drawnEnds: Readonly<Record<string, readonly [start: Point, end: Point]>>;
  /** The steps that play on each click. */
  readonly clickSteps: readonly (readonly string[])[];
  /** By step and cue: when an Action of a model plays, on the clock of its click. */
  readonly clips: ClipCueSpans;
  /** How far along a path each of its points lies, from 0 to 1. */
  readonly pointFractions: Readonly<Record<string, readonly number[]>>;
}

export function slideFacts({ slide, scene, actions }: JoinedSlide): SlideFacts {
  const { nodes } = scene;
  return {
    drawnFrames: namedRecord(nodes.flatMap((node) => ('frame' in node ? [[node.id, node.frame]] : []))),
    drawnEnds: namedRecord(nodes.flatMap((node) => (node.type === 'line' ? [[node.id, [node.start, node.end]]] : []))),
    clickSteps: slideClicks(slide, actions).map(({ members }) => members.map(({ step }) => step.id)),
    clips: clipCueSpans(slide, actions),
    pointFractions: namedRecord(
      nodes.flatMap((node) => (node.type === 'path' ? [[node.id, pointFractions(node.geometry)]] : [])),
    ),
  };
}

function pointFractions(geometry: string): readonly number[] {
  const contours = parsePathData(geometry).contours.map(measuredContour);
  const whole = contours.reduce((sum, { total }) => sum + total, 0) || 1;
  let before = 0;
  return contours.flatMap(({ starts, total }) => {
    const from = before;
    before += total;
    return starts.map((start) => (from + start) / whole);
  });
}
