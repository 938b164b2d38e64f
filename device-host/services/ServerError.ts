/** Becomes the `code` and the `message` of a server's answer. */
export class ServerError extends Error {
  override readonly name = 'ServerError'
  readonly code: number

  constructor({ code, message }: { code: number; message: string }) {
    super(message)
    this.code = code
  }
}
