/** One layout among others: its slide in small, and its name. */
import { schemeName } from '@velmora/core/interface/naming/theme-colors';
import { text } from '@velmora/core/interface/text/current-text';
import type { PageFontFace } from '@velmora/core/render/prepared-resources';
import type { MenuPlace } from '@velmora/shell/desktop-shell';
import type { CSSProperties } from 'react';
import type { LayoutPreview } from '../../../../shared/contracts/layouts.ts';
import type { LayoutEntry } from '../../../../shared/contracts/runtime-snapshot.ts';
import { encodeInfoRows } from '../../../kit/help/info-rows.ts';
import { keepFocus } from '../../../theme-picker/theme-catalog.tsx';
import { ThemeTileFace } from '../../../theme-picker/theme-tile.tsx';
import { LayoutPicture } from '../../controls/layout-picture.tsx';
import { useRuntime } from '../../state/editor-page.ts';
import { slideSizeOf } from '../../state/shown-objects.ts';

/**
 * Draws one layout as an option of the chooser's list, with picture, name, number and standing.
 * The tile keeps no state of its own: the list tells it what is selected and which scheme to show,
 * and hears of pointing, choosing and the menu through callbacks. A layout that can't be used
 * gives a disabled button that carries the reason.
 */
export interface LayoutTileProps {
  readonly id: string;
  readonly layout: LayoutEntry;
  /** As its slides begin, then in the other scheme. None while they are drawn, or can't be. */
  readonly previews: readonly LayoutPreview[] | undefined;
  /** Absent while the previews are drawn. */
  readonly fonts: readonly PageFontFace[] | undefined;
  /**
   * Picks the preview to show. What a click chooses depends on the Shift key of that click, not on
   * this.
   */
  readonly swapped: boolean;
  readonly shortcut: string | undefined;
  readonly current: boolean;
  readonly selected: boolean;
  readonly onPoint: () => void;
  readonly onChoose: (swapped: boolean) => void;
  readonly onMenu: (place: MenuPlace) => void;
}

export function LayoutTile(props: LayoutTileProps) {
  const { id, layout, previews, fonts, swapped, shortcut, current, selected, onPoint, onChoose, onMenu } = props;
  const { tile, tileInfo, tileRows, failedPreview } = text.layouts.chooser;
  const size = useRuntime(slideSizeOf);
  const preview = previews?.[swapped ? 1 : 0];
  // Fonts come with the same answer as the previews, so a missing picture counts as failed only
  // once they are there. Until then the tile is merely waiting and stays enabled. The layout's own
  // error goes first.
  const reason = layout.error ?? (fonts && !preview ? failedPreview : undefined);
  const scheme = preview && schemeName(preview.scheme);
  return (
    <button
      type="button"
      id={id}
      role="option"
      className={`theme-tile layout-tile${reason === undefined ? '' : ' is-error'}${selected ? ' is-selected' : ''}`}
      tabIndex={-1}
      disabled={reason !== undefined}
      aria-selected={selected}
      aria-current={current || undefined}
      aria-label={tile(layout.name, scheme, shortcut, current)}
      data-layout-tile-key={layout.key}
      data-info-title={layout.name}
      data-info-authored=""
      data-info={tileInfo}
      data-info-keys={encodeInfoRows(tileRows)}
      data-info-reason={reason}
      onMouseDown={keepFocus}
      onPointerMove={({ movementX, movementY }) => {
        // When the list scrolls under a resting pointer, the browser can report a move of no
        // distance. Without this check, a tile brought into sight with the arrow keys could lose
        // the selection to the one that comes to lie under the pointer.
        if (!selected && (movementX !== 0 || movementY !== 0)) onPoint();
      }}
      onClick={(event) => onChoose(event.shiftKey)}
      onContextMenu={(event) => {
        // Keeps the browser's own menu from opening as well.
        event.preventDefault();
        onMenu({ x: event.clientX, y: event.clientY });
      }}
    >
      <ThemeTileFace
        shape={size}
        frame={size}
        name={layout.name}
        current={current}
        badge={shortcut !== undefined && <kbd className="key theme-tile-key">{shortcut}</kbd>}
      >
        <span className="layout-tile-picture" style={{ '--slide-width': size.width } as CSSProperties}>
          {preview && fonts && <LayoutPicture preview={preview} fonts={fonts} size={size} />}
        </span>
      </ThemeTileFace>
    </button>
  );
}
