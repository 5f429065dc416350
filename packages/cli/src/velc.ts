#!/usr/bin/env node
/** The tool as a program of its own, without the application around it. */
import { homedir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { runShippedCommand } from './shipped.ts';

const names = { home: '', desktop: 'Desktop', documents: 'Documents', downloads: 'Downloads' };

process.exitCode = await runShippedCommand(process.argv.slice(2), {
  bundledRoot: fileURLToPath(new URL('../../../.shipped/bundled', import.meta.url)),
  systemFolderOf: (kind) => join(homedir(), names[kind]),
  exit: () => process.exit(0),
});
