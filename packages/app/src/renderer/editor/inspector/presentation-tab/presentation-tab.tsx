/** The settings of the whole presentation. */
import './presentation-tab.css';
import { text } from '@velmora/core/interface/text/current-text';
import { EditableOnly } from '../frame/editable-only.tsx';
import { FieldsSection } from './fields-section.tsx';
import { ImageStylesSection } from './image-styles-section.tsx';
import { PlaybackSection } from './playback-section.tsx';
import { SlideSizeSection } from './slide-size.tsx';
import { SoundtrackSection } from './soundtrack/soundtrack-section.tsx';
import { ThemeSection } from './theme-section.tsx';
import { TransitionsSection } from './transitions-section.tsx';

/**
 * Puts the sections in their fixed order inside EditableOnly and passes them no props: the
 * sections read and write their settings themselves. Slide size and image styles may render
 * nothing, so neither can be counted on to be in the tab.
 */
export function PresentationTab() {
  return (
    <EditableOnly label={text.commands['presentation-settings'].label}>
      <ThemeSection />
      <SlideSizeSection />
      <FieldsSection />
      <TransitionsSection />
      <PlaybackSection />
      <SoundtrackSection />
      <ImageStylesSection />
    </EditableOnly>
  );
}
