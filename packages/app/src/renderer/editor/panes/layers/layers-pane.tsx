/** The objects of the slide from front to back, hidden ones as well: to select, name, order, group, hide and lock them. */
import { text } from '@velmora/core/interface/text/current-text';
import { Search, X } from 'lucide';
import { type KeyboardEvent, type MouseEvent, useState } from 'react';
import { IconButton } from '../../../kit/controls/icon-button.tsx';
import { SearchField } from '../../../kit/controls/search-field.tsx';
import { takeKey } from '../../../kit/focus/taken-keys.ts';
import { useView } from '../../state/view-store.ts';
import { type DockColumn, DockedPane } from '../dock/docked-pane.tsx';
import { focusCurrentLayer, LayersList } from './layers-list.tsx';

export interface LayersPaneProps {
  /** Set where the pane is a column beside the inspector. */
  readonly column?: DockColumn | undefined;
  /** Opens the menu of the object that was clicked, which is selected by now. */
  readonly onObjectMenu: (event: MouseEvent, objectId: string) => void;
}

export function LayersPane({ column, onObjectMenu }: LayersPaneProps) {
  const isOpen = useView((view) => view.layersOpen);
  /** Null while nobody searches. */
  const [sought, setSought] = useState<string | null>(null);
  const { title, dock } = text.layers;
  const isSearching = isOpen && sought !== null;
  const end = (): void => {
    setSought(null);
    focusCurrentLayer();
  };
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
      field={isSearching && <LayersSearch sought={sought} onChange={setSought} onEnd={end} />}
      tools={
        <IconButton
          className="scene-dock-tool"
          icon={isSearching ? X : Search}
          label={isSearching ? text.find.close.label : text.find.field.placeholder}
          onClick={() => (isSearching ? end() : setSought(''))}
        />
      }
    >
      <LayersList sought={isSearching ? sought.trim() : ''} onObjectMenu={onObjectMenu} />
    </DockedPane>
  );
}

interface LayersSearchProps {
  readonly sought: string;
  readonly onChange: (sought: string) => void;
  readonly onEnd: () => void;
}

/** It stands where the title was. */
function LayersSearch({ sought, onChange, onEnd }: LayersSearchProps) {
  const press = (event: KeyboardEvent): void => {
    if (event.key === 'Escape') onEnd();
    else if (event.key === 'ArrowDown' || event.key === 'Enter') focusCurrentLayer();
    else return;
    takeKey(event);
    event.preventDefault();
  };
  return (
    <SearchField
      form="field"
      value={sought}
      label={text.find.field.placeholder}
      autoFocus
      onChange={onChange}
      onKeyDown={press}
    />
  );
}
