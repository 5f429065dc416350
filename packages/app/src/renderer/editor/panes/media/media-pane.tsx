/** The files of the presentation: to look at, name, put in folders, and drag onto slides. */
import './media.css';
import { text } from '@velmora/core/interface/text/current-text';
import { MenuButton } from '../../../kit/controls/menu-button.tsx';
import { MEDIA_FILTERS, type MediaFilter } from '../../plans/media-rows.ts';
import { mediaLibraryStore, useMediaLibrary } from '../../state/media-library.ts';
import { useView } from '../../state/view-store.ts';
import { type DockColumn, DockedPane } from '../dock/docked-pane.tsx';
import { MediaList } from './media-list.tsx';

export interface MediaPaneProps {
  /** Set where the pane is a column beside the slides. */
  readonly column?: DockColumn | undefined;
}

/**
 * The list and the filter menu get no props from here. The menu writes its choice to the library
 * store, and whether the pane is open comes from the view store, so the pane itself holds no
 * state.
 */
export function MediaPane({ column }: MediaPaneProps) {
  const isOpen = useView((view) => view.mediaOpen);
  const { title, columnInfo, columnRows, belowInfo, belowRows, height } = text.mediaDock;
  return (
    <DockedPane
      pane="media"
      title={title}
      column={column}
      open={isOpen}
      help={{ beside: { info: columnInfo, rows: columnRows }, below: { info: belowInfo, rows: belowRows } }}
      divider={height}
      toggle="toggle-media"
      places={['place-media-beside', 'place-media-below']}
      tools={<MediaFilterMenu />}
    >
      <MediaList />
    </DockedPane>
  );
}

/**
 * The button is labelled with the filter in force, and the same filter gets the check mark in the
 * menu.
 */
function MediaFilterMenu() {
  const filter = useMediaLibrary((state) => state.filter);
  // Title and info are taken out so that names holds just the labels, keyed by filter. Each id in
  // MEDIA_FILTERS needs a text under the same key here, or its entry has no label.
  const { title, info, ...names } = text.mediaDock.filter;
  // The ids handed to the menu all come from MEDIA_FILTERS, which is what makes the cast in
  // onChoose hold.
  return (
    <MenuButton
      className="scene-media-filter"
      label={names[filter]}
      ariaLabel={title}
      infoTitle={title}
      info={info}
      items={MEDIA_FILTERS.map((id) => ({ id, label: names[id], checked: id === filter }))}
      onChoose={(id) => mediaLibraryStore.setState({ filter: id as MediaFilter })}
    />
  );
}
