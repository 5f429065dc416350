/** All slides side by side, in place of the canvas. */
import './navigator.css';
import { useEffect, useRef } from 'react';
import { text } from '@velmora/core/interface/text/current-text';
import { CheckboxRow } from '../../../kit/controls/rows.tsx';
import { InfoViewFooter } from '../../../kit/help/info-view.tsx';
import { useInfoView } from '../../../kit/stored/info-view-state.ts';
import { useMenuState } from '../../commands/menu-state/menu-state.ts';
import { hideSkippedSlides, THUMBNAIL_SIZES, useHidesSkipped, useThumbnailSize } from '../../state/light-table.ts';
import { selectionNow } from '../../state/selection.ts';
import { AddSlideButton } from './add-slide-button.tsx';
import { thumbnailOf } from './list-rows.ts';
import { SidebarViewMenu } from './sidebar-view-menu.tsx';
import { SlideList } from './slide-list.tsx';

/**
 * Read-only disables the list and the button that adds slides, while hiding skipped slides and
 * changing the size still work, as they only affect the view.
 */
export function LightTable() {
  const readOnly = useMenuState((state) => state.readOnly);
  const { open, toggle } = useInfoView();
  const hidesSkipped = useHidesSkipped();
  const { hideSkipped } = text.slideList;
  // React sets the ref before it runs effects, so the effect below can count on the element. It
  // runs once, on mounting, and focuses the thumbnail of the active slide; if that isn't in the
  // list, the focus stays where it is.
  const table = useRef<HTMLElement>(null);
  // The canvas, which had the keyboard, is gone.
  useEffect(() => thumbnailOf(table.current!, selectionNow()?.activeSlideId ?? '')?.focus(), []);
  return (
    <nav ref={table} className="scene-slide-navigation is-light-table">
      <div className="scene-pane-head">
        <SidebarViewMenu view="light-table" />
        <div className="scene-light-table-tools">
          <CheckboxRow
            label={hideSkipped.label}
            info={hideSkipped.info}
            checked={hidesSkipped}
            onChange={hideSkippedSlides}
          />
          <ThumbnailSize />
          <AddSlideButton disabled={readOnly} />
        </div>
      </div>
      <SlideList form="table" disabled={readOnly} />
      <InfoViewFooter open={open} floating onToggle={toggle} />
    </nav>
  );
}

/**
 * The size is kept outside the component by its hook, so the list can follow the slider without
 * getting a prop from here.
 */
function ThumbnailSize() {
  const [size, resize] = useThumbnailSize();
  const { label, info } = text.slideList.thumbnailSize;
  const { min, max, step } = THUMBNAIL_SIZES;
  // The level is the filled share of the track: were min 100 and max 300, a size of 150 would give
  // 25%. It needs min and max to differ, or it would divide by zero. The new size is read as a
  // number, since the value of an input is a string.
  return (
    <input
      type="range"
      className="slider"
      style={{ '--level': `${((size - min) / (max - min)) * 100}%` }}
      aria-label={label}
      data-info-title={label}
      data-info={info}
      min={min}
      max={max}
      step={step}
      value={size}
      onChange={(event) => resize(event.currentTarget.valueAsNumber)}
    />
  );
}
