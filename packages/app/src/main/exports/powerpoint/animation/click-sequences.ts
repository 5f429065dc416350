/** What PowerPoint plays as a slide comes, and with each click on it. */
import { animationOfSlide, slideClicks } from '@velmora/core/animation/show-animation';
import type { AnimationClick } from '@velmora/core/animation/records';
import { wholeMicroseconds } from '@velmora/core/base/numbers/rounding';
import type { JoinedSlide } from '@velmora/core/render/joined-slide';
import { EVEN } from './animation-forms.ts';
import type { AnimationRecord } from './animation-records.ts';
import type { BuildRecord, SlideBuilds } from './build-record.ts';
import type { SlideSound } from './slide-sounds.ts';

/**
 * Told apart by the presence of 'plays'; the other kind carries its timing inside the record.
 */
export type SequenceEntry = MediaPlay | { readonly build: AnimationRecord };

export interface MediaPlay {
  /**
   * The shape's own symbol, not an object id, since a sound may have no object.
   */
  readonly plays: symbol;
  /** In seconds from the start of the sequence. */
  readonly delay: number;
  /** How often it starts, and after how many seconds again. */
  readonly repeat?: { readonly count: number; readonly every: number };
}

export interface ClickSequences {
  readonly start: readonly SequenceEntry[];
  /**
   * In the order of the clicks, without empty ones; media that wait for a click of their own
   * follow at the end.
   */
  readonly clicks: readonly (readonly SequenceEntry[])[];
  /** Some film or sound plays less often than on the slide. */
  readonly isCut: boolean;
}

/**
 * Both maps use the same click ids: builds only tell when an object first enters, while records
 * become the entries themselves.
 */
export interface PlayedEffects {
  readonly builds: SlideBuilds;
  /** By the id of the step that leads the click. */
  readonly records: ReadonlyMap<string, readonly AnimationRecord[]>;
}

export function clickSequences(
  { slide, actions }: Pick<JoinedSlide, 'slide' | 'actions'>,
  sounds: readonly SlideSound[],
  { builds, records }: PlayedEffects,
): ClickSequences {
  // Leaves out what isn't visible or has no object, so that a cue for it yields no play further
  // down.
  const visible = new Map(
    sounds.flatMap((sound) => (sound.visible && sound.objectId ? [[sound.objectId, sound]] : [])),
  );
  const entrances = firstEntrances(builds);
  const clicks = slideClicks(slide, actions);
  // Filled while the clicks are mapped and complete only after that; the search for waiting media
  // below relies on it.
  const cued = new Set<string>();
  let isCut = false;
  // Movement 0 goes with the start and movement n with the nth click, so callers pass the index
  // plus one. One that comes needs its shape to appear before it plays.
  const movementsOf = (click: number): readonly SequenceEntry[] =>
    sounds.flatMap(({ shape, movement, comes }) => {
      if (movement !== click) return [];
      return [...(comes ? [{ build: appearance(shape) }] : []), { plays: shape, delay: 0 }];
    });
  const sequences = clicks.map((click, index) => {
    const starts = mediaStarts(click);
    for (const id of starts.keys()) cued.add(id);
    for (const [id, sound] of visible) {
      // An autoplaying film that enters with this click starts at the time of its entrance, unless
      // a cue in the same click already gives it a time.
      const entrance = sound.autoplay ? entrances.get(id) : undefined;
      if (entrance?.clickId === click.lead.id && !starts.has(id)) starts.set(id, entrance.build.time);
    }
    const repeat = repeatOf(click);
    const plays = Array.from(starts).flatMap(([id, delay]): MediaPlay[] => {
      const sound = visible.get(id);
      return sound ? [{ plays: sound.shape, delay, ...(repeat && { repeat }) }] : [];
    });
    // Cues for media that aren't visible cut nothing, hence the look at plays first.
    isCut ||= plays.length > 0 && startsAgainInWait(click);
    // Sorts a copy, as the records are readonly; those with equal delays keep their order.
    const played = (records.get(click.lead.id) ?? []).toSorted((a, b) => a.delay - b.delay);
    return [...movementsOf(index + 1), ...played.map((build) => ({ build })), ...plays];
  });

  // What enters later is left out here, because its click starts it.
  const alone = sounds.filter(({ autoplay, visible: isSeen, objectId = '' }) => {
    return autoplay && isSeen && !entrances.has(objectId);
  });
  const startsItself = animationOfSlide(slide).autoStart === true;
  // One cue anywhere on the slide is enough to lose the click of its own.
  const waiting = sounds.filter(({ hasOwnClick, autoplay, visible: isSeen, objectId = '' }) => {
    return hasOwnClick && isSeen && !autoplay && !cued.has(objectId);
  });
  // The first sequence moves to the start by its position, before empty ones are dropped.
  // Filtering first would remove the second click whenever the first is empty.
  return {
    start: [
      ...movementsOf(0),
      ...alone.map(({ shape }) => ({ plays: shape, delay: 0 })),
      ...(startsItself ? (sequences[0] ?? []) : []),
    ],
    clicks: [
      ...sequences.slice(startsItself ? 1 : 0).filter((entries) => entries.length > 0),
      ...waiting.map(({ shape }) => [{ plays: shape, delay: 0 }]),
    ],
    isCut,
  };
}

/**
 * Takes no time, so the movement listed after it can start at the same moment.
 */
const appearance = (shape: symbol): AnimationRecord => {
  return { shape, kind: 'enter', delay: 0, duration: 0, group: 0, form: { name: 'appear' }, ease: EVEN };
};

/** The builds before which an object isn't there, by its id. */
function firstEntrances(builds: SlideBuilds) {
  const first = new Map<string, { readonly clickId: string; readonly build: BuildRecord }>();
  for (const [clickId, each] of builds) {
    for (const build of each) if (!first.has(build.objectId)) first.set(build.objectId, { clickId, build });
  }
  // Checked only after the first build is chosen: an object that first leaves and then enters is
  // there from the beginning, and so is one whose first build only brings paragraphs.
  return new Map([...first].filter(([, { build }]) => build.kind === 'enter' && !build.brings));
}

/** When the click starts each film and sound; of several times the last. */
function mediaStarts({ members }: AnimationClick): Map<string, number> {
  const starts = new Map<string, number>();
  for (const { step, start } of members) {
    for (const { cue, time } of step.cues ?? []) {
      if (cue.type !== 'play') continue;
      // Times count from the click: a step that starts at 2 with a cue at 0.5 gives 2.5. If
      // another cue for the same object gives 3, that one stays.
      starts.set(cue.object, Math.max(starts.get(cue.object) ?? 0, wholeMicroseconds(start + time)));
    }
  }
  return starts;
}

function repeatOf({ lead, members }: AnimationClick): MediaPlay['repeat'] {
  const { repeatCount = 1, pass } = lead;
  // Only a step alone in its click repeats its media: a repeatCount of 3 with a pass of 2 gives
  // three starts, 2 seconds apart.
  return members.length === 1 && repeatCount > 1 && pass > 0 ? { count: repeatCount, every: pass } : undefined;
}

/** Whether a film or sound starts over while the show waits, which PowerPoint's clicks can't do. */
function startsAgainInWait({ members }: AnimationClick): boolean {
  // Only cues from loopStart on count: with a loopStart of 1, a cue at 0.5 plays once, and one at
  // 1 starts over.
  return members.some(({ step: { loopStart, cues = [] } }) =>
    cues.some(({ cue, time }) => cue.type === 'play' && loopStart !== undefined && time >= loopStart),
  );
}
