/**
 * A pane that stands as a column beside another one, or lies below it under a heading that opens and closes it. A
 * secondary click on its head moves it from one place to the other.
 */
import './dock.css';
import { commandMenuLabel } from '@velmora/core/interface/commands/command-catalogue';
import type { AppCommandId } from '@velmora/core/interface/commands/command-keys';
import type { InfoRow } from '@velmora/core/interface/text/entry-shapes';
import { text } from '@velmora/core/interface/text/current-text';
import { ChevronDown } from 'lucide';
import { type MouseEvent, type ReactNode, useRef } from 'react';
import { Icon } from '../../../kit/controls/icon.tsx';
import { shellMenus } from '../../../kit/controls/menu-service.ts';
import { editorSessions } from '../../../kit/editor-sessions.ts';
import { encodeInfoRows } from '../../../kit/help/info-rows.ts';
import { setPaneWidth } from '../../../kit/stored/pane-widths.ts';
import { dispatchCommand } from '../../commands/dispatch.ts';
import { menuStateNow } from '../../commands/menu-state/menu-state.ts';
import { PaneDivider } from '../../controls/pane-divider.tsx';
import { SidePaneDivider } from '../../controls/side-pane-divider.tsx';
import { usePaneHeight } from './pane-heights.ts';

export interface DockColumn {
  readonly width: number;
  /** How wide it may become. */
  readonly room: number;
}

interface HeadHelp {
  readonly info: string;
  readonly rows: readonly InfoRow[];
}

export interface DockedPaneProps {
  readonly pane: 'layers' | 'media';
  readonly title: string;
  /** Absent while it lies below. */
  readonly column?: DockColumn | undefined;
  readonly open: boolean;
  readonly help: { readonly beside: HeadHelp; readonly below: HeadHelp };
  readonly divider: { readonly label: string; readonly info: string };
  readonly toggle: AppCommandId;
  /** Beside, then below. */
  readonly places: readonly [AppCommandId, AppCommandId];
  /** At the end of an open head. They show while somebody is at the pane. */
  readonly tools?: ReactNode;
  /** A field that stands in place of the title. */
  readonly field?: ReactNode;
  readonly children: ReactNode;
}

const LEAST_HEIGHT = 120;
const HEIGHT = 296;
/** Until its author chooses a height, most of a small window belongs to what it lies below. */
const UNCHOSEN = '30vh';
/** What it lies below keeps so much. */
const CONTENT_ROOM = 200;

export function DockedPane(props: DockedPaneProps) {
  const { pane, title, column, open, help, divider, toggle, places, tools, field, children } = props;
  const frame = useRef<HTMLElement>(null);
  const [chosen, resize] = usePaneHeight(pane);
  const height = chosen ?? HEIGHT;
  const listId = `scene-${pane}-list`;
  const openPlaces = (event: MouseEvent): void => {
    event.preventDefault();
    const checked = places[column ? 0 : 1];
    const items = places.map((id) => ({ id, label: commandMenuLabel(id, menuStateNow()), checked: id === checked }));
    void shellMenus.menu(items, { x: event.clientX, y: event.clientY }, (id) => {
      if (id !== null) void dispatchCommand(id as AppCommandId);
    });
  };
  const { info, rows } = help[column ? 'beside' : 'below'];
  const head = { 'data-info-title': title, 'data-info': info, 'data-info-keys': encodeInfoRows(rows) };
  return (
    <section
      ref={frame}
      className={`scene-dock-frame scene-${pane}-dock-frame${column ? ' is-column' : ''}`}
      style={column ? { width: column.width } : open ? { height, ...(!chosen && { maxHeight: UNCHOSEN }) } : undefined}
    >
      <div className="scene-dock-head" onContextMenu={field ? undefined : openPlaces}>
        {field ||
          (column ? (
            <h2 className={`scene-dock-title scene-${pane}-header`} {...head}>
              {title}
            </h2>
          ) : (
            <button
              type="button"
              className={`scene-dock-title scene-${pane}-heading`}
              aria-expanded={open}
              aria-controls={listId}
              {...head}
              onClick={() => void dispatchCommand(toggle)}
            >
              <Icon of={ChevronDown} className="scene-section-chevron" />
              {title}
            </button>
          ))}
        {open && tools}
      </div>
      {open && (
        <div id={listId} className={`scene-dock-content scene-${pane}-dock`}>
          {children}
        </div>
      )}
      {column ? (
        <SidePaneDivider
          side={pane === 'media' ? 'left' : 'right'}
          controls={pane}
          width={column.width}
          room={() => column.room}
          onResize={setPaneWidth}
        />
      ) : (
        open && (
          <PaneDivider
            axis="y"
            toward={-1}
            size={height}
            minimum={LEAST_HEIGHT}
            room={() => (frame.current?.parentElement?.clientHeight ?? Infinity) - CONTENT_ROOM}
            label={divider.label}
            info={divider.info}
            infoKeys={text.infoView.rows.divider}
            onPrepare={editorSessions.prepareForChange}
            onResize={resize}
          />
        )
      )}
    </section>
  );
}
