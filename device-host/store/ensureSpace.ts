import { statfs } from 'node:fs/promises'
import { HttpError } from '../HttpError'

const leastBytes = 10_000_000

/** On a full disk, the store's library would end the host with "Bus error" alone. */
export const ensureSpace = async ({ folder }: { folder: string }): Promise<void> => {
  const { bavail, blocks, bsize } = await statfs(folder)
  // Some file systems don't say how large they are.
  if (blocks === 0 || bavail * bsize >= leastBytes) return
  throw new HttpError({
    status: 507,
    message: `The disk of ${folder} is full. Free some space, then start the wallet again.`,
  })
}
