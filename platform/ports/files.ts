export type FileInfo = { path: string; name: string; isFolder: boolean; size: number; modifiedAt: number }

export type FileContent = string | Uint8Array<ArrayBuffer>

/** The app's own files. Paths are absolute, with or without "file://" in front; texts are UTF-8. */
export type Files = {
  /** For what can be made again. */
  cacheFolder: string
  /** For what has to stay. */
  documentFolder: string
  /** Nothing when there is no such file or folder. */
  info: (path: string) => Promise<FileInfo | undefined>
  /** What lies directly in a folder, by name; empty for a missing folder. */
  list: (folder: string) => Promise<FileInfo[]>
  makeFolder: (path: string) => Promise<void>
  readText: (path: string) => Promise<string>
  readBytes: (path: string) => Promise<Uint8Array<ArrayBuffer>>
  /** Replaces an older file; missing folders are made. */
  write: (args: { path: string; content: FileContent }) => Promise<void>
  append: (args: { path: string; content: FileContent }) => Promise<void>
  /** Replaces what stands at the new path. */
  move: (args: { from: string; to: string }) => Promise<void>
  /** A folder goes with all that is in it; a missing path is no error. */
  remove: (path: string) => Promise<void>
}
