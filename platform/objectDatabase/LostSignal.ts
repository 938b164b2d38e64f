import type { DatabaseLostReason } from '../ports/objectDatabase'

/** Tells every listener once, also one that comes later. A closed storage may be opened again, and be lost again. */
export class LostSignal {
  reason: DatabaseLostReason | undefined

  private readonly listeners = new Set<(reason: DatabaseLostReason) => void>()

  report(reason: DatabaseLostReason) {
    if (this.reason === reason || this.reason === 'takenOver') return
    this.reason = reason
    for (const listener of this.listeners) listener(reason)
    this.listeners.clear()
  }

  recover() {
    if (this.reason === 'storageClosed') this.reason = undefined
  }

  listen(listener: (reason: DatabaseLostReason) => void): () => void {
    if (this.reason) listener(this.reason)
    else this.listeners.add(listener)
    return () => this.listeners.delete(listener)
  }
}
