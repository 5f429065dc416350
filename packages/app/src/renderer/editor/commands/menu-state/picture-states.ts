/** What can be done with selected formulas and diagrams. */
import type { MenuState } from '@velmora/core/interface/commands/menu-state';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { ThemeFonts } from '@velmora/core/themes/records';
import { picturesToRender } from '../../plans/code-pictures.ts';

export interface PictureStateInputs {
  readonly slide: ResolvedSlide | null;
  readonly objectIds: readonly string[];
  readonly fonts: ThemeFonts | undefined;
  readonly readOnly: boolean;
}

export function pictureStates({
  slide,
  objectIds,
  fonts,
  readOnly,
}: PictureStateInputs): Pick<MenuState, 'canRenderPicture'> {
  return { canRenderPicture: !readOnly && !!slide && !!fonts && picturesToRender(slide, objectIds, fonts).length > 0 };
}
