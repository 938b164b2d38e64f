import { expect, it } from 'vitest'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { getLinkingPath } from './getLinkingKey'
import { HashKeySigner } from './HashKeySigner'

it('finds the published path of a login', () => {
  const hashingKey = bytesHelpers.hexToBytes(
    '7d417a6a5e9a6a4a879aeaba11a11838764c8fa2b959c242d43dea682b3e409b',
  )
  const hardened = 2659270754 - 0x80000000
  const other = 4136336762 - 0x80000000
  expect(getLinkingPath({ hashingKey, domain: 'site.com' })).toBe(
    `m/138'/1588488367/${hardened}'/38110259/${other}'`,
  )
})

it('confirms its own signatures, and no others', () => {
  const signer = new HashKeySigner('01'.repeat(32))
  const digest = new Uint8Array(32).fill(7)
  const signature = signer.sign(digest)
  expect([signer.verify(digest, signature), signer.verify(digest.fill(8), signature)]).toEqual([true, false])
  expect(() => new HashKeySigner('')).toThrow('Invalid key')
  expect(() => signer.sign(new Uint8Array())).toThrow('Invalid message')
})
