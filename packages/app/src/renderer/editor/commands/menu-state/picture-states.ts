/** What can be done with selected formulas and diagrams. */
import type { MenuState } from '@velmora/core/interface/commands/menu-state';
import type { Issue } from '@velmora/core/issues/issue';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { ThemeFonts } from '@velmora/core/themes/records';
import { picturesToRender } from '../../plans/code-pictures.ts';

export interface PictureStateInputs {
  readonly slide: ResolvedSlide | null;
  readonly objectIds: readonly string[];
  readonly fonts: ThemeFonts | undefined;
  /** What reading and drawing told: two lists, each the same one until it differs. */
  readonly read: readonly Issue[];
  readonly drawn: readonly Issue[] | undefined;
  readonly readOnly: boolean;
}

export function pictureStates({
  slide,
  objectIds,
  fonts,
  read,
  drawn = [],
  readOnly,
}: PictureStateInputs): Pick<MenuState, 'canRenderPicture'> {
  if (readOnly || !slide || !fonts) return { canRenderPicture: false };
  const facts = { fonts, issues: [...read, ...drawn] };
  return { canRenderPicture: picturesToRender(slide, objectIds, facts).length > 0 };
}
