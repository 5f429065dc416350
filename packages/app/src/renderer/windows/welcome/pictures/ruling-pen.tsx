/*
 * Draws short marks outside the corners of the frame, then the unfinished frame, the pen's shadow
 * and the pen on top.
 */
import { DrawnLine, WelcomePicture } from './welcome-picture.tsx';

/** The frame of a slide, whose last line is being drawn. */
export function RulingPenPicture() {
  // The frame's line starts at 286, 514, runs left, up, across and down, and ends at 448, 514, so
  // the right part of the bottom edge stays open. The pen has its tip at 0, 0 and is moved to that
  // same starting point, then leaned right by 38 degrees; line, shadow and pen have to share these
  // coordinates.
  return (
    <WelcomePicture>
      <path
        d="M72 230V214M56 246H40M448 230V214M464 246H480M72 530V546M56 514H40M448 530V546M464 514H480"
        stroke="var(--welcome-steel-light)"
        strokeWidth="1.5"
      />
      <DrawnLine d="M286 514H72V246H448V514" width={4} />
      <g transform="translate(16 22)" fill="var(--welcome-cast)" opacity="var(--welcome-cast-tool)">
        <path transform="translate(286 514) rotate(38)" d="M0 0 9-40V-92H7V-262a7 7 0 0 0-14 0V-92H-9V-40Z" />
      </g>
      <g transform="translate(286 514) rotate(38)">
        <path d="M-7-92V-262a7 7 0 0 1 14 0V-92Z" fill="var(--welcome-steel)" />
        <path d="M-7-92V-262a7 7 0 0 1 7-7V-92Z" fill="var(--welcome-steel-light)" />
        <path d="M-8-104H8V-88H-8Z" fill="var(--welcome-brass)" />
        <path d="M0 0-9-40V-88H-2V-40Z" fill="var(--welcome-steel-light)" />
        <path d="M0 0 9-40V-88H2V-40Z" fill="var(--welcome-steel-dark)" />
        <path d="M0 0-3-14H3Z" fill="var(--welcome-line)" />
        <path d="M-15-60H15V-54H-15Z" fill="var(--welcome-steel)" />
        <circle cx="17" cy="-57" r="7" fill="var(--welcome-brass)" />
        <path d="M-7-236H7M-7-228H7M-7-220H7M-7-212H7" stroke="var(--welcome-steel-dark)" strokeWidth="2" />
      </g>
    </WelcomePicture>
  );
}
