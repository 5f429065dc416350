/** A small picture of a file, or the sign of its kind. */
import type { MediaKind } from '@velmora/core/base/names/member-paths';
import { Box, Film, type IconNode, Image, TriangleAlert, Volume2 } from 'lucide';
import { useState } from 'react';
import type { MediaRow } from '../../../../shared/contracts/media-library.ts';
import { Icon } from '../../../kit/controls/icon.tsx';

const GLYPHS: Readonly<Record<MediaKind, IconNode>> = { image: Image, video: Film, audio: Volume2, model: Box };

export function MediaThumbnail({ type, missing, still: picture }: Pick<MediaRow, 'type' | 'missing' | 'still'>) {
  /** The file has another address once it changes, and another chance. */
  const [failed, setFailed] = useState<string | null>(null);
  if (picture === undefined || picture === failed) {
    return (
      <span className="scene-media-thumbnail is-glyph">
        <Icon of={missing ? TriangleAlert : GLYPHS[type]} />
      </span>
    );
  }
  return (
    <span className="scene-media-thumbnail">
      <img src={picture} alt="" loading="lazy" decoding="async" draggable={false} onError={() => setFailed(picture)} />
    </span>
  );
}
