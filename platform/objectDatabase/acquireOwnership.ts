import { ObjectDatabaseError } from './ObjectDatabaseError'

/** The part of the browser's lock manager that ownership needs. */
export interface OwnershipLocks {
  request(
    name: string,
    options: { steal?: boolean; signal?: AbortSignal },
    callback: () => Promise<void>,
  ): Promise<unknown>
}

/** A reloaded page may ask before its former self has let go. */
const WAIT_FOR_FORMER_OWNER = 1000

/** Resolves with the way to give the ownership back. */
export function acquireOwnership({
  locks,
  name,
  takeOver,
  onTakenOver,
}: {
  locks: OwnershipLocks
  name: string
  takeOver: boolean
  onTakenOver: () => void
}): Promise<() => void> {
  return new Promise((resolve, reject) => {
    let isOwner = false
    const hold = () => {
      isOwner = true
      return new Promise<void>((release) => resolve(release))
    }
    const options = takeOver ? { steal: true } : { signal: AbortSignal.timeout(WAIT_FOR_FORMER_OWNER) }
    locks.request(`objectDatabase:${name}`, options, hold).catch((cause: unknown) => {
      if (isOwner) onTakenOver()
      else reject(new ObjectDatabaseError('inUse', 'The wallet is open in another tab.', { cause }))
    })
  })
}
