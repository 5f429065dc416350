/** The slides in a strip under the canvas, while the sidebar doesn't show them. */
import './navigator.css';
import { text } from '@velmora/core/interface/text/current-text';
import { useMenuState } from '../../commands/menu-state/menu-state.ts';
import { SlideList } from './slide-list.tsx';

export function Filmstrip() {
  const readOnly = useMenuState((state) => state.readOnly);
  const { label, info } = text.slideList.filmstrip;
  return (
    <nav className="scene-filmstrip" aria-label={label} data-info-title={label} data-info={info}>
      <SlideList form="strip" disabled={readOnly} />
    </nav>
  );
}
