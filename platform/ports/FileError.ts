/**
 * Each reason doubles as message text: `missing` with the path `a.txt` reads `missing: a.txt`.
 */
type FileErrorReason = 'missing' | 'not a file' | 'not a folder' | 'invalid path'

export class FileError extends Error {
  override readonly name = 'FileError'
  readonly reason: FileErrorReason
  readonly path: string

  constructor({ reason, path }: { reason: FileErrorReason; path: string }) {
    super(`${reason}: ${path}`)
    this.reason = reason
    this.path = path
  }
}
