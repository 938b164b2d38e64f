import type { DatabaseLostReason } from '../ports/objectDatabase'

/** Tells every listener once, also one that comes later. */
export class LostSignal {
  reason: DatabaseLostReason | undefined

  private readonly listeners = new Set<(reason: DatabaseLostReason) => void>()

  report(reason: DatabaseLostReason) {
    if (this.reason) return
    this.reason = reason
    for (const listener of this.listeners) listener(reason)
    this.listeners.clear()
  }

  listen(listener: (reason: DatabaseLostReason) => void): () => void {
    if (this.reason) listener(this.reason)
    else this.listeners.add(listener)
    return () => this.listeners.delete(listener)
  }
}
