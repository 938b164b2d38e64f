/** Ends a request with this status and a line of text. */
export class HttpError extends Error {
  override readonly name = 'HttpError'
  readonly status: number

  constructor({ status, message }: { status: number; message: string }) {
    super(message)
    this.status = status
  }
}
