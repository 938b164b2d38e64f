/*
 * Turns sharing a file and downloading it into the same step: its bytes are read through `files`
 * and put into `saved`. Sharing text fails with `NotAvailable`.
 */
import type { Files } from '../ports/files'
import { NotAvailable } from '../ports/NotAvailable'
import type { Sharing } from '../ports/sharing'

/** Keeps what the user would have got, by file name. */
export function createMemorySharing({
  files,
}: {
  files: Files
}): Sharing & { saved: Map<string, Uint8Array> } {
  const saved = new Map<string, Uint8Array>()
  const save = async (path: string) => {
    // 'a/b.txt' is kept as 'b.txt'; a path without a slash stays whole, as -1 + 1 is 0.
    saved.set(path.slice(path.lastIndexOf('/') + 1), await files.readBytes(path))
  }
  return {
    saved,
    canShareText: false,
    shareText: async () => {
      throw new NotAvailable({ facility: 'share sheet' })
    },
    shareFile: async ({ path }) => {
      await save(path)
      return 'saved'
    },
    download: ({ path }) => save(path),
  }
}
