/**
 * Diagrams have dates without a zone, and their library reads them in that of the computer: weeks would be longer
 * where clocks change, and the same diagram another one on another computer. Here every day has 24 hours.
 */

const LocalDate = globalThis.Date;

const FIELDS = ['FullYear', 'Month', 'Date', 'Hours', 'Minutes', 'Seconds', 'Milliseconds'] as const;

class UtcDate extends LocalDate {
  constructor(...given: readonly unknown[]) {
    const [first] = given;
    if (given.length === 0) super();
    else if (given.length > 1) super(LocalDate.UTC(...(given as [number, number])));
    else if (typeof first === 'string') super(UtcDate.parse(first));
    else super(first as number);
  }

  static override parse(text: string): number {
    const inUtc = LocalDate.parse(`${text}Z`);
    if (!Number.isNaN(inUtc)) return inUtc;
    const local = LocalDate.parse(text);
    const isAbsolute = /^\s*\d{4}-\d\d-\d\d\s*$|(?:Z|[+-]\d\d:?\d\d|UTC|GMT)\s*$/i.test(text);
    if (isAbsolute || Number.isNaN(local)) return local;
    return local - new LocalDate(local).getTimezoneOffset() * 60_000;
  }

  override getDay(): number {
    return this.getUTCDay();
  }

  override getTimezoneOffset(): number {
    return 0;
  }
}

for (const field of FIELDS) {
  const { prototype } = UtcDate as unknown as { readonly prototype: Record<string, unknown> };
  prototype[`get${field}`] = LocalDate.prototype[`getUTC${field}`];
  prototype[`set${field}`] = LocalDate.prototype[`setUTC${field}`];
}

/** Only for work that ends at once: nobody else may see these dates. */
export function withUtcDates<Result>(work: () => Result): Result {
  globalThis.Date = UtcDate as DateConstructor;
  try {
    return work();
  } finally {
    globalThis.Date = LocalDate;
  }
}
