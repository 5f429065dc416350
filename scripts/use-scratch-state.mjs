// Gives a process a state folder of its own, which is gone when it ends. Import it before anything reads or saves a
// presentation: no measurement and no script of a developer's then touches the author's own state.

import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

const folder = mkdtempSync(join(tmpdir(), 'velmora-state-'));
process.env.VELMORA_STATE_DIR = folder;
process.on('exit', () => rmSync(folder, { recursive: true, force: true }));
