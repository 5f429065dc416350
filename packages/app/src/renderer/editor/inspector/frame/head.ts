/** What stands over the tabs: what is selected, and what its layout can give back or take over. */
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { propertyKeyName } from '@velmora/core/interface/naming/property-names';
import { text } from '@velmora/core/interface/text/current-text';
import { ownEntry } from '@velmora/core/base/data/plain-data';
import type { ObjectProperty } from '@velmora/core/objects/catalogue/object-properties';
import { isPresentationSpaceObject, type ObjectType } from '@velmora/core/objects/object-types';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import type { FieldTexts } from '@velmora/core/words/rich-text/text-blocks';
import { renderEntryOf } from '../../../session/render-state.ts';
import type { RuntimeState } from '../../../session/runtime-state.ts';
import { resettableProperties } from '../../plans/slide-resets.ts';
import type { RowFacts } from '../moment/row-facts.ts';
import { lockReasonOf } from './lockable.tsx';
import type { TabId } from './tab-choice.ts';

export interface InspectorHead {
  /** Null while no object is selected. */
  readonly objectName: string | null;
  /** Whose tabs have help of their own. */
  readonly tabKind: TabKind | null;
  /** Null for several objects. */
  readonly menuTarget: MenuTarget | null;
  readonly lockReason: string | undefined;
}

export interface MenuTarget {
  readonly slideId: string;
  readonly id: string;
  readonly type: ObjectType;
  /** What the slide changes on the object of its layout. */
  readonly resets: readonly ObjectProperty[];
}

type TabKind = keyof (typeof text)['inspector']['tabs']['space'] | 'spaces' | 'codePicture';

/** @param fields what the fields in the objects' words say */
export function inspectorHead(facts: RowFacts, fields?: FieldTexts): InspectorHead {
  const { selection, slide } = facts;
  const [only, another] = selection;
  return {
    objectName: another
      ? text.inspector.heading.objects(selection.length)
      : only
        ? objectDisplayName(only, fields)
        : null,
    tabKind: tabKindOf(selection),
    menuTarget:
      only && !another && slide
        ? { slideId: slide.id, id: only.id, type: only.type, resets: resettableProperties(slide, only.id) }
        : null,
    lockReason: lockReasonOf(facts),
  };
}

/** What the fields in the words of the shown slide say. */
export function shownFieldTexts(state: RuntimeState): FieldTexts | undefined {
  const slideId = state.snapshot?.document.selection.activeSlideId;
  return slideId ? renderEntryOf(state, slideId)?.section.animationScene?.context.fields : undefined;
}

function tabKindOf(selection: readonly SlideObject[]): TabKind | null {
  const [only, another] = selection;
  if (!only) return null;
  if (another) return selection.some(isPresentationSpaceObject) ? 'spaces' : null;
  if (only.type === 'image' && only.source !== undefined) return 'codePicture';
  return Object.hasOwn(text.inspector.tabs.space, only.type) ? (only.type as TabKind) : null;
}

/** What a tab holds, in one sentence. */
export function tabHelp(tab: TabId | 'presentation', kind: TabKind | null): string {
  const { tabs } = text.inspector;
  const kinds = kind === 'spaces' || kind === 'codePicture' ? tabs[kind] : kind && tabs.space[kind];
  return (kinds && ownEntry(kinds as Readonly<Record<string, string>>, tab)) ?? tabs[tab].info;
}

export function resetLabel(property: ObjectProperty, type: ObjectType): string {
  const { names, property: labelled } = text.layouts.reset;
  if ((property as string) === 'parent' && isPresentationSpaceObject({ type })) {
    return labelled(text.inspector.space.relations);
  }
  return labelled(ownEntry<string>(names, property) ?? propertyKeyName(property, type) ?? property);
}
