/*
 * Derives PBKDF2-HMAC-SHA256 keys through interchangeable engines: Web Cryptography, the noble
 * library, and callback-style libraries found on the platform. They take the same input, fill in
 * the same defaults and give the key as plain bytes, so a caller can swap one for another by name.
 * An engine whose library is absent stays in the table and fails only when it is called.
 */
import { pbkdf2 as noblePbkdf2, pbkdf2Async as noblePbkdf2Async } from '@noble/hashes/pbkdf2.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { NotImplemented } from '@shared/errors'
import { PBKDF2_KEY_LENGTH, PBKDF2_NUM_OF_ITERATIONS } from '../consts'
import { toBufferSource } from './toBufferSource'

export type Pbkdf2Input = {
  password: Uint8Array
  salt: Uint8Array
  iterations?: number
  /** In bytes. */
  keyLength?: number
}

/** A crypto library of the usual form, which some systems have built in. */
type CallbackCrypto = {
  pbkdf2(
    password: Uint8Array,
    salt: Uint8Array,
    iterations: number,
    keyLength: number,
    digest: string,
    done: (error: Error | null, key: Uint8Array) => void,
  ): void
  pbkdf2Sync(
    password: Uint8Array,
    salt: Uint8Array,
    iterations: number,
    keyLength: number,
    digest: string,
  ): Uint8Array
}

/**
 * A default stands in only for undefined; a 0 goes on to the engine as it is.
 */
const withDefaults = ({
  iterations = PBKDF2_NUM_OF_ITERATIONS,
  keyLength = PBKDF2_KEY_LENGTH,
  ...input
}: Pbkdf2Input) => ({ ...input, iterations, keyLength })

async function pbkdf2ByWebCrypto(input: Pbkdf2Input): Promise<Uint8Array> {
  const { password, salt, iterations, keyLength } = withDefaults(input)
  const key = await crypto.subtle.importKey('raw', toBufferSource(password), 'PBKDF2', false, ['deriveBits'])
  const algorithm = { name: 'PBKDF2', hash: 'SHA-256', salt: toBufferSource(salt), iterations }
  // deriveBits counts in bits: the default 32 bytes become 256.
  return new Uint8Array(await crypto.subtle.deriveBits(algorithm, key, keyLength * 8))
}

function pbkdf2ByNobleSync(input: Pbkdf2Input): Uint8Array {
  const { password, salt, iterations, keyLength } = withDefaults(input)
  return noblePbkdf2(sha256, password, salt, { c: iterations, dkLen: keyLength })
}

/**
 * Works in this thread like the synchronous form, but yields to the event loop now and then.
 */
function pbkdf2ByNoble(input: Pbkdf2Input): Promise<Uint8Array> {
  const { password, salt, iterations, keyLength } = withDefaults(input)
  return noblePbkdf2Async(sha256, password, salt, { c: iterations, dkLen: keyLength })
}

const isCallbackCrypto = (library: unknown): library is CallbackCrypto =>
  typeof library === 'object' && library !== null && 'pbkdf2' in library && 'pbkdf2Sync' in library

function requirePbkdf2(library: unknown): CallbackCrypto {
  if (isCallbackCrypto(library)) return library
  throw new NotImplemented('This platform has no such PBKDF2')
}

/**
 * Takes a getter, so the library is looked up at each call and not while the module loads. As the
 * inner function is async, an absent library gives a rejection; in bySync it throws at once.
 */
const byCallback = (getLibrary: () => unknown) => async (input: Pbkdf2Input) => {
  const { password, salt, iterations, keyLength } = withDefaults(input)
  const library = requirePbkdf2(getLibrary())
  return new Promise<Uint8Array>((resolve, reject) => {
    // Copied into a plain Uint8Array, since Node hands out its Buffer subclass.
    library.pbkdf2(password, salt, iterations, keyLength, 'sha256', (error, key) =>
      error ? reject(error) : resolve(new Uint8Array(key)),
    )
  })
}

const bySync = (getLibrary: () => unknown) => (input: Pbkdf2Input) => {
  const { password, salt, iterations, keyLength } = withDefaults(input)
  const library = requirePbkdf2(getLibrary())
  return new Uint8Array(library.pbkdf2Sync(password, salt, iterations, keyLength, 'sha256'))
}

/**
 * A browser has no process, and older Node versions lack getBuiltinModule. Either way this gives
 * undefined, which requirePbkdf2 turns into NotImplemented.
 */
const getNodeCrypto = () => globalThis.process?.getBuiltinModule?.('node:crypto')
const getGlobalCrypto = () => globalThis.crypto

/**
 * Every engine that may be there. They must agree to the byte, which the developer's self-test shows.
 * A page's native engine is Web Cryptography, and its one in-process engine serves both names.
 */
export const pbkdf2BackEnds = {
  pbkdf2ByRNAes: pbkdf2ByWebCrypto,
  pbkdf2ByWebCrypto,
  pbkdf2ByAsmcryptoSync: pbkdf2ByNobleSync,
  pbkdf2ByNoble,
  pbkdf2ByNobleSync,
  pbkdf2ByNodeCrypto: byCallback(getNodeCrypto),
  pbkdf2ByNodeCryptoSync: bySync(getNodeCrypto),
  pbkdf2ByRNCrypto: byCallback(getGlobalCrypto),
  pbkdf2ByRNCryptoSync: bySync(getGlobalCrypto),
}
