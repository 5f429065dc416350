/*
 * Checks how printed parts become the entries of a package, from the relations in their trees to
 * the relationship files and the list of content types. Small trees are printed first, which
 * collects their relations, and packageEntries then turns them into the archive's entries, which
 * the tests look up by name and read as text. Nothing is zipped or written to disk. The digests
 * are made up, so a test decides by them alone whether two files are the same.
 */
import { expect, test } from 'vitest';
import { element, type Relation } from './elements.ts';
import { mediaFile } from './packed-files.ts';
import { packageEntries, printedPart } from './parts.ts';

/**
 * The digest isn't taken from the byte: 'ab' 32 times is 64 characters, of which mediaFile keeps
 * 32 for the path.
 */
const picture = (extension: string, contentType: string, digest = 'ab'.repeat(32)) =>
  mediaFile({ extension, contentType, digest, content: new Uint8Array([1]) });

/** A part that leads to each of these. */
function partOf(path: string, ...relations: readonly Relation[]) {
  // The relations stand in attributes, not in the part's own list, so they are found only while
  // the tree is printed.
  const blips = relations.map((relation) => element('a:blip', { 'r:embed': relation }));
  return printedPart({ path, contentType: 'text/part', root: element('p:spTree', {}, blips) });
}

const textOf = (parts: Parameters<typeof packageEntries>[0], name: string) => {
  const entry = packageEntries(parts, []).find((each) => each.name === name);
  return Buffer.from(entry!.content as Uint8Array).toString();
};

test('a file that many parts show is there once, and each part leads to it', () => {
  // A function, so that each use is a new object: files have to be matched by their path, not by
  // identity. The extension in capitals checks that the path gets it in small letters.
  const image = () => ({ type: 'image', file: picture('PNG', 'image/png') }) as const;
  const parts = [partOf('ppt/slides/slide1.xml', image(), image()), partOf('ppt/slides/slide2.xml', image())];
  const media = packageEntries(parts, []).filter(({ name }) => name.startsWith('ppt/media'));
  expect(media).toMatchObject([{ name: expect.stringMatching(/^ppt\/media\/(ab){16}\.png$/), isPacked: true }]);
  const relationships = textOf(parts, 'ppt/slides/_rels/slide1.xml.rels');
  expect(relationships.match(/<Relationship .*?>/g)).toEqual([
    expect.stringMatching(/Id="rId1" Type=".*\/image" Target="\.\.\/media\/(ab){16}\.png"/),
  ]);
});

test('files of one extension can have two types', () => {
  // The second digest gives the sound a path of its own. The film is met first, so its type
  // becomes the default for mp4 and the sound needs an override.
  const [film, sound] = [picture('mp4', 'video/mp4'), picture('mp4', 'audio/mp4', 'cd'.repeat(32))];
  const part = partOf('ppt/slides/slide1.xml', { type: 'video', file: film }, { type: 'audio', file: sound });
  const types = textOf([part], '[Content_Types].xml');
  expect(types).toContain('<Default Extension="mp4" ContentType="video/mp4"/>');
  expect(types).toContain(`<Override PartName="/${sound.path}" ContentType="audio/mp4"/>`);
});

test('what leads out of the file stays as it is, and what leads to nothing is refused', () => {
  // An address that looks like a path within the package must not be worked out against the
  // slide's folder.
  const outside = partOf('ppt/slides/slide1.xml', { type: 'hyperlink', address: '../media/a.png' });
  expect(textOf([outside], 'ppt/slides/_rels/slide1.xml.rels')).toContain(
    'Target="../media/a.png" TargetMode="External"',
  );
  // Printing the part doesn't throw yet; only packageEntries knows which parts there are.
  const lost = partOf('ppt/slides/slide1.xml', { type: 'slide', part: 'ppt/slides/slide9.xml' });
  expect(() => packageEntries([lost], [])).toThrow('lacks the part ppt/slides/slide9.xml');
});
