/*
 * Holds the one key store that encryption, markers and seals share.
 */
import { createDerivedKeys } from './createDerivedKeys'
import { deriveAesKey } from './deriveAesKey'

export const derivedKeys = createDerivedKeys({ deriveKey: deriveAesKey })
