/** Measures slides that nobody sees. */
import type { TextNeeds } from '@velmora/core/scene/resolution-types';
import type { MeasuredSection } from '../../shared/contracts/slides-page.ts';
import { fontsLoaded } from '../slide-surface/fonts.ts';
import { measureTextObjects } from './text-sizes.ts';

/** The slides are left in the root until others come: laid out, their fonts stay loaded. */
export async function measureSections(
  root: HTMLElement,
  sections: readonly MeasuredSection[],
): Promise<readonly TextNeeds[]> {
  const template = document.createElement('template');
  template.innerHTML = sections.map(({ html }) => html).join('');
  // Pictures change nothing about words, and aren't even asked for this way.
  for (const picture of template.content.querySelectorAll('img')) picture.removeAttribute('src');
  root.replaceChildren(template.content);
  await fontsLoaded(root);
  return sections.map(({ objectIds }, index) => measureTextObjects(root.children[index]!, new Set(objectIds)));
}
