/** The sidebar with the slides. */
import './navigator.css';
import { text } from '@velmora/core/interface/text/current-text';
import { Plus } from 'lucide';
import { useEffect, useRef } from 'react';
import { IconButton } from '../../../kit/controls/icon-button.tsx';
import { describeAtFirst } from '../../../kit/help/described.ts';
import { InfoViewFooter } from '../../../kit/help/info-view.tsx';
import { useInfoView } from '../../../kit/stored/info-view-state.ts';
import { dispatchCommand } from '../../commands/dispatch.ts';
import { useMenuState } from '../../commands/menu-state/menu-state.ts';
import { SidebarViewMenu } from './sidebar-view-menu.tsx';
import { SlideList } from './slide-list.tsx';

export function SlideNavigator() {
  const readOnly = useMenuState((state) => state.readOnly);
  const { open, toggle } = useInfoView();
  const pane = useRef<HTMLElement>(null);
  useEffect(() => describeAtFirst(pane.current!.querySelector('.scene-thumbnail')), []);
  return (
    <nav ref={pane} className="scene-slide-navigation">
      <div className="scene-pane-head">
        <SidebarViewMenu view="navigator" agent={false} />
        <IconButton
          label={text.commands['new-slide'].label}
          info={text.commands['new-slide'].detail}
          icon={Plus}
          disabled={readOnly}
          onClick={() => void dispatchCommand('new-slide')}
        />
      </div>
      <SlideList disabled={readOnly} />
      <InfoViewFooter open={open} floating onToggle={toggle} />
    </nav>
  );
}
