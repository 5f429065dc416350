/** What the style library offers: the picture as it was, and each style with its sample. */
import { text } from '@velmora/core/interface/text/current-text';
import { Image, type IconNode, Sparkles } from 'lucide';
import { type KeyboardEvent, type MouseEvent, type ReactNode, useState } from 'react';
import type { StylePreview } from '../../../../../shared/contracts/image-generation.ts';
import { Icon } from '../../../../kit/controls/icon.tsx';
import { encodeInfoRows } from '../../../../kit/help/info-rows.ts';
import { styleLabel } from '../restyles.ts';

/**
 * What both sorts of tiles share. The selection is owned by the dialog; a tile only shows it and
 * reports presses.
 */
interface TileProps {
  readonly selected: boolean;
  readonly onSelect: () => void;
  /** Where the menu opens. */
  readonly onMenu: (event: MouseEvent) => void;
}

interface OriginalStyleTileProps extends TileProps {
  /** What lies behind the picture on its slide, as CSS. */
  readonly background: string | undefined;
  /**
   * Null where there is no address to show; an icon then takes the place of the picture.
   */
  readonly original: string | null;
}

export function OriginalStyleTile({ selected, onSelect, onMenu, background, original }: OriginalStyleTileProps) {
  const words = text.imageStyle.original;
  return (
    <button
      type="button"
      className="style-tile"
      aria-pressed={selected}
      data-info-title={words.title}
      data-info={words.info}
      onClick={onSelect}
      onContextMenu={onMenu}
    >
      <span className="style-tile-picture" style={{ background }}>
        {original === null ? <Icon of={Image} /> : <img className="is-whole" src={original} alt="" />}
      </span>
      <span className="style-tile-name">{words.label}</span>
    </button>
  );
}

/**
 * Adds to the common part what a style has: a name, perhaps a sample and a note, and a way to edit
 * it by double click.
 */
interface StyleTileProps extends TileProps {
  /** Absent for a style that the picture has and the library doesn't. */
  readonly id?: string;
  readonly name: string;
  /**
   * Undefined as long as no sample was made, and for the style that only the picture has.
   */
  readonly preview: StylePreview | undefined;
  readonly background: string | undefined;
  readonly note?: string | undefined;
  readonly onEdit: () => void;
}

/** Shows its sample without the style while the pointer is on it, or the space bar held. */
export function StyleTile(props: StyleTileProps) {
  const { id, name, preview, background, note, selected, onSelect, onMenu, onEdit } = props;
  const words = text.imageStyle.tile;
  // Pointer and key are tracked apart, so that the pointer leaving the tile doesn't end the view
  // while the space bar is still held, nor the other way round.
  const [isPointed, setPointed] = useState(false);
  // Also reset on blur: when the focus moves away with the key down, the key's release goes to
  // another element, and the tile would be stuck on its source.
  const [isHeld, setHeld] = useState(false);
  // Names of built-in styles are translated here and blank ones get a substitute, so tile, info
  // and alternative text agree.
  const label = styleLabel(name);
  // Makes the handler for either direction. Key repeat merely sets the same value again. The
  // default isn't prevented, so the space bar still presses the button and selects the tile.
  const hold = (isDown: boolean) => (event: KeyboardEvent) => {
    if (event.key === ' ') setHeld(isDown);
  };
  return (
    <button
      type="button"
      className="style-tile"
      aria-pressed={selected}
      data-style-id={id}
      data-info-title={label}
      data-info-authored=""
      data-info={words.info}
      data-info-keys={encodeInfoRows(words.rows)}
      onClick={onSelect}
      onDoubleClick={onEdit}
      onContextMenu={onMenu}
      onPointerEnter={() => setPointed(true)}
      onPointerLeave={() => setPointed(false)}
      onKeyDown={hold(true)}
      onKeyUp={hold(false)}
      onBlur={() => setHeld(false)}
    >
      <StylePicture preview={preview} label={label} background={background} isSource={isPointed || isHeld} />
      <span className="style-tile-name author-words">{label}</span>
      {note !== undefined && <span className="style-tile-note">{note}</span>}
    </button>
  );
}

interface StylePictureProps extends Pick<StyleTileProps, 'preview' | 'background'> {
  readonly label: string;
  readonly isSource: boolean;
}

/**
 * Picks one of three views: an icon without a sample, the sample's source while pointed at or
 * held, and otherwise the restyled sample.
 */
function StylePicture({ preview, label, background, isSource }: StylePictureProps): ReactNode {
  const words = text.imageStyle.tile;
  // Comes first, so pointing at a tile without a sample changes nothing.
  if (!preview) return <EmptyPicture icon={Sparkles} />;
  if (isSource) {
    return (
      <span className="style-tile-picture">
        <img src={preview.source} alt={words.originalAlt} />
        <span className="style-tile-caption">{words.original}</span>
      </span>
    );
  }
  // A see-through sample is normally laid over the slide's background. Only where there is none
  // does it get the class that marks transparency; an opaque sample never does.
  const isChecked = preview.transparent && background === undefined;
  return (
    <span className={isChecked ? 'style-tile-picture is-transparent' : 'style-tile-picture'} style={{ background }}>
      <img src={preview.restyled} alt={words.previewAlt(label)} />
    </span>
  );
}

const EmptyPicture = ({ icon }: { readonly icon: IconNode }) => (
  <span className="style-tile-picture">
    <Icon of={icon} />
  </span>
);
