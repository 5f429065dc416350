/**
 * The package around the parts: relationships, content types and the entries of the archive.
 *
 * A part is printed as soon as it is finished, and its tree can go. What it leads to comes along: a file is in the
 * package when a part shows it, and no relationship leads to a part that isn't there.
 */
import { posix } from 'node:path';
import type { ZipEntry } from '@velmora/storage/archives/zip-writer';
import {
  type Attributes,
  element,
  type PackedFile,
  printPart,
  type Relation,
  type RelationType,
  type XmlElement,
} from './elements.ts';

export interface Part {
  /** Within the package: `ppt/slides/slide1.xml`. */
  readonly path: string;
  readonly contentType: string;
  readonly root: XmlElement;
  /** Where it leads without naming it, such as a slide to its layout. */
  readonly relations?: readonly Relation[];
}

/**
 * The relations are those the part was given and those met while printing. Their order is a rule:
 * the id in the XML is the position in this list, counted from 1.
 */
export interface PrintedPart {
  readonly path: string;
  readonly contentType: string;
  readonly xml: string;
  readonly relations: readonly Relation[];
}

/**
 * Printing and collecting are one pass: whenever the printer meets a relation or a shape's symbol,
 * it asks here for the id to write. The same target under the same type gets the same id again.
 */
export function printedPart({ path, contentType, root, relations = [] }: Part): PrintedPart {
  const known = new Map(relations.map((relation) => [relationKey(relation), relation]));
  // Given relations take the first ids, although the XML doesn't mention them.
  const ids = new Map(Array.from(known.keys(), (key, index) => [key, relationId(index)]));
  const shapes = new Map<symbol, number>();
  const xml = printPart(root, {
    relation(relation) {
      const key = relationKey(relation);
      if (!known.has(key)) {
        // The id must be taken before the relation is added, while the size is still its index:
        // with one given relation, the first one met has index 1 and becomes rId2.
        ids.set(key, relationId(known.size));
        known.set(key, relation);
      }
      return ids.get(key)!;
    },
    // Shape ids count from 1 within each part. A symbol gets its number wherever it is met first,
    // so a reference may come before the shape it means.
    shape(shape) {
      if (!shapes.has(shape)) shapes.set(shape, shapes.size + 1);
      return shapes.get(shape)!;
    },
  });
  return { path, contentType, xml, relations: [...known.values()] };
}

const relationId = (index: number) => `rId${index + 1}`;

/**
 * The type belongs to the key, so one film shown as `video` and as `media` has two relationships
 * but one file. The word `to` keeps addresses apart from paths in the package.
 */
export function relationKey(relation: Relation): string {
  return `${relation.type} ${'address' in relation ? `to ${relation.address}` : targetPath(relation)}`;
}

function targetPath(relation: Exclude<Relation, { readonly address: string }>): string {
  return 'part' in relation ? relation.part : relation.file.path;
}

// The archive

/** Everything that the archive holds, in its order. */
export function packageEntries(parts: readonly PrintedPart[], roots: readonly Relation[]): readonly ZipEntry[] {
  const modifiedAt = new Date();
  const text = (name: string, content: string): ZipEntry => ({ name, modifiedAt, content: Buffer.from(content) });
  const files = filesOf(parts);
  // Refused before any relationship is printed, so a lost part yields an error and no entries.
  refuseLostParts(parts, roots);
  return [
    text('[Content_Types].xml', contentTypes(parts, files)),
    text('_rels/.rels', relationships('', roots)),
    ...parts.flatMap(({ path, xml, relations }) => [
      text(path, xml),
      ...(relations.length > 0 ? [text(relationshipsPath(path), relationships(path, relations))] : []),
    ]),
    ...files.map(({ path, content, contentType }) => {
      // Already compressed formats are marked for the archive writer. Wave sound isn't among them,
      // nor are image types outside the pattern, such as SVG.
      return { name: path, modifiedAt, content, isPacked: PACKED_TYPE.test(contentType) };
    }),
  ];
}

/** Formats that are compressed already. */
const PACKED_TYPE = /^(?:audio\/(?!wav|x-wav)|video\/|image\/(?:png|jpeg|gif|webp|avif)$)/;

/**
 * Files with the same path count as one: it keeps the place of the first and the content of the
 * last.
 */
function filesOf(parts: readonly PrintedPart[]): readonly PackedFile[] {
  const files = parts.flatMap(({ relations }) => relations.flatMap((each) => ('file' in each ? [each.file] : [])));
  return [...new Map(files.map((file) => [file.path, file])).values()];
}

/**
 * Addresses lie outside the package, and files come along through filesOf, so relations to parts
 * are the only ones that can miss their target.
 */
function refuseLostParts(parts: readonly PrintedPart[], roots: readonly Relation[]): void {
  const paths = new Set(parts.map(({ path }) => path));
  for (const relation of [...roots, ...parts.flatMap(({ relations }) => relations)]) {
    if ('part' in relation && !paths.has(relation.part)) {
      throw new Error(`The PowerPoint file lacks the part ${relation.part}`);
    }
  }
}

/**
 * The relationships of `ppt/slides/slide1.xml` lie in `ppt/slides/_rels/slide1.xml.rels`.
 */
function relationshipsPath(path: string): string {
  return `${posix.dirname(path)}/_rels/${posix.basename(path)}.rels`;
}

const PACKAGE_NAMESPACE = 'http://schemas.openxmlformats.org/package/2006';
const OFFICE_RELATIONS = 'http://schemas.openxmlformats.org/officeDocument/2006/relationships';

/** The types whose names don't begin like the others. */
const RELATION_TYPES: Partial<Record<RelationType, string>> = {
  'core-properties': `${PACKAGE_NAMESPACE}/relationships/metadata/core-properties`,
  media: 'http://schemas.microsoft.com/office/2007/relationships/media',
};

function relationships(path: string, relations: readonly Relation[]): string {
  const each = relations.map((relation, index) => {
    // Counted anew by position, which must agree with the ids that printedPart wrote into the XML.
    // Sorting or filtering the relations in between would make the XML point to the wrong targets.
    const Id = relationId(index);
    const Type = RELATION_TYPES[relation.type] ?? `${OFFICE_RELATIONS}/${relation.type}`;
    const isOutside = 'address' in relation;
    // Targets are relative to the folder of the part: from `ppt/slides/slide1.xml`,
    // `ppt/media/a.png` becomes `../media/a.png`. For the roots the path is empty, and the target
    // stays the full path in the package.
    const Target = isOutside ? relation.address : posix.relative(posix.dirname(path), targetPath(relation));
    return element('Relationship', { Id, Type, Target, TargetMode: isOutside ? 'External' : undefined });
  });
  return printPlain(element('Relationships', { xmlns: `${PACKAGE_NAMESPACE}/relationships` }, each));
}

/** One type for each extension, and one for each part or file that has another. */
function contentTypes(parts: readonly PrintedPart[], files: readonly PackedFile[]): string {
  // `xml` is taken from the start, so a slide or a theme, whose type isn't plain XML, gets an
  // override. `rels` has to be listed here because relationship files are neither in the parts nor
  // in the files.
  const byExtension = new Map([
    ['rels', 'application/vnd.openxmlformats-package.relationships+xml'],
    ['xml', 'application/xml'],
  ]);
  const others: Attributes[] = [];
  for (const { path, contentType } of [...parts, ...files]) {
    const extension = posix.extname(path).slice(1);
    // The first type met for an extension becomes its default. Parts come before files, and the
    // order within each decides the rest.
    if (!byExtension.has(extension)) byExtension.set(extension, contentType);
    if (byExtension.get(extension) !== contentType) others.push({ PartName: `/${path}`, ContentType: contentType });
  }
  const defaults = Array.from(byExtension, ([Extension, ContentType]) =>
    element('Default', { Extension, ContentType }),
  );
  const overrides = others.map((attributes) => element('Override', attributes));
  return printPlain(element('Types', { xmlns: `${PACKAGE_NAMESPACE}/content-types` }, defaults, overrides));
}

/**
 * Only the XML is used, so the path and the type can be empty. A relation in such a tree would be
 * dropped without a trace, hence the error.
 */
function printPlain(root: XmlElement): string {
  const { xml, relations } = printedPart({ path: '', contentType: '', root });
  if (relations.length > 0) throw new Error('The package itself leads nowhere');
  return xml;
}
