/** The progress is in percent. */
export type PackageDownloadEvent = { type: 'start' } | { type: 'progress'; progress: number }

/** The system's way to newer versions of the app. */
export type PackageInstaller = {
  isSupported: () => Promise<boolean>
  /** Settles once the whole package lies at `path`. The system shows `title` meanwhile. */
  download: (args: { url: string; path: string; title: string }) => Promise<void>
  /** Follows downloads, those of new scripts included. Gives what ends it. */
  subscribe: (listener: (event: PackageDownloadEvent) => void) => () => void
  /** Fetches the file that says which package our key signed, and keeps it beside the package. */
  downloadSignature: (args: { url: string; path: string }) => Promise<void>
  /** Rejects unless our key made the signature of the package at `path`. */
  verifySignature: (path: string) => Promise<void>
  /** Rejects unless the package at `path` is, to the last byte, the one that was signed. */
  verifyPackage: (path: string) => Promise<void>
  install: (path: string) => Promise<void>
}
