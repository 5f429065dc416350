/** A file that the presentation can't use before it has another name. It can be shown on disk, and nothing else. */
import { mediaFileType } from '@velmora/core/base/names/member-paths';
import { text } from '@velmora/core/interface/text/current-text';
import { encodeInfoRows } from '../../../kit/help/info-rows.ts';
import { MediaThumbnail } from './media-thumbnail.tsx';
import { openMisnamedMenu } from './media-menus.ts';

/**
 * A single backslash, escaped in the source.
 */
const LETTER = '\\';

export function MisnamedFile({ path }: { readonly path: string }) {
  const words = text.mediaDock.unsupportedName;
  // The last part is the file and the rest are its folders. For "media/a\b/pic.png" the name is
  // "pic.png" and the folder found is "a\b"; for "media/a\b.png" no folder is found, so the texts
  // speak of the file name itself.
  const folders = path.split('/');
  const name = folders.pop()!;
  const folder = folders.find((each) => each.includes(LETTER));
  // The path must have a type that mediaFileType knows, as its result is used unchecked. Without a
  // picture, and marked as missing, the thumbnail shows the warning sign.
  return (
    <div
      className="scene-media-row is-file is-missing"
      role="treeitem"
      aria-level={1}
      aria-label={folder === undefined ? words.label(name) : words.insideLabel(name)}
      data-info-title={folder === undefined ? words.title : words.insideTitle}
      data-info={folder === undefined ? words.file([LETTER]) : words.inside(folder, [LETTER])}
      data-info-keys={encodeInfoRows(words.rows)}
      onContextMenu={(event) => {
        // Keeps the browser's own menu away, and the event from handlers further up, which would
        // otherwise act on it too.
        event.preventDefault();
        event.stopPropagation();
        const { clientX: x, clientY: y } = event;
        // Button 2 is the right mouse button; a context menu event with another button is taken to
        // come from the keyboard.
        void openMisnamedMenu({ x, y, fromKeys: event.button !== 2 }, path);
      }}
    >
      <MediaThumbnail type={mediaFileType(path)!.type} missing />
      <span className="scene-media-label">{name}</span>
    </div>
  );
}
