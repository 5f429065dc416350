/** One slide in the list of slides. The list handles what is done with it, and finds it by its `data-vq-slide`. */
import { text } from '@velmora/core/interface/text/current-text';
import { memo, useLayoutEffect, useRef, useState } from 'react';
import type { RoomPerson } from '../../../../shared/contracts/presence.ts';
import { encodeInfoRows } from '../../../kit/help/info-rows.ts';
import { useAgent } from '../../state/agent-chat.ts';
import { useRuntime } from '../../state/editor-page.ts';
import { slideOf, titleOf } from '../../state/shown-objects.ts';
import { PresenceMarkers } from './presence-markers.tsx';
import type { SlideListForm } from './list-rows.ts';
import type { FollowShown } from './shown-thumbnails.ts';
import type { DropSide } from './slide-drag.ts';
import { ThumbnailPicture } from './thumbnail-picture.tsx';

export interface SlideThumbnailProps {
  readonly slideId: string;
  readonly skipped: boolean;
  readonly number: number;
  readonly form: SlideListForm;
  readonly active: boolean;
  readonly selected: boolean;
  /** Its layout can't be read, so there is nothing to show. */
  readonly unavailable: boolean;
  readonly draggable: boolean;
  /** Where the slides that are dragged would land. */
  readonly drop: DropSide | null;
  /** Files are held over it. */
  readonly mediaDrop: boolean;
  /** It uses what is selected in the media library. */
  readonly usesMedia: boolean;
  /** It has 3D objects that aren't filmed for shows yet. */
  readonly unrendered: boolean;
  /** Who else is there. */
  readonly people: readonly RoomPerson[];
  readonly followShown: FollowShown;
}

export const SlideThumbnail = memo(function SlideThumbnail(props: SlideThumbnailProps) {
  const {
    slideId,
    skipped,
    number,
    form,
    active,
    selected,
    unavailable,
    draggable,
    drop,
    mediaDrop,
    usesMedia,
    unrendered,
    people,
    followShown,
  } = props;
  const item = useRef<HTMLDivElement>(null);
  const [isNear, setNear] = useState(false);
  useLayoutEffect(() => followShown(item.current!, setNear), [followShown]);

  const isChangedByAgent = useAgent(({ chat }) => chat?.working.some((each) => each.slideId === slideId));
  const { thumbnail, skippedNumber, slide: help, unrendered3d } = text.slideList;
  const look = `${active ? ' is-active' : ''}${selected ? ' is-selected' : ''}${skipped ? ' is-skipped' : ''}${usesMedia ? ' uses-media' : ''}`;
  // Reading the title of every slide at once would hold up opening; whoever comes near finds it there.
  const names = people.map((person) => person.name).filter(Boolean);
  const title = useRuntime((state) => {
    const slide = isNear && !unavailable && slideOf(state, slideId);
    return slide ? titleOf(slide) : undefined;
  });
  return (
    <div
      ref={item}
      className={`scene-thumbnail-item${drop ? ` is-drop-${drop}` : ''}${mediaDrop ? ' is-media-drop' : ''}`}
    >
      <div // no button takes words of an input method
        role="button"
        className={`scene-thumbnail${look}`}
        data-vq-slide={slideId}
        data-number={skipped ? skippedNumber(number) : number}
        data-takes-focus=""
        aria-label={thumbnail(skipped ? 'skipped' : '', number, title, names, usesMedia, unavailable, unrendered)}
        aria-pressed={selected}
        aria-current={active || undefined}
        tabIndex={active ? 0 : -1}
        draggable={draggable}
        data-info-title={help.title}
        data-info={unrendered ? unrendered3d.info : form === 'table' ? help.lightTableInfo : help.info}
        data-info-keys={encodeInfoRows(form === 'table' ? help.lightTableRows : help.rows)}
      >
        <span className="scene-thumbnail-preview">
          {unavailable ? text.slideList.unavailable : isNear && <ThumbnailPicture slideId={slideId} />}
          {isChangedByAgent && <span className="scene-thumbnail-glow" />}
        </span>
        {unrendered && <span className="scene-thumbnail-unrendered" />}
        <PresenceMarkers people={people} />
      </div>
    </div>
  );
});
