/*
 * Follows how long derived keys are held by noting each derivation: a password that appears again
 * in the list had to be stretched again. Keys run out after 20 ms here, and the waits of 40 ms
 * step past that.
 */
import { expect, it } from 'vitest'
import { wait } from '@shared/helpers/timingHelpers'
import { createDerivedKeys } from './createDerivedKeys'
import { deriveAesKey } from './deriveAesKey'

function setUp() {
  const derived: string[] = []
  const keys = createDerivedKeys({
    expiresAfterMs: 20,
    deriveKey: async ({ password, salt }) => {
      // Noted before any await, so tests can read the list right after asking for a key.
      derived.push(password)
      return deriveAesKey({ password, salt, iterations: 1 })
    },
  })
  return { keys, derived }
}

it('derives one key for all that is written and read under a password', async () => {
  const { keys, derived } = setUp()
  const [first, second] = [keys.getForEncryption('a'), keys.getForEncryption('a')]
  expect(second.salt).toEqual(first.salt)
  expect(await keys.getForDecryption({ password: 'a', salt: first.salt })).toBe(await first.key)
  expect(derived).toEqual(['a'])

  expect(keys.renew('a').salt).not.toEqual(first.salt)
  await keys.getForDecryption({ password: 'a', salt: first.salt })
  // The first key, the renewed one, and the read with the old salt, which no longer matches the
  // held entry.
  expect(derived).toEqual(['a', 'a', 'a'])
})

it('holds the key of the cached password until it is cleared, and any other for a while', async () => {
  const { keys, derived } = setUp()
  keys.getForEncryption('cached')
  keys.beginKeep()('cached')
  keys.getForEncryption('other')
  await wait(40)
  keys.getForEncryption('cached')
  expect(derived).toEqual(['cached', 'other'])
  keys.getForEncryption('other')
  expect(derived).toEqual(['cached', 'other', 'other'])

  const keep = keys.beginKeep()
  keys.clear()
  // Cleared between the two steps, so this does nothing: 'cached' then runs out like any other
  // password and is derived twice more.
  keep('cached')
  keys.getForEncryption('cached')
  await wait(40)
  keys.getForEncryption('cached')
  expect(derived).toEqual(['cached', 'other', 'other', 'cached', 'cached'])
})

it('lets the key of a replaced password run out, and tries again after a failure', async () => {
  const { keys, derived } = setUp()
  keys.getForEncryption('old')
  keys.beginKeep()('old')
  // Starts the expiry of 'old', and marks 'new' before it has a key, so the key made next gets no
  // timer.
  keys.beginKeep()('new')
  keys.getForEncryption('new')
  await wait(40)
  keys.getForEncryption('new')
  keys.getForEncryption('old')
  expect(derived).toEqual(['old', 'new', 'old'])

  let fails = true
  const failing = createDerivedKeys({
    deriveKey: async (params) => {
      if (fails) throw new Error('out of memory')
      return deriveAesKey({ ...params, iterations: 1 })
    },
  })
  // A rejected key is dropped from the map, so the next call derives afresh instead of repeating
  // the failure.
  await expect(failing.getForEncryption('a').key).rejects.toThrow('out of memory')
  fails = false
  await expect(failing.getForEncryption('a').key).resolves.toBeInstanceOf(CryptoKey)
  // Stops the one-minute timer that the default expiry has left running.
  failing.clear()
})
