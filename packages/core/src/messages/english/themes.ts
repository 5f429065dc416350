/**
 * Themes, their files and their fonts.
 */
import type { AnyMessage } from '../any-message.ts';
import { englishList, type Sentences, type Texts, thisComputer } from './words.ts';

/**
 * Words the problems of themes, layouts, masters, theme packages and font files. Entries that wrap
 * another message pass its `reason` to `word`. Where `reason` is optional, the space before it is
 * inside the condition, so a message without one ends cleanly at its period; keep it there when
 * adding such an entry. Values named `at` are printed in straight quotes as the place in the file,
 * so they must arrive ready to read. File and folder names that a package may contain are typed
 * into several sentences, which must change together. One attempt gives "1 attempt", 3 give "3
 * attempts".
 */
export const themeMessages = {
  'theme.invalid-font-role': ({ role }: Texts<'role'>) => `"${role}" isn’t a font role.`,
  'theme.font-source-owned-by-app': ({ family }: Texts<'family'>) =>
    `Only the VelMora app can embed ${family} from ${thisComputer()}.`,
  'theme.font-files-required': ({ family }: Texts<'family'>) =>
    `${family} isn’t a font VelMora includes. Embed its font files in the theme to use it.`,
  'theme.invalid-color-role': ({ role }: Texts<'role'>) => `"${role}" isn’t a color role.`,
  'theme.master-scheme-missing': ({ scheme }: Texts<'scheme'>) => `This master has no scheme "${scheme}".`,
  'theme.invalid-text-mark': ({ mark }: Texts<'mark'>) => `"${mark}" isn’t a text mark.`,
  'theme.invalid-mark-property': ({ property }: Texts<'property'>) => `"${property}" isn’t a key of a mark.`,
  'theme.invalid-text-style-property': ({ property }: Texts<'property'>) => `"${property}" isn’t a text style key.`,
  'theme.unknown-master-setting': ({ type }: Texts<'type'>) => `"${type}" isn’t a master setting.`,
  'theme.unknown-layout-setting': ({ type }: Texts<'type'>) => `"${type}" isn’t a layout setting.`,
  'theme.layout-own-object-missing': ({ id }: Texts<'id'>) => `The layout has no object "${id}" of its own.`,
  'theme.scheme-missing': ({ scheme }: Texts<'scheme'>) => `The theme has no scheme "${scheme}".`,
  'theme.placeholder-type': () => 'Only a text box, an image, a video, a chart, or a table can be made a placeholder.',
  'theme.placeholder-sample-replace': () => 'To change a placeholder’s image or video, choose “Replace…”.',
  'theme.not-own-picture': ({ id }: Texts<'id'>) => `The theme has no image or video "${id}" of its own.`,
  'theme.picture-location': () => 'Artwork must be an image or video file in the theme’s folder.',
  'theme.layout-scheme-undefined': ({ layout, scheme }: Texts<'layout' | 'scheme'>) =>
    `Layout "${layout}" uses the scheme "${scheme}". The master has no such scheme.`,
  'theme.install-inside-destination': () => 'A theme can’t be added from inside the folder it goes into.',
  'theme.already-installed': ({ name }: Texts<'name'>) => `This presentation already has the theme “${name}”.`,
  'theme.package-mismatch': ({ file }: Texts<'file'>) =>
    `The theme’s files don’t match its package’s “manifest.json”. The first one that doesn’t match is “${file}”.`,
  'theme.example-entry': ({ entry }: Texts<'entry'>) =>
    `“${entry}” isn’t part of a theme’s example presentation. The “example” folder can have only the files “presentation.velc” and “slides.md”, and the “media” and “generated” folders.`,
  'theme.example-folder': () =>
    '“example” is a file, not a folder. The “example” folder can have only the files “presentation.velc” and “slides.md”, and the “media” and “generated” folders.',
  'theme.unlisted-folder': ({ folder }: Texts<'folder'>) =>
    `“${folder}” has no file that “manifest.json” lists. A theme package can have only “manifest.json”, the files it lists, and the “previews” and “example” folders.`,
  'theme.previews-folder': () =>
    '“previews” is a file, not a folder. The “previews” folder can have only “cover.jpg” and a “slides” folder with “1.jpg”, “2.jpg”, and so on.',
  'theme.invalid-preview': ({ entry }: Texts<'entry'>) =>
    `“${entry}” isn’t one of a theme’s preview images. The “previews” folder can have only “cover.jpg” and a “slides” folder with “1.jpg”, “2.jpg”, and so on.`,
  'theme.reserved-name': ({ entry, name }: Texts<'entry' | 'name'>) =>
    `A theme package can’t have “${entry}” because it’s another spelling of “${name}”. Rename it.`,
  'theme.path-too-long': ({ entry }: Texts<'entry'>) =>
    `The path of “${entry}” is too long. Use shorter names or fewer folders.`,
  'theme.move-interrupted': ({ source, transaction }: Texts<'source' | 'transaction'>) =>
    `An interrupted layout move left ${source} in ${transaction}. Move it back or delete it.`,
  'theme.layout-missing': ({ layout }: Texts<'layout'>) => `The theme has no layout "${layout}".`,
  'theme.layout-unread': ({ layout, reason }: { layout: string; reason?: AnyMessage }, word) =>
    `VelMora can’t read layout "${layout}".${reason ? ` ${word(reason)}` : ''}`,
  'theme.layout-scheme-stale': ({ layout, scheme }: Texts<'layout' | 'scheme'>) =>
    `Layout "${layout}" uses the scheme "${scheme}". The theme has no such scheme. Until it does, the slide shows the “light” scheme.`,
  'theme.scheme-stale': ({ scheme, shown }: Texts<'scheme' | 'shown'>) =>
    `The theme has no scheme "${scheme}". Until it does, the slide shows the “${shown}” scheme.`,
  'theme.layout-collision': ({ id }: Texts<'id'>) =>
    `Object "${id}" isn’t drawn because a master object has the same id. Under the layout’s "overrides", change the master’s object.`,
  'theme.layout-warning': ({ layout, reason }: { layout: string; reason: AnyMessage }, word) =>
    `Layout "${layout}": ${word(reason)}`,
  'theme-file.layout-key': ({ file, key }: Texts<'file' | 'key'>) => `${file}: "${key}" isn’t a layout key.`,
  'theme-file.format-version': ({ file, readable }: Texts<'file' | 'readable'>) =>
    `${file}: "velmora" must be a version in quotes, such as "${readable}".`,
  'theme-file.type': ({ file, type }: Texts<'file' | 'type'>) => `${file}: "type" must be "${type}".`,
  'theme-file.layout-camera': ({ file }: Texts<'file'>) =>
    `${file}: the master has the camera. A layout changes it under "overrides".`,
  'theme-file.layout-world': ({ file }: Texts<'file'>) =>
    `${file}: the master has the World. A layout changes it under "overrides".`,
  'theme-file.text-map': ({ file }: Texts<'file'>) => `${file}: "text" must map object ids to their words.`,
  'theme-file.text-object': ({ file, id }: Texts<'file' | 'id'>) =>
    `${file}: "text.${id}" names no text, table, chart, or shape of this file.`,
  'theme-file.text-value': ({ file, id }: Texts<'file' | 'id'>) => `${file}: "text.${id}" must be words.`,
  'theme-file.layout-order': ({ at }: Texts<'at'>) => `"${at}" must list layout keys with none listed twice.`,
  'theme-file.order-unknown': ({ name, at }: Texts<'name' | 'at'>) =>
    `"${name}" in "${at}" is ignored because the theme has nothing by that name.`,
  'theme-file.category-unknown': ({ at, category }: Texts<'at' | 'category'>) =>
    `"${at}" is "${category}". VelMora has no such category and lists the theme under “Other”.`,
  'theme-file.file-scheme-undefined': ({ at, scheme }: Texts<'at' | 'scheme'>) =>
    `"${at}" names a file for the scheme "${scheme}". The master has no such scheme.`,
  'theme-file.file-missing': ({ missing, files }: { missing: string; files: readonly string[] }) =>
    `“${missing}” is missing from the theme’s folder. It is named in ${englishList(files)}.`,
  'theme-file.id-kept': () => '"id" can’t change. Please restore it to its original value.',
  'themes.unstable': ({ path, attempts, reason }: { path: string; attempts: number; reason?: AnyMessage }, word) =>
    `The themes folder ${path} kept changing during ${attempts} ${attempts === 1 ? 'attempt' : 'attempts'} to read it.${reason ? ` ${word(reason)}` : ''}`,
  'themes.unread': ({ path, reason }: { path: string; reason?: AnyMessage }, word) =>
    `Couldn’t read the themes folder ${path}.${reason ? ` ${word(reason)}` : ''}`,
  'themes.unreadable': () => 'Couldn’t read the theme.',
  'themes.arriving': () =>
    'Files for this presentation are still on their way. The slides appear once the files are here.',
  'discovery.moves-uninspected': ({ path, reason }: { path: string; reason?: AnyMessage }, word) =>
    `Couldn’t check ${path} for interrupted layout moves.${reason ? ` ${word(reason)}` : ''}`,
  'discovery.master-missing': ({ folder }: Texts<'folder'>) =>
    `${folder}/ has no master.json whose "type" is "master".`,
  'discovery.master-invalid': ({ path, reason }: { path: string; reason?: AnyMessage }, word) =>
    `The theme’s master ${path} can’t be read.${reason ? ` ${word(reason)}` : ''}`,
  'discovery.format-marker': ({ readable }: Texts<'readable'>) =>
    `"velmora" must be a version in quotes, such as "${readable}".`,
  'discovery.master-file': ({ path }: Texts<'path'>) => `${path}: "type" must be "master".`,
  'discovery.layout-file': ({ path }: Texts<'path'>) =>
    `${path}: "type" must be "layout". Only master.json can be "master".`,
  'master.font-unused': ({ at }: Texts<'at'>) => `"${at}" names a font family. No font role uses it.`,
  'master.same-font-family': ({ at, first, second }: Texts<'at' | 'first' | 'second'>) =>
    `"${at}": “${first}” and “${second}” count as one font family. List all its files under one of the two names.`,
  'master.font-family': ({ at }: Texts<'at'>) => `"${at}" must be one valid font family name.`,
  'master.font-file': ({ at }: Texts<'at'>) => `"${at}" must name an embedded .eot font file.`,
  'master.hex': ({ at }: Texts<'at'>) => `"${at}" must be a hex color.`,
  'master.scheme-required': ({ scheme }: Texts<'scheme'>) =>
    `"schemes.${scheme}" is missing. The master’s "schemes" needs the keys "light" and "dark".`,
  'master.scheme-name': ({ scheme }: Texts<'scheme'>) => `"schemes.${scheme}" has an invalid scheme name.`,
  'master.role-name': ({ at }: Texts<'at'>) => `"${at}" isn’t a valid role name.`,
  'master.none-role': ({ at }: Texts<'at'>) => `"${at}.none": "none" can’t be a color role. It means no paint.`,
  'master.brand-color-undefined': ({ at, name }: Texts<'at' | 'name'>) =>
    `"${at}": the master has no brand color "${name}".`,
  'master.style-name': ({ name }: Texts<'name'>) => `"text-styles.${name}" has an invalid style name.`,
  'master.color': ({ at }: Texts<'at'>) => `"${at}" must be a color role or hex color.`,
  'master.entry-name': ({ at }: Texts<'at'>) => `"${at}" has an invalid name.`,
  'master.one-line': ({ at }: Texts<'at'>) => `"${at}" must be nonempty text on one line.`,
  'font.cut-short': () => 'The font file is incomplete.',
  'font.not-opentype': () => 'This isn’t an OpenType font.',
  'font.table-cut-short': ({ table }: Texts<'table'>) => `The font’s ${table} table is incomplete.`,
  'font.collection-cut-short': () => 'The font collection is incomplete.',
  'font.no-such-face': () => 'The collection has no such face.',
  'font.tables-missing': () => 'The font is missing the tables needed to embed it.',
  'font.embedded-cut-short': () => 'The embedded font is incomplete.',
  'font.not-embedded': () => 'This isn’t an embedded font.',
  'font.compressed': () => 'VelMora can’t read compressed embedded fonts.',
  'font.one-face': () => 'A font file must have only one face.',
  'font.not-served': () => 'This isn’t a font file VelMora includes.',
  'font.system-only': ({ family }: Texts<'family'>) => `${family} is licensed for its maker’s system only.`,
  'font.view-and-print': ({ family }: Texts<'family'>) => `${family} may only be embedded for viewing and printing.`,
  'font.bitmaps-only': ({ family }: Texts<'family'>) => `${family} may only be embedded as bitmaps.`,
  'font.restricted': ({ family }: Texts<'family'>) => `${family} may not be embedded.`,
  'font.embedding-unknown': ({ family }: Texts<'family'>) => `${family} doesn’t say whether it may be embedded.`,
} satisfies Sentences;
