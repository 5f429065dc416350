/** The programs of this computer, for the other packages. The search itself is plain Node.js, since set-up needs it too. */
export { onPath } from './find-programs.mjs';
