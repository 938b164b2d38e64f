/** Becomes the envelope's `code` and `message`. */
export class WalletServerError extends Error {
  override readonly name = 'WalletServerError'
  readonly code: number

  constructor({ code, message }: { code: number; message: string }) {
    super(message)
    this.code = code
  }
}
