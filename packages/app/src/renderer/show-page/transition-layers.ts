/** How a transition lays two slides over each other. */
import { isHexColor } from '@velmora/core/base/colors/colors';
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { transitionFrame, type TransitionLayer } from '@velmora/core/animation/transition-frame';
import { TRANSITION_DEFAULTS } from '@velmora/core/objects/motion-defaults';
import type { PlayingTransition } from '@velmora/core/presentation/file/records';
import type { StageBox } from './stage-box.ts';

/** @param roles the colours of the slide that is left */
export function layTransition(
  { from, to, ground }: Readonly<Record<'from' | 'to' | 'ground', HTMLElement>>,
  transition: PlayingTransition,
  progress: number,
  box: StageBox,
  roles: Readonly<Record<string, string>>,
): void {
  const frame = transitionFrame(transition, progress);
  place(from, frame.from, frame.over === 'from', box);
  place(to, frame.to, frame.over === 'to', box);
  const { color = TRANSITION_DEFAULTS.color } = transition;
  const shown = isHexColor(color) ? color : ownEntry(roles, color);
  // As a picture: below a colour that lets light through, the ground itself must stay opaque.
  ground.style.backgroundImage = frame.backdrop && shown ? `linear-gradient(${shown},${shown})` : '';
}

/** The layer as if there were no transition. */
export function layFlat(layer: HTMLElement): void {
  layer.removeAttribute('style');
}

/** In whole pixels: else slides that push each other show a line between them. */
function place(
  layer: HTMLElement,
  { translate, opacity, scale, clip }: TransitionLayer,
  isOver: boolean,
  box: StageBox,
) {
  const moved = translate?.map((part, axis) => `${Math.round(part * box.pixels[axis]!) / box.ratio}px`);
  const back = translate?.map((part, axis) => `${-Math.round(part * box.pixels[axis]!) / box.ratio / box.scale}px`);
  const values: Readonly<Record<string, string | undefined>> = {
    translate: moved?.join(' '),
    '--back-in-place': back?.join(' '),
    scale: scale?.toString(),
    opacity: opacity?.toString(),
    'clip-path': clip && `inset(${clip.map((part) => `${part * 100}%`).join(' ')})`,
    'z-index': isOver ? '1' : undefined,
  };
  for (const [name, value] of Object.entries(values)) {
    if (value === undefined) layer.style.removeProperty(name);
    else layer.style.setProperty(name, value);
  }
}
