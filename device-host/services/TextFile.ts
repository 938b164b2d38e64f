/** An answer that goes out as a file, not in the usual envelope. */
export class TextFile {
  constructor(
    readonly data: string,
    readonly filename: string,
  ) {}
}
