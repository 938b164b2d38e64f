/*
 * Keeps the copied text in a variable, which starts out empty.
 */
import type { Clipboard } from '../ports/clipboard'

export function createMemoryClipboard(): Clipboard {
  let text = ''
  return {
    canRead: true,
    read: async () => text,
    write: async (next) => {
      text = next
    },
  }
}
