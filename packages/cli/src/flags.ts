/** The flags of all commands, in the order in which help lists them. */
export const FLAGS = {
  json: { flag: '--json', help: 'Print the outcome, also a failure, as one line of JSON.' },
  check: { flag: '--check', help: 'Only tell which files would change.' },
  output: { flag: '--output', value: 'FILE', help: 'Write the picture of the answer to a new file.' },
  endpoint: { flag: '--endpoint', value: 'ADDRESS', help: 'Ask the VelMora that listens there.' },
} as const satisfies Record<string, Flag>;

export interface Flag {
  readonly flag: string;
  /** What follows it; absent for a mere switch. */
  readonly value?: string;
  readonly help: string;
}

export type FlagKey = keyof typeof FLAGS;

/** What was given. A switch is true, any other flag has the word that follows it. */
export type Flags = {
  readonly [Key in FlagKey]?: (typeof FLAGS)[Key] extends { readonly value: string } ? string : true;
};

export const FLAG_KEYS = Object.keys(FLAGS) as readonly FlagKey[];
