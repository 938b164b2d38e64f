/** Becomes the drive's own kind of refusal. */
export class DriveError extends Error {
  override readonly name = 'DriveError'
  readonly status: number
  /**
   * A word for programs, such as notFound, while the message is for people.
   */
  readonly reason: string

  constructor({ status, reason, message }: { status: number; reason: string; message: string }) {
    super(message)
    this.status = status
    this.reason = reason
  }
}

/**
 * Returns never, so it can stand after ?? or in a return where a value is expected.
 */
export const refuseParameter = (name: string): never => {
  throw new DriveError({ status: 400, reason: 'invalidParameter', message: `Invalid value for ${name}` })
}
