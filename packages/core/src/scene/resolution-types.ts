/**
 * A slide laid over its theme: what it takes from its layout and the layout's master, what it changes of that, and
 * where each thing is written. Made by resolution, read by checks, edits and the building of scenes.
 */
import type { HeldAnimation, InitialValue, PresentationStep } from '../animation/records.ts';
import type { ResourceScope } from '../base/names/resource-keys.ts';
import type { Issue } from '../issues/issue.ts';
import type { KeyPath } from '../messages/any-message.ts';
import type { AuthorMessage } from '../messages/message-record.ts';
import type { FilePlace } from '../presentation/file/places.ts';
import type { ObjectType } from '../objects/object-types.ts';
import type { Background } from '../objects/records/backgrounds.ts';
import type { ObjectRecord } from '../objects/records/object-record.ts';
import type { Frame, WebVideo } from '../objects/records/property-values.ts';
import type { PresentationRecord, SlideRecord, Transition } from '../presentation/file/records.ts';
import type { LayoutRecord, ResolvedTheme, SlideSize } from '../themes/records.ts';

/** An object with what stands beside its record in the files: words, a file, a video of the web. */
export type SlideObject = ObjectRecord & {
  readonly text?: string;
  readonly file?: string;
  /** Absent for files of the presentation. */
  readonly scope?: ResourceScope;
  /** The files of the other colour schemes, while a page of the theme itself is shown. */
  readonly fileMap?: Readonly<Record<string, string>>;
  /** The same for the poster, which can come from elsewhere than the file. */
  readonly posterScope?: ResourceScope;
  readonly webVideo?: WebVideo;
};

// Levels

export type SceneLevel = 'master' | 'layout' | 'slide';

/** Properties in file spelling; null clears one. */
export type OverrideProperties = Readonly<Record<string, unknown>>;

/** A property of an override that couldn't be applied. */
export interface OverrideWarning {
  readonly objectId: string;
  readonly code: 'unknown-object' | 'ignored-override' | 'ignored-override-value' | 'inherited-id-collision';
  readonly message: AuthorMessage;
  /** The key as files spell it; absent when the override as a whole is meant. */
  readonly property?: string;
  /** Where it stands in its file. */
  readonly at?: KeyPath;
  readonly level?: SceneLevel;
}

/** Objects after one level has changed, removed and added some. */
export interface AppliedOverrides {
  /** From back to front. */
  readonly objects: readonly SlideObject[];
  /** The properties that changed, as memory spells them, by object id. */
  readonly overridden: ReadonlyMap<string, ReadonlySet<string>>;
  readonly removed: readonly string[];
  readonly warnings: readonly OverrideWarning[];
}

// What a layout hands its slides

export interface LayoutPlaceholder {
  readonly id: string;
  readonly type: ObjectType;
}

/** What a slide gives the placeholders of its layout. */
export interface SlideInput {
  readonly text: ReadonlyMap<string, string>;
  readonly files: ReadonlyMap<string, string>;
  /** Placeholders that become a table or a chart, with the frame that the slide gives them. */
  readonly types: ReadonlyMap<string, { readonly type: ObjectType; readonly frame?: Partial<Frame> }>;
  readonly format: string;
  readonly fileScope?: 'theme';
}

/** The objects of master and layout, for one colour scheme and one slide's input. */
export interface LayoutInheritance {
  readonly scheme: string;
  /** From back to front. */
  readonly objects: readonly SlideObject[];
  readonly masterObjects: readonly SlideObject[];
  readonly levels: ReadonlyMap<string, 'master' | 'layout'>;
  /** The properties that the layout changed on the master's objects. */
  readonly layoutOverrides: ReadonlyMap<string, ReadonlySet<string>>;
  readonly overrideWarnings: readonly OverrideWarning[];
  readonly placeholders: readonly LayoutPlaceholder[];
  /** Placeholders whose file, and whose kind, came from the slide. */
  readonly slideFilled: ReadonlySet<string>;
  readonly slideTyped: ReadonlySet<string>;
}

// The slide's own part

/** Words that an earlier layout showed. They wait under their block's name until they are shown again. */
export interface KeptOverride {
  /** The layout that the words came from. */
  readonly left?: string;
  readonly changes: OverrideProperties;
}

export interface SlideOverrides {
  readonly inherited: ReadonlyMap<string, OverrideProperties>;
  /** By the name of the text block. */
  readonly kept: ReadonlyMap<string, KeptOverride>;
  /** Objects whose changes stay in the file until the slide has a layout that holds them again. */
  readonly waiting: ReadonlySet<string>;
}

/** The text blocks that the editing session holds, each with the layout it came from. */
export type HeldNames = ReadonlyMap<string, { readonly layout?: string }>;

/** The objects that can take words, by id. */
export interface WritableTexts {
  readonly placeholders: readonly string[];
  readonly tablePlaceholders: readonly string[];
  readonly own: readonly string[];
}

/** The first half of resolution: everything known, nothing put together yet. */
export interface SlideInheritance {
  readonly record: PresentationRecord;
  readonly slide: SlideRecord;
  readonly theme: ResolvedTheme;
  /** Where the slide stands in `presentation.velc`. */
  readonly path: KeyPath;
  /** Every later step adds to this list. */
  readonly issues: Issue[];
  readonly layout: LayoutRecord;
  readonly scheme: string;
  /** A master or a layout is itself shown as a page. */
  readonly themeScope: boolean;
  readonly writable: WritableTexts;
  readonly writableText: ReadonlySet<string>;
  /** The text block of each object that shows words of an earlier layout. */
  readonly keptWords: ReadonlyMap<string, string>;
  readonly held: HeldNames;
  readonly overrides: SlideOverrides;
  readonly inherited: LayoutInheritance;
  readonly applied: AppliedOverrides;
}

// Where things come from

export interface ObjectProvenance {
  readonly level: SceneLevel;
  /** Sorted, as memory spells them. */
  readonly overridden: readonly string[];
  /** Sorted, as files spell them. */
  readonly overriddenFileKeys?: readonly string[];
  readonly appliedOverrides?: readonly string[];
  readonly placeholder?: true;
  readonly kept?: { readonly words: string; readonly layout?: string };
  readonly lockedOnSlides?: true;
  readonly layoutOverridden?: readonly string[];
  /** The object before the slide changed it. */
  readonly inherited?: SlideObject;
}

export interface SlideProvenance {
  /** In the order of the slide's objects. Read with `ownEntry`: any id can be a key. */
  readonly objects: Readonly<Record<string, ObjectProvenance>>;
  readonly removed: readonly string[];
  readonly layoutRemoved: readonly string[];
  readonly placeholders: readonly string[];
  readonly reordered: boolean;
  readonly schemeOverridden: boolean;
  readonly transitionOverridden: boolean;
  readonly layoutBackground?: true;
}

/** Where a property is written, and in which file. */
export interface PropertyPlace {
  readonly place: FilePlace;
  /** 2: the presentation, 1: the layout, 0: the master. */
  readonly file: 0 | 1 | 2;
}

// The outcome

/** What an object needs to hold its words: the size of a text, the tracks of a table, the names of a chart. */
export type TextNeed = SlideSize | readonly number[];
/** By object id. */
export type TextNeeds = Readonly<Record<string, TextNeed>>;

/** A slide with everything that it inherits: what scenes are built of. */
export interface ResolvedSlide {
  readonly id: string;
  readonly layout?: string;
  /** The name of the scheme it shows. */
  readonly scheme: string;
  readonly skipped: boolean;
  readonly section?: string;
  /** The slide's own. `shownBackground` tells which of the two shows. */
  readonly background?: Background;
  /** What the layout or the master gives, with the files of the shown scheme. */
  readonly inheritedBackground?: Background;
  readonly transition?: Transition;
  /** How long steps last that say nothing else, in seconds. */
  readonly stepDuration: number;
  readonly defaultScale: number;
  /** From back to front. */
  readonly objects: readonly SlideObject[];
  /** Effects are turned into keyframes. */
  readonly initial?: readonly InitialValue[];
  readonly steps: readonly PresentationStep[];
  /** What the author wrote where that had to change, so that the effects play. */
  readonly heldAnimation?: HeldAnimation;
  /** Steps that the author left empty: they still are clicks. */
  readonly authoredEmptyStepIds: readonly string[];
  readonly notes?: string;
  readonly provenance: SlideProvenance;
  /** Present when some object needs room for its words. */
  readonly textNeeds?: TextNeeds;
  /** The files with the letters of its 3D texts, by object, and the texts that other models show as they are. */
  readonly letterModels?: Readonly<Record<string, string>>;
  readonly textModels?: readonly string[];
  /** Its links to other slides. Whether these are there, the whole presentation tells. */
  readonly slideLinks: readonly SlideLink[];
}

export interface SlideLink {
  /** Where it leads. */
  readonly slideId: string;
  readonly objectId: string;
  readonly property?: string;
  readonly place: FilePlace;
}
