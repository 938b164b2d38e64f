export type FileEntry =
  | { isFolder: true; modifiedAt: number }
  | { isFolder: false; modifiedAt: number; size: number; contentId: string; pieces: number }

export type FileRecords = {
  get: (path: string) => Promise<FileEntry | undefined>
  put: (args: { path: string; entry: FileEntry }) => Promise<unknown>
  remove: (path: string) => Promise<unknown>
  pathsBelow: (folder: string) => Promise<string[]>
  readPieces: (contentId: string) => Promise<Uint8Array[]>
  addPiece: (args: { contentId: string; index: number; bytes: Uint8Array }) => Promise<unknown>
  removePieces: (contentId: string) => Promise<unknown>
}

/**
 * Runs one piece of work alone on the records. The work may await nothing but the records: an IndexedDB
 * transaction ends at any other wait.
 */
export type FileTable = <T>(work: (records: FileRecords) => Promise<T>) => Promise<T>
