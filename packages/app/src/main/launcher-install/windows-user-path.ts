/** The author's Path on Windows. Only the registry has it as it is written; the environment holds every variable's value. */
import { execFile } from 'node:child_process';
import { promisify } from 'node:util';
import type { UserPath } from './launcher-path.ts';

const PATIENCE = 10_000;

export const windowsUserPath: UserPath = {
  async read() {
    const { path } = (await runPowerShellJson(READ)) as { readonly path: string };
    return path;
  },
  async write(path) {
    await runPowerShellJson(writingScript(path));
  },
};

const READ = `
$key = [Microsoft.Win32.Registry]::CurrentUser.OpenSubKey('Environment')
$path = if ($key) { $key.GetValue('Path', '', 'DoNotExpandEnvironmentNames') } else { '' }
@{ path = [string]$path } | ConvertTo-Json -Compress`;

/** Setting a variable that isn't there changes nothing, and tells all programs that the environment changed. */
const ANNOUNCE = `[Environment]::SetEnvironmentVariable('VELMORA_PATH_CHANGED', $null, 'User')`;

/** The value travels encoded, since a folder may have any letters. Programs that hang would hold up the announcement. */
function writingScript(path: string): string {
  return `
$path = [Text.Encoding]::UTF8.GetString([Convert]::FromBase64String('${Buffer.from(path).toString('base64')}'))
$key = [Microsoft.Win32.Registry]::CurrentUser.CreateSubKey('Environment')
$isPlain = ($key.GetValueNames() -contains 'Path') -and ($key.GetValueKind('Path') -eq 'String')
$key.SetValue('Path', $path, $(if ($isPlain) { 'String' } else { 'ExpandString' }))
$key.Close()
$announce = '-NoProfile', '-NonInteractive', '-EncodedCommand', '${Buffer.from(ANNOUNCE, 'utf16le').toString('base64')}'
Start-Process powershell.exe -WindowStyle Hidden -ArgumentList $announce
'{"written":true}'`;
}

async function runPowerShellJson(script: string): Promise<unknown> {
  const inUtf8 = `[Console]::OutputEncoding = New-Object Text.UTF8Encoding $false; $ErrorActionPreference = 'Stop'`;
  const words = ['-NoProfile', '-NonInteractive', '-ExecutionPolicy', 'Bypass', '-Command', `${inUtf8}\n${script}`];
  const { stdout } = await promisify(execFile)('powershell.exe', words, { windowsHide: true, timeout: PATIENCE });
  return JSON.parse(stdout);
}
