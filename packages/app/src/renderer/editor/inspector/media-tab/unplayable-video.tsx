/** Says that a video would play without its picture, before its author finds out in front of people. */
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import { MessageText } from '../../../kit/controls/message-text.tsx';
import { WarningMark } from '../../../kit/controls/segmented-control.tsx';
import { useRuntime } from '../../state/editor-page.ts';
import { unplayableVideos } from '../../state/unplayable-videos.ts';

export function UnplayableVideo({ id }: { readonly id: string }) {
  const video = useRuntime((state) => unplayableVideos(state).find((each) => each.id === id));
  if (!video) return null;
  return (
    <div className="scene-file-issues">
      <p>
        <WarningMark />
        <MessageText message={text.notices.videoUnplayable(text.messageName(objectDisplayName(video)))} />
      </p>
    </div>
  );
}
