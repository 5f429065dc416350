/** What every window may ask of the application itself. */
import { invoke } from './contract.ts';

export interface ApplicationFacts {
  readonly name: string;
  readonly version: string;
  /** The program that runs the host, with its version. */
  readonly host: string;
}

export const applicationContract = {
  applicationFacts: invoke<() => ApplicationFacts>('application-facts'),
};
