/** Going up and down through the blocks keeps the caret at one distance from the edge, also past shorter lines. */
export class CaretGoal {
  #crossed: number | null = null;

  /** Where the caret last came into a block from another one. */
  get crossed(): number | null {
    return this.#crossed;
  }

  keep(x: number): number {
    return this.#crossed ?? x;
  }

  cross(x: number): void {
    this.#crossed = x;
  }

  clear(): void {
    this.#crossed = null;
  }
}
