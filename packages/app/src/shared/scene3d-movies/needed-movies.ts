/** Which films a show needs to go on: those of the 3D layers as the slide comes, moves and rests. */
import type { ShownShow } from '../show/running-show.ts';
import type { PieceMovie } from './manifest.ts';
import { type OwnLayer, shownLayer, shownPassage } from './shown-layer.ts';

/** @param seconds on the clock of the slide, when it comes or goes on */
export function neededMovies(
  deck: Parameters<typeof shownPassage>[0],
  shown: ShownShow,
  seconds: number,
): readonly PieceMovie[] {
  const { state } = shown;
  const manifest = deck.movies[state.slide];
  if (!manifest) return [];
  const ownMovies = (layer: OwnLayer): readonly PieceMovie[] => {
    if ('state' in layer) return [manifest.states[layer.state]!.still];
    const { video, tail, to } = manifest.motions[layer.motion]!;
    return [video, ...(tail.kind === 'still' ? [manifest.states[to]!.still] : [])];
  };
  const passage = shownPassage(deck, shown, seconds)?.layers ?? [];
  const begins = Math.max(seconds, state.stepAt ?? 0);
  return [
    ...passage.flatMap((layer) => ('passage' in layer ? [layer.passage] : [])),
    ...[seconds, begins].flatMap((time) => ownMovies(shownLayer(manifest, deck.schedule[state.slide]!, state, time))),
  ];
}
