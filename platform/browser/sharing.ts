/*
 * Hands texts and files to the browser's share sheet. A file that can't be shared is downloaded
 * instead, while a text has no such way out and ends in an error. Both tell a dismissed sheet
 * apart from a failure.
 */
import type { Files } from '../ports/files'
import { NotAvailable } from '../ports/NotAvailable'
import type { Sharing } from '../ports/sharing'
import { clickLink } from './clickLink'

const isNamed = ({ error, name }: { error: unknown; name: string }) =>
  error instanceof DOMException && error.name === name

export function createSharing({ files }: { files: Files }): Sharing {
  // The name is what follows the last slash: "/cache/a.pdf" becomes "a.pdf". Without a slash the
  // whole path is the name, as -1 + 1 is 0.
  const toFile = async ({ path, mimeType }: { path: string; mimeType: string }) =>
    new File([await files.readBytes(path)], path.slice(path.lastIndexOf('/') + 1), { type: mimeType })

  const save = (file: File) => {
    const url = URL.createObjectURL(file)
    clickLink({ href: url, download: file.name })
    // The download reads the address after the click has returned.
    setTimeout(() => URL.revokeObjectURL(url), 60_000)
  }

  return {
    canShareText: 'share' in navigator,
    shareText: async (content) => {
      if (!('share' in navigator)) throw new NotAvailable({ facility: 'share sheet' })
      try {
        await navigator.share(content)
        return 'shared'
      } catch (error) {
        // Closing the sheet is the user's choice and no failure, so the caller gets a result
        // rather than an error.
        if (isNamed({ error, name: 'AbortError' })) return 'dismissed'
        throw new NotAvailable({
          facility: 'share sheet',
          reason: error instanceof Error ? error.message : undefined,
        })
      }
    },
    shareFile: async ({ path, mimeType, title }) => {
      const file = await toFile({ path, mimeType })
      const content = { files: [file], title }
      // A browser may share texts but not files, or not files of this type, so this very content
      // is asked about.
      if ('canShare' in navigator && navigator.canShare(content)) {
        try {
          await navigator.share(content)
          return 'shared'
        } catch (error) {
          if (isNamed({ error, name: 'AbortError' })) return 'dismissed'
          // Refused, mostly because the tap lies too far back: a download is still allowed.
        }
      }
      save(file)
      return 'saved'
    },
    download: async (file) => save(await toFile(file)),
  }
}
