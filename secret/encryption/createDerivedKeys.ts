import { hmac } from '@noble/hashes/hmac.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { randomBytes } from '@noble/hashes/utils.js'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { equalBytes } from '../crypto/equalBytes'
import { PBKDF2_NUM_OF_ITERATIONS, PBKDF2_SALT_LENGTH } from '../consts'
import type { AesKeyParams } from './deriveAesKey'

type DerivedKey = { salt: Uint8Array; key: Promise<CryptoKey> }
type HeldKey = DerivedKey & { expiry?: ReturnType<typeof setTimeout> }

/**
 * Stretching a password takes a noticeable moment, so its key is held: of the cached password until `clear`, of any
 * other for a minute. What is written under one password meanwhile shares its salt, and so needs one key.
 */
export function createDerivedKeys({
  deriveKey,
  expiresAfterMs = 60_000,
}: {
  deriveKey: (params: AesKeyParams) => Promise<CryptoKey>
  expiresAfterMs?: number
}) {
  const held = new Map<string, HeldKey>()
  let cachedId: string | undefined
  // Ids are worthless to whoever finds one in memory later: their secret goes with the keys.
  let idSecret = randomBytes(32)

  const getId = (password: string) =>
    bytesHelpers.bytesToHex(hmac(sha256, idSecret, bytesHelpers.utf8ToBytes(password)))

  const derive = (password: string, salt: Uint8Array): DerivedKey => ({
    salt,
    key: deriveKey({ password, salt, iterations: PBKDF2_NUM_OF_ITERATIONS }),
  })

  function startExpiry(id: string) {
    const entry = held.get(id)
    if (entry) entry.expiry = setTimeout(() => held.delete(id), expiresAfterMs)
  }

  function hold(id: string, derived: DerivedKey): DerivedKey {
    clearTimeout(held.get(id)?.expiry)
    held.set(id, { ...derived })
    if (id !== cachedId) startExpiry(id)
    derived.key.catch(() => held.get(id)?.key === derived.key && held.delete(id))
    return derived
  }

  const renew = (password: string): DerivedKey =>
    hold(getId(password), derive(password, randomBytes(PBKDF2_SALT_LENGTH)))

  return {
    /** A new salt, for a password that begins to be used. */
    renew,

    getForEncryption: (password: string): DerivedKey => held.get(getId(password)) ?? renew(password),

    /** Not held by itself: the password may be wrong, and the salt somebody else's choice. */
    getForDecryption({ password, salt }: { password: string; salt: Uint8Array }): Promise<CryptoKey> {
      const known = held.get(getId(password))
      return known && equalBytes(known.salt, salt) ? known.key : derive(password, salt).key
    },

    /** For a password that has proved right. */
    adopt({ password, salt, key }: { password: string; salt: Uint8Array; key: CryptoKey }): void {
      hold(getId(password), { salt, key: Promise.resolve(key) })
    },

    /**
     * For the password that is cached now: its key lasts as long, and the one before runs out. In two steps, as the
     * password is decoded in between and may no longer be cached by then.
     */
    beginKeep() {
      const secret = idSecret
      return (password: string): void => {
        if (secret !== idSecret) return
        const id = getId(password)
        if (cachedId !== undefined && cachedId !== id) startExpiry(cachedId)
        cachedId = id
        clearTimeout(held.get(id)?.expiry)
      }
    },

    clear(): void {
      for (const { expiry } of held.values()) clearTimeout(expiry)
      held.clear()
      cachedId = undefined
      idSecret.fill(0)
      idSecret = randomBytes(32)
    },
  }
}
