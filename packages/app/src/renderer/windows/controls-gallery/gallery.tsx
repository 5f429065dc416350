/** Every control of the kit in every state, to look at and to work by keyboard. */
import './gallery.css';
import { ALargeSmall, Bold } from 'lucide';
import { Icon } from '../../kit/controls/icon.tsx';
import { showStates } from './shown-states.ts';

showStates();

export function ControlsGallery() {
  return (
    <main className="controls-gallery-stage">
      <section className="controls-gallery-panel">
        <button type="button" className="button">
          Replace…
        </button>
        <button type="button" className="scene-icon-button" aria-label="Bold">
          <Icon of={Bold} />
        </button>
        <div className="scene-property-row">
          <span>Size</span>
          <label className="scene-compact-field">
            <span className="scene-compact-icon">
              <Icon of={ALargeSmall} />
            </span>
            <input defaultValue="24" aria-label="Size" />
            <span className="unit">px</span>
          </label>
        </div>
      </section>
    </main>
  );
}
