/*
 * Pins down the command that starts the application on each system, without running it, then runs
 * small shell scripts to see how a failed start is reported.
 */
import { expect, test } from 'vitest';
import { appStartCommand, runStartCommand } from './app-start.ts';

test('each system starts the application so that it outlives the tool', async () => {
  const start = (platform: NodeJS.Platform, executable: string, environment = {}) =>
    appStartCommand(platform, executable, environment, '/state');
  expect(start('linux', '/velmora/native/velc/launcher')).toMatchObject({
    program: '/velmora/native/velc/launcher',
    arguments: ['--velc-start', '--user-data-dir=/state'],
  });
  // `open` gets the bundle, not the executable inside it; what follows `--args` goes to the
  // application.
  expect(start('darwin', '/Applications/VelMora.app/Contents/MacOS/VelMora')).toMatchObject({
    program: '/usr/bin/open',
    arguments: ['-n', '-g', '-a', '/Applications/VelMora.app', '--args', '--velc-start', '--user-data-dir=/state'],
  });
  const windows = start('win32', 'C:\\VelMora\\VelMora.exe', { SystemRoot: 'D:\\Windows', psModulePath: 'x', A: 'b' });
  expect(windows).toMatchObject({
    program: 'D:\\Windows\\System32\\WindowsPowerShell\\v1.0\\powershell.exe',
    folder: 'C:\\VelMora',
    environment: { A: 'b', VELMORA_APP_PATH: 'C:\\VelMora\\VelMora.exe', VELMORA_STATE_DIR: '/state' },
  });
  // `toMatchObject` lets extra keys pass, so the missing variable needs a check of its own.
  expect(windows.environment).not.toHaveProperty('psModulePath');
});

test('a start that fails says why', async () => {
  const start = (script: string) =>
    runStartCommand({ program: '/bin/sh', arguments: ['-c', script], folder: '/', environment: {} });
  await start('true');
  // The pattern is anchored at both ends, so the newline that `echo` adds must be gone.
  await expect(start('echo No display >&2; exit 3')).rejects.toThrow(/^No display$/);
  // With nothing on stderr, the message falls back to program name and exit code.
  await expect(start('exit 3')).rejects.toThrow('sh ended with 3');
});
