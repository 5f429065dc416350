/** The application as a process: its one instance, its folders and languages, and its end. */
import { spawn } from 'node:child_process';
import type { Application, ApplicationEvents, LaunchRecord, SystemFolder } from '../desktop-shell.ts';
import { Emitter } from '../emitter.ts';
import { InstanceLock } from './instance-lock.ts';
import { preferredLanguages, systemFolderOf } from './system-folders.ts';

export interface ApplicationFacts {
  readonly version: string;
  readonly installed: boolean;
  readonly resourcesFolder: string;
  readonly stateFolder: string;
}

export class ProcessApplication extends Emitter<ApplicationEvents> implements Application {
  readonly version: string;
  readonly installed: boolean;
  readonly resourcesFolder: string;
  readonly #lock: InstanceLock;
  #end: Promise<never> | undefined;
  readonly #endings: (() => Promise<void>)[] = [];
  readonly #lastWork: (() => Promise<void>)[] = [];
  /** What the process ends with, once only its last work holds it. */
  #status: number | undefined;

  constructor({ version, installed, resourcesFolder, stateFolder }: ApplicationFacts) {
    super();
    this.version = version;
    this.installed = installed;
    this.resourcesFolder = resourcesFolder;
    this.#lock = new InstanceLock(stateFolder);
    for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) {
      process.on(signal, () => (this.#status === undefined ? this.emit('quitAsked') : process.exit(this.#status)));
    }
  }

  get isEnding(): boolean {
    return this.#end !== undefined;
  }

  takeInstanceLock(launch: LaunchRecord): Promise<boolean> {
    return this.#lock.take(launch, (record) => this.emit('secondLaunch', record as LaunchRecord));
  }

  folder(kind: SystemFolder): string {
    return systemFolderOf(kind);
  }

  preferredLanguages(): readonly string[] {
    return preferredLanguages(process.env);
  }

  /** Starts the application once more, as it was started, with other words behind its own. */
  relaunch(words: readonly string[]): void {
    const own = [...process.execArgv, process.argv[1] ?? ''];
    this.#endings.push(async () => {
      this.#lock.release();
      spawn(process.execPath, [...own, ...words], { detached: true, stdio: 'ignore' }).unref();
    });
  }

  /** Work that must be done before the process ends. */
  beforeExit(work: () => Promise<void>): void {
    this.#endings.unshift(work);
  }

  afterwards(work: () => Promise<void>): void {
    this.#lastWork.push(work);
  }

  /** The first one who asks decides; whoever asks while the application ends waits with it. */
  exit(status: number): Promise<never> {
    this.#end ??= this.#exit(status);
    return this.#end;
  }

  async #exit(status: number): Promise<never> {
    for (const work of this.#endings) await work().catch(() => undefined);
    this.#lock.release();
    this.#status = status;
    await Promise.allSettled(this.#lastWork.map((work) => work()));
    return process.exit(status);
  }
}
