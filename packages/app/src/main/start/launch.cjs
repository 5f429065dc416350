// The first file that runs. Node.js sizes its pool for file work when it is first used, and an ES module's imports are
// loaded before its own lines run, so the size is set here: eight files side by side, and four for all else.
process.env.UV_THREADPOOL_SIZE = '12';
import('./entry.js').then(({ start }) => start());
