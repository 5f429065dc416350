/** The colours that the author saved with the presentation. They are put in order by dragging. */
import { Plus } from 'lucide';
import { useRef, useState, type DragEvent } from 'react';
import { text } from '@velmora/core/interface/text/current-text';
import { Icon } from '../controls/icon.tsx';
import { useMenus } from '../controls/menu-service.ts';
import { encodeInfoRows } from '../help/info-rows.ts';

export interface SwatchesProps {
  readonly colors: readonly string[];
  /**
   * Compared as text, so the same colour in another spelling isn't marked, and saved duplicates
   * are all marked together.
   */
  readonly chosen: string | null;
  /** The colour that can be saved now. */
  readonly current: string | null;
  /** Absent while they can only be chosen. */
  readonly onChange: ((colors: readonly string[]) => void) | undefined;
  readonly onChoose: (hex: string) => void;
}

export function Swatches({ colors, chosen, current, onChange, onChoose }: SwatchesProps) {
  const menus = useMenus();
  const words = text.colorPicker.swatches;
  // The index of the swatch being dragged, or null. Nothing is drawn from it, so a ref is enough;
  // the swatch under the pointer is state, because its class depends on it.
  const dragged = useRef<number | null>(null);
  const [over, setOver] = useState<number | null>(null);

  const openMenu = (index: number, place: { readonly x: number; readonly y: number }) => {
    // Without onChange the swatches can only be chosen, and every entry of the menu would change
    // them.
    if (!onChange) return;
    void menus.menu(
      [
        { id: 'replace', label: words.replace, enabled: current !== null },
        { type: 'separator' },
        { id: 'left', label: words.moveLeft, enabled: index > 0 },
        { id: 'right', label: words.moveRight, enabled: index < colors.length - 1 },
        { type: 'separator' },
        { id: 'remove', label: words.remove },
      ],
      place,
      (id) => {
        // Each entry hands a new list to onChange; the old one isn't altered. The ends need no
        // check here, since moving left from the first or right from the last is disabled above.
        if (id === 'replace' && current) onChange(colors.with(index, current));
        if (id === 'left') onChange(moved(colors, index, index - 1));
        if (id === 'right') onChange(moved(colors, index, index + 1));
        if (id === 'remove') onChange(colors.toSpliced(index, 1));
      },
    );
  };
  const drop = (event: DragEvent, index: number) => {
    event.preventDefault();
    // Null means that the drag didn't start on one of these swatches, so there is nothing to move.
    // Index 0 is a valid start, hence the comparison with null.
    if (dragged.current !== null) onChange?.(moved(colors, dragged.current, index));
    dragged.current = null;
    setOver(null);
  };
  return (
    <section
      data-info-title={words.label}
      data-info={words.info}
      data-info-keys={onChange && encodeInfoRows(words.rows)}
    >
      <h3>{words.label}</h3>
      <div className="color-swatches" role="group" aria-label={words.label}>
        {colors.map((color, index) => (
          <button
            key={index}
            type="button"
            draggable={onChange !== undefined}
            className={color === chosen ? 'is-chosen' : over === index ? 'is-over' : undefined}
            style={{ background: color }}
            aria-label={words.color(index + 1)}
            aria-pressed={color === chosen}
            onClick={() => onChoose(color)}
            onContextMenu={(event) => {
              // Keeps the browser's own menu away, also when openMenu shows none.
              event.preventDefault();
              openMenu(index, { x: event.clientX, y: event.clientY });
            }}
            onDragStart={() => (dragged.current = index)}
            onDragOver={(event) => {
              // Leaving without preventDefault tells the browser that nothing can be dropped here,
              // so dragged files or text from elsewhere aren't accepted.
              if (dragged.current === null) return;
              event.preventDefault();
              setOver(index);
            }}
            onDragEnd={() => {
              // Also clears a drag that was given up or let go outside the swatches, where no drop
              // arrives.
              dragged.current = null;
              setOver(null);
            }}
            onDrop={(event) => drop(event, index)}
          />
        ))}
        {onChange && (
          <button
            type="button"
            className="is-add"
            aria-label={words.add}
            disabled={current === null}
            data-info-title={words.add}
            data-info={words.addInfo}
            data-info-reason={words.addReason}
            onClick={() => current && onChange([...colors, current])}
          >
            <Icon of={Plus} />
          </button>
        )}
      </div>
    </section>
  );
}

function moved(colors: readonly string[], from: number, to: number): readonly string[] {
  // The second index counts in the list that is already one shorter, so the colour ends up exactly
  // there. From a, b, c, d, moving 0 to 2 gives b, c, a, d, and moving 3 to 1 gives a, d, b, c.
  return colors.toSpliced(from, 1).toSpliced(to, 0, colors[from]!);
}
