/** The section that a slide is: its size, its colours and its fonts. */
import { isHexColor } from '../base/colors/colors.ts';
import { validStableId } from '../base/text/stable-ids.ts';
import type { SlideScene } from '../scene/types.ts';
import { fontVariables } from './fonts.ts';
import type { SceneMarkupOptions } from './types.ts';
import { slideLinkId } from './vocabulary.ts';
import { classes, cssString, joinedDeclarations, printAttributes, px, type Declarations } from './write.ts';

/** `reading` has the ids of what is read, in its order. */
export function sectionOpening(
  scene: SlideScene,
  { slideId, backdrop }: SceneMarkupOptions,
  reading?: ReadonlyMap<string, string>,
): string {
  const attributes = {
    id: slideId === undefined ? undefined : slideLinkId(slideId),
    class: classes('slide', 'vq-scene-slide', `theme-${scene.scheme.appearance}`, scene.skipped && 'is-skipped'),
    lang: scene.locale,
    'data-vq-scheme': scene.schemeName,
    'data-vq-skipped': String(scene.skipped),
    'aria-owns': reading && [...reading.values()].join(' '),
    style: joinedDeclarations(
      {
        width: px(scene.width),
        height: px(scene.height),
        background: backdrop === undefined ? undefined : `url(${cssString(backdrop)}) 0 0/100% 100% no-repeat`,
      },
      sceneVariables(scene),
    ),
  };
  return `<section${printAttributes(attributes)}>`;
}

/** Slides of several schemes can stand in one document, so each has its own colours and fonts. */
export function sceneVariables({ colorRoles, fonts, locale, defaultScale }: SlideScene): Declarations {
  const colors = Object.entries(colorRoles).filter(([role, color]) => validStableId(role) && isHexColor(color));
  return joinedDeclarations(
    Object.fromEntries(colors.map(([role, color]) => [`--color-${role}`, color])),
    fontVariables(fonts, locale),
    defaultScale !== 1 && { '--vq-slide-scale': String(defaultScale) },
  );
}
