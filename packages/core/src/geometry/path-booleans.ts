/**
 * Outlines that are joined, crossed and cut out of one another. The arithmetic of curves comes from a library that is
 * large and seldom needed, so it is loaded when somebody asks for it the first time.
 */
import type { PathContour } from '../base/paths/contours.ts';
import { writePathData } from '../base/paths/write-path-data.ts';
import type { Resumable } from '../base/resumable.ts';
import { parsePathData } from '../values/path-data.ts';

export type PathBoolean = 'unite' | 'intersect' | 'subtract' | 'exclude';

export interface FilledOutline {
  readonly outline: readonly PathContour[];
  /** Where the outline covers a place twice, nothing is filled. */
  readonly evenodd?: true;
}

export interface PathBooleans {
  /** From back to front: each outline in turn is combined with what the ones behind it left. Null for nothing. */
  combined(outlines: readonly FilledOutline[], operation: PathBoolean): Resumable<FilledOutline | null>;
  /** The same area, with holes that wind the other way: it needs no rule of its own. */
  wound(outline: FilledOutline): readonly PathContour[];
}

type Paper = typeof import('paper/dist/paper-core');
type PathItem = InstanceType<Paper['CompoundPath']> | InstanceType<Paper['Path']>;

let loading: Promise<PathBooleans> | undefined;

/** A failure to load isn't kept: the next one tries again. */
export function loadPathBooleans(): Promise<PathBooleans> {
  loading ??= import('paper/dist/paper-core').then(withLibrary).catch((error: unknown) => {
    loading = undefined;
    throw error;
  });
  return loading;
}

/** In square units. What two outlines share that only touch is a line, which has none. */
const LEAST_AREA = 1e-6;
/** Nothing of it is ever drawn. */
const ASIDE = { insert: false };

function withLibrary(module: Paper | { readonly default: Paper }): PathBooleans {
  const paper = 'default' in module ? module.default : module;
  paper.setup([1, 1]); // every path wants a project
  paper.view.remove(); // which would listen to the pointer

  const itemOf = ({ outline, evenodd }: FilledOutline): PathItem =>
    new paper.CompoundPath({
      pathData: writePathData(outline),
      fillRule: evenodd ? 'evenodd' : 'nonzero',
      ...ASIDE,
    });

  return {
    *combined([back, ...others], operation) {
      if (!back) return null;
      let result = itemOf(back);
      for (const outline of others) {
        result = result[operation](itemOf(outline), ASIDE) as PathItem;
        yield;
      }
      return covers(result) ? { outline: contoursOf(result), ...(isEvenOdd(result) && { evenodd: true }) } : null;
    },
    wound: (outline) => contoursOf(itemOf(outline).unite(undefined as unknown as PathItem, ASIDE) as PathItem),
  };
}

/** Pieces can have areas of opposite sign, whose sum says nothing. */
function covers(item: PathItem): boolean {
  const pieces = (item.children?.length ? item.children : [item]) as PathItem[];
  return !item.isEmpty() && pieces.some(({ area }) => Math.abs(area) > LEAST_AREA);
}

const contoursOf = (item: PathItem): readonly PathContour[] => parsePathData(item.pathData).contours;

/** One piece by itself has no place that is covered twice. */
const isEvenOdd = (item: PathItem): boolean => (item.children?.length ?? 0) > 1 && item.fillRule === 'evenodd';
