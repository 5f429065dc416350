/** The objects of the slide from front to back, hidden ones as well: to select, name, order, group, hide and lock them. */
import { text } from '@velmora/core/interface/text/current-text';
import type { MouseEvent } from 'react';
import { useView } from '../../state/view-store.ts';
import { type DockColumn, DockedPane } from '../dock/docked-pane.tsx';
import { LayersList } from './layers-list.tsx';

export interface LayersPaneProps {
  /** Set where the pane is a column beside the inspector. */
  readonly column?: DockColumn | undefined;
  /** Opens the menu of the object that was clicked, which is selected by now. */
  readonly onObjectMenu: (event: MouseEvent, objectId: string) => void;
}

export function LayersPane({ column, onObjectMenu }: LayersPaneProps) {
  const isOpen = useView((view) => view.layersOpen);
  const { title, dock } = text.layers;
  return (
    <DockedPane
      pane="layers"
      title={title}
      column={column}
      open={isOpen}
      help={{ beside: { info: dock.columnInfo, rows: dock.columnRows }, below: dock.heading }}
      divider={dock.divider}
      toggle="toggle-layers"
      places={['place-layers-beside', 'place-layers-below']}
    >
      <LayersList onObjectMenu={onObjectMenu} />
    </DockedPane>
  );
}
