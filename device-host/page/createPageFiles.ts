/*
 * Turns request paths into file bytes and keeps them in memory by full file name, beside the
 * modification time that tells whether they still hold.
 */
import { readFile, stat } from 'node:fs/promises'
import { extname, join, resolve, sep } from 'node:path'
import { hostMeta } from '@platform/ports/hostProtocol'

/** Reads the built page's files, each once until a new build changes it. */
export const createPageFiles = ({ pageDir, greeting }: { pageDir: string; greeting?: string }) => {
  const root = resolve(pageDir)
  const kept = new Map<string, { bytes: Uint8Array; changedAt: number }>()

  const read = async (path: string): Promise<Uint8Array | undefined> => {
    const file = join(root, decodeURIComponent(path))
    // `join` has resolved any `..` by now. The separator matters: `/srv/page-old/x` also begins
    // with `/srv/page`.
    if (!file.startsWith(root + sep)) return undefined
    const { mtimeMs: changedAt } = await stat(file)
    const before = kept.get(file)
    if (before?.changedAt === changedAt) return before.bytes
    const plain = await readFile(file)
    const bytes =
      greeting && extname(file) === '.html'
        ? Buffer.from(
            plain
              .toString()
              .replace('<head>', `<head>\n    <meta name="${hostMeta}" content="${greeting}" />`),
          )
        : plain
    kept.set(file, { bytes, changedAt })
    return bytes
  }

  // Missing files, folders and malformed percent signs all come out as undefined, which callers
  // take for not found.
  return { read: (path: string) => read(path).catch(() => undefined) }
}
