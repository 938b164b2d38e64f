import { decodePasswordAsync } from './encryption'
import { derivedKeys } from './derivedKeys'

/** To be called with every password that is cached, so that its key needs no second derivation. */
export async function keepDerivedKeys({ password }: { password: string }): Promise<void> {
  const keep = derivedKeys.beginKeep()
  keep(await decodePasswordAsync({ password }))
}

/** To be called when the cached password is cleared. */
export function clearDerivedKeys(): void {
  derivedKeys.clear()
}
