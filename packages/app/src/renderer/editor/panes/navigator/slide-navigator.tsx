/** The sidebar with the slides. */
import './navigator.css';
import { useEffect, useRef } from 'react';
import { describeAtFirst } from '../../../kit/help/described.ts';
import { InfoViewFooter } from '../../../kit/help/info-view.tsx';
import { useInfoView } from '../../../kit/stored/info-view-state.ts';
import { useMenuState } from '../../commands/menu-state/menu-state.ts';
import { AddSlideButton } from './add-slide-button.tsx';
import { SidebarViewMenu } from './sidebar-view-menu.tsx';
import { SlideList } from './slide-list.tsx';

/**
 * One read-only flag disables both the add button and the list, so the two can't disagree about
 * whether the slides may be changed.
 */
export function SlideNavigator() {
  const readOnly = useMenuState((state) => state.readOnly);
  const { open, toggle } = useInfoView();
  const pane = useRef<HTMLElement>(null);
  // The lookup is handed over as a function, so the first thumbnail is searched for when it is
  // called and not here. What comes back serves as the effect's cleanup, and the empty
  // dependencies make this happen once per mount.
  useEffect(() => describeAtFirst(() => pane.current?.querySelector('.scene-thumbnail')), []);
  return (
    <nav ref={pane} className="scene-slide-navigation">
      <div className="scene-pane-head">
        <SidebarViewMenu view="navigator" />
        <AddSlideButton disabled={readOnly} />
      </div>
      <SlideList form="column" disabled={readOnly} />
      <InfoViewFooter open={open} floating onToggle={toggle} />
    </nav>
  );
}
