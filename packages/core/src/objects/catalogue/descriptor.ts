/**
 * What the catalogue says about one property of objects.
 *
 * A descriptor is data that many readers share: the reader of files, the animation, the scaling of objects, the
 * fields of the inspector, the published schemas. Each takes the parts it needs, and none keeps a list of its own.
 */
import type { SourceKeys } from '../../base/text/keys.ts';
import type { NumberDomain, ValueFormat } from '../../values/formats.ts';
import type { LightType, ObjectType } from '../object-types.ts';

/** How an animation mixes two values of the property; `discrete` ones jump. */
export type AnimationKind = 'number' | 'color' | 'paint' | 'fill' | 'path' | 'lengths' | 'discrete';

export interface PropertyDescriptor {
  /** The kinds of object that have the property. */
  readonly types: readonly ObjectType[];
  /** Kinds that keep it in files, so that one key never costs an object, but draw nothing of it. */
  readonly undrawn?: readonly ObjectType[];
  /** Of lights, only these types have it. */
  readonly lightTypes?: readonly LightType[];
  /** No object of its kinds can do without it, or of lights no object of these types. */
  readonly required?: true | readonly LightType[];
  /** Source keys that must stand beside it. */
  readonly requires?: readonly string[];

  /** What it holds, where that is more than a number, a list of numbers or a word. */
  readonly value?: ValueFormat;
  /** Replaces `value` for a kind. */
  readonly valueByType?: Partial<Record<ObjectType, ValueFormat>>;
  /** Replaces `value` in the files of themes. */
  readonly themeValue?: ValueFormat;

  readonly numeric?: NumberDomain;
  readonly numericByType?: Partial<Record<ObjectType, NumberDomain>>;
  readonly numericByLightType?: Partial<Record<LightType, NumberDomain>>;
  /** The items of a list of numbers. */
  readonly numericItems?: NumberDomain;
  /** The numbers inside a record, by their path in memory: `focalPoint.x`. */
  readonly numericComponents?: Readonly<Record<string, NumberDomain>>;
  /** The only words it takes. */
  readonly values?: readonly string[];
  readonly valuesByType?: Partial<Record<ObjectType, readonly string[]>>;

  /** What an object without the property shows, in memory form. Lengths are those at a default scale of 1. */
  readonly defaultValue?: unknown;
  /** Replaces `defaultValue` for a kind; `undefined` where the kind has no fixed default. */
  readonly defaultsByType?: Partial<Record<ObjectType, unknown>>;
  /** Records in memory don't hold the default, whether the file does or not. */
  readonly silentAtDefault?: true;
  /** An object that names a text style takes the value from there first. */
  readonly fromTextStyle?: true;

  readonly animation: false | AnimationKind | { readonly components: readonly string[] };
}

export type CataloguedProperty = PropertyDescriptor & SourceKeys;

/** Properties by their names in memory. */
export type PropertyGroup = Readonly<Record<string, PropertyDescriptor>>;
