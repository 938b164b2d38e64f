/*
 * Reads and writes the clipboard's text and turns failures into `NotAvailable`.
 */
import type { Clipboard } from '../ports/clipboard'
import { NotAvailable } from '../ports/NotAvailable'

async function attempt<T>(work: () => Promise<T>): Promise<T> {
  try {
    // Without `await`, a rejected promise would leave past the `catch`.
    return await work()
  } catch (error) {
    throw new NotAvailable({
      facility: 'clipboard',
      reason: error instanceof Error ? error.message : undefined,
    })
  }
}

export function createClipboard(): Clipboard {
  return {
    canRead: Boolean(navigator.clipboard?.readText),
    // Inside the closure, a missing `navigator.clipboard` fails within `attempt`, too.
    read: () => attempt(() => navigator.clipboard.readText()),
    write: (text) => attempt(() => navigator.clipboard.writeText(text)),
  }
}
