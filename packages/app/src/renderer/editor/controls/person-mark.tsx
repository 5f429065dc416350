/** Stands for a person: a letter in his colour. Whoever reads it to somebody says the name instead. */
import { isHexColor } from '@velmora/core/base/colors/colors';
import { segmenter } from '@velmora/core/base/text/segmenter';
import type { HTMLAttributes } from 'react';
import './person-mark.css';

export interface PersonMarkProps extends HTMLAttributes<HTMLElement> {
  readonly name: string;
  /** Absent while nobody knows where he is. */
  readonly color?: string | undefined;
}

export function PersonMark({ name, color, children, ...attributes }: PersonMarkProps) {
  const style = color !== undefined && isHexColor(color) ? { '--vq-presence-color': color } : undefined;
  return (
    <i className="scene-thumbnail-presence-marker" {...attributes} style={style} aria-hidden>
      {initialOf(name)}
      {children}
    </i>
  );
}

export function initialOf(name: string): string {
  const [first] = segmenter(undefined, 'grapheme').segment(name.trim());
  return first?.segment.toLocaleUpperCase() ?? '?';
}
