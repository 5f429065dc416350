/** What stands in each tab. A tab that isn't here isn't offered. */
import type { ReactElement } from 'react';
import { AnimateTab } from '../animate-tab/animate-tab.tsx';
import { ArrangeTab } from '../arrange-tab/arrange-tab.tsx';
import { AudioTab } from '../media-tab/audio-tab.tsx';
import { MediaTab } from '../media-tab/media-tab.tsx';
import { WebVideoTab } from '../media-tab/web-video-tab.tsx';
import { PresentationTab } from '../presentation-tab/presentation-tab.tsx';
import { SlideTab } from '../slide-tab/slide-tab.tsx';
import { CameraTab } from '../space/camera-tab.tsx';
import { LightTab } from '../space/light-tab.tsx';
import { StyleTab } from '../style-tab/style-tab.tsx';
import { TextTab } from '../text-tab/text-tab.tsx';
import { Lockable } from './lockable.tsx';
import type { TabId } from './tab-choice.ts';

/**
 * Their fields are keyed by what they change, so these tabs stay while other objects are selected. The others hold more
 * than fields, such as a sound that plays, and are made anew.
 */
export const LASTING_TABS: ReadonlySet<TabId | 'presentation'> = new Set(['style', 'text', 'arrange']);

export const TAB_BODIES: Readonly<Partial<Record<TabId | 'presentation', ReactElement>>> = {
  style: (
    <Lockable>
      <StyleTab />
    </Lockable>
  ),
  text: (
    <Lockable>
      <TextTab />
    </Lockable>
  ),
  media: (
    <Lockable>
      <MediaTab />
    </Lockable>
  ),
  audio: (
    <Lockable>
      <AudioTab />
    </Lockable>
  ),
  'web-video': (
    <Lockable>
      <WebVideoTab />
    </Lockable>
  ),
  arrange: <ArrangeTab />,
  camera: (
    <Lockable>
      <CameraTab />
    </Lockable>
  ),
  light: (
    <Lockable>
      <LightTab />
    </Lockable>
  ),
  animate: <AnimateTab />,
  slide: <SlideTab />,
  presentation: <PresentationTab />,
};
