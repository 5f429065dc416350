/** A published slide as markup, for readers that don't play it. It is drawn from the very scene that the player gets. */
import { drained } from '@velmora/core/base/resumable';
import { staticOutputCss } from '@velmora/core/markup/styles/slide';
import { MATERIALIZED_SCENE_CSS } from '@velmora/core/markup/styles/stylesheet';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import { drawMoment, resolveMoment } from '@velmora/core/render/moment';
import { defaultTreeAdapter as tree, type DefaultTreeAdapterTypes, parseFragment, serializeOuter } from 'parse5';
import { attributeOf } from './allowed-markup.ts';

type Element = DefaultTreeAdapterTypes.Element;

export function publishedSection(scene: AnimationScene): string {
  const resolved = drained(resolveMoment(scene, { stepId: null, time: 0 }));
  const { html } = drained(drawMoment(resolved, { surface: 'static', scene3dMount: true }));
  if (!UNFINISHED.test(html)) return html;
  const section = parseFragment(html).childNodes.find((node) => tree.isElementNode(node));
  if (!section || section.tagName !== 'section') throw new Error('A published slide has no section');
  finish(section);
  return serializeOuter(section);
}

/** Few slides hold any of it, and taking the others apart takes longer than drawing them. */
const UNFINISHED = /<a\b|data-vq-visible="false"/;

/** Takes out what doesn't show, and lets links that leave the publication open a page of their own. */
function finish(element: Element): void {
  for (const child of element.childNodes.slice()) {
    if (tree.isTextNode(child)) continue;
    if (!tree.isElementNode(child) || attributeOf(child, 'data-vq-visible') === 'false') tree.detachNode(child);
    else finish(child);
  }
  const href = element.tagName === 'a' ? attributeOf(element, 'href') : undefined;
  if (href === undefined || href.startsWith('#')) return;
  element.attrs.push({ name: 'target', value: '_blank' }, { name: 'rel', value: 'noopener noreferrer' });
}

/** The stylesheet of the sections: that of all slides, one to a page. */
export const sectionStyle = (width: number, height: number): string =>
  `${MATERIALIZED_SCENE_CSS}\n${staticOutputCss(width, height)}`;
