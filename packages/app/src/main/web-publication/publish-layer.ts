/**
 * The 3D layer of a published slide: the films that were made of it ahead. The player never draws it, so no model leaves the
 * author's computer.
 */
import type { AnimationMoment, Waits } from '@velmora/core/animation/records';
import { namedRecord } from '@velmora/core/base/data/plain-data';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import { type PieceMovie, type Scene3dMovieManifest, standsStill } from '../../shared/scene3d-movies/manifest.ts';
import type { PublishedPieces } from '../scene3d-pieces/piece-cache.ts';

/** Where a film is in the publication, and how large it is. */
export type PublishFilm = (path: string) => Promise<Required<Pick<PieceMovie, 'url' | 'bytes'>>>;

/** The clicks of a slide, counted from 1, at which something moves in its 3D layer. */
export const movingSteps = ({ stepMotions }: Scene3dMovieManifest): ReadonlySet<number> =>
  new Set(stepMotions.flatMap((motion, step) => (motion === null || step === 0 ? [] : [step])));

/** Whether there is a film of all that the layer does on its slide. */
export function isFilmed(
  { states, motions }: Scene3dMovieManifest,
  { files }: Pick<PublishedPieces, 'files'>,
): boolean {
  const isThere = ({ key }: PieceMovie) => files.has(key);
  return (
    states.every(({ still }) => isThere(still)) &&
    motions.every((motion) => standsStill(motion) || isThere(motion.video))
  );
}

export interface PublishedFilms extends Pick<PublishedPieces, 'files'> {
  readonly publish: PublishFilm;
  /** What a slide is called; nothing for one without films of its layer. */
  readonly slideName: (id: string) => string | undefined;
}

/** @param scene the slide's, as it is published */
export async function publishedLayer(
  { animation, states, motions, stepMotions, transitions }: Scene3dMovieManifest,
  { animation: { steps }, context: { slideId } }: AnimationScene,
  { files, publish, slideName }: PublishedFilms,
): Promise<Scene3dMovieManifest> {
  // Some clicks aren't published: the others keep their number in their name.
  const numbers = steps.map(({ id }) => Number(id.slice(1)));
  const names = new Map(numbers.map((number) => [animation.steps[number - 1]!.id, `p${number}`]));
  const film = async <Movie extends PieceMovie>(movie: Movie): Promise<Movie> => {
    const path = files.get(movie.key);
    return path === undefined ? movie : { ...movie, ...(await publish(path)) };
  };
  const leads = transitions.flatMap((transition) => {
    const slide = slideName(transition.slide);
    const { leaving, arriving } = transition.videos;
    return slide !== undefined && files.has(leaving.key) && files.has(arriving.key) ? [{ ...transition, slide }] : [];
  });
  return {
    slide: slideId,
    animation: { steps: steps.map(({ id }) => ({ id, minDuration: 0, pass: 0, curves: [] })) },
    states: await Promise.all(states.map(async (state) => ({ ...state, still: await film(state.still) }))),
    motions: await Promise.all(
      motions.map(async (motion) => ({
        ...motion,
        step: numbers.indexOf(motion.step) + 1,
        start: publishedMoment(motion.start, names),
        video: await film(motion.video),
      })),
    ),
    stepMotions: [0, ...numbers].map((number) => stepMotions[number] ?? null),
    transitions: await Promise.all(
      leads.map(async ({ slide, kind, leaving, arriving, seconds, videos, setsOutMoving }) => ({
        slide,
        kind,
        leaving,
        arriving,
        seconds,
        videos: { leaving: await film(videos.leaving), arriving: await film(videos.arriving) },
        ...(setsOutMoving && { setsOutMoving }),
      })),
    ),
  };
}

function publishedMoment(moment: AnimationMoment, names: ReadonlyMap<string, string>): AnimationMoment {
  const { stepId, waited } = moment;
  const name = stepId === null ? null : (names.get(stepId) ?? null);
  return { ...moment, stepId: name, ...(waited && { waited: publishedWaits(waited, names) }) };
}

function publishedWaits(waited: Waits, names: ReadonlyMap<string, string>): Waits {
  return namedRecord(
    Object.entries(waited).flatMap(([step, seconds]) => {
      const name = names.get(step);
      return name === undefined ? [] : [[name, seconds] as const];
    }),
  );
}
