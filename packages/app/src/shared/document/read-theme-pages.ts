/** The pages of a theme that is held as a shared document: its master and its layouts, each as its file would hold it. */
import type { PlainRecord } from '@velmora/core/base/data/plain-data';
import type { ThemeScene } from '@velmora/core/themes/records';
import type { SharedMap } from './crdt.ts';
import type { EntityMap, SharedDocumentHandles } from './layout.ts';
import { readSlideRecord } from './read-slide.ts';

/** What the files say beside their scenes, by page. */
export function pageValues({ doc }: Pick<SharedDocumentHandles, 'doc'>): SharedMap<EntityMap> {
  return doc.getMap('pages');
}

export interface ThemePageReading {
  readonly type: 'master' | 'layout';
  readonly values: PlainRecord;
  readonly scene: ThemeScene;
}

/** The page as its file would hold it; nothing for a page that isn't there. */
export function readThemePage(handles: SharedDocumentHandles, id: string): ThemePageReading | undefined {
  const held = pageValues(handles).get(id);
  const slide = handles.slides.get(id);
  if (!held || !slide) return undefined;
  const { type, ...values } = Object.fromEntries(held.entries());
  const { objects, order, text } = readSlideRecord(id, slide, { isTheme: true }).record;
  return { type: type === 'master' ? type : 'layout', values, scene: { objects, ...(order && { order }), text } };
}
