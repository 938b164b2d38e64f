import { expect, it } from 'vitest'
import { revealableSeedFromMnemonic } from '@secret/phrasesAndKeys'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { verifyBtcMessage } from '../../btc/messages/verifyBtcMessage'
import { getBtcForkNetwork } from '../../btc/sdk/btcForkNetworks'
import { CoreChainSoftware } from './CoreChainSoftware'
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

it.each([
  [false, 'btc', 'bc1q', 'zpub'],
  [true, 'tbtc', 'tb1q', 'vpub'],
])(
  'proves accounts by the keys of native segwit ones (test network: %s)',
  async (isTestnet, impl, ...starts) => {
    const password = 'correct horse'
    const hdCredential = await revealableSeedFromMnemonic(`${'abandon '.repeat(11)}about`, password)
    const core = new CoreChainSoftware()
    const networkInfo = {
      networkChainCode: impl,
      chainId: '0',
      networkId: '',
      networkImpl: impl,
      isTestnet,
      addressPrefix: '',
      curve: 'secp256k1',
    } as const
    const secret = { hdCredential, password }
    const { addresses } = await core.getAddressesFromHd({
      ...secret,
      networkInfo,
      template: '',
      indexes: [0, 2],
    })
    expect(addresses.map(({ path }) => path?.slice(-3))).toEqual(["/0'", "/2'"])
    for (const { address, publicKey, path = '' } of addresses) {
      expect([address.slice(0, 4), publicKey.slice(0, 4)]).toEqual(starts)
      const signature = await core.signApiMessage({
        ...secret,
        msgPayload: { b: 1, a: 2 },
        address,
        path,
        isTestnet,
      })
      const claim = { network: getBtcForkNetwork(impl), address, signature }
      expect(verifyBtcMessage({ ...claim, message: '{"a":2,"b":1}' })).toBe(true)
    }
  },
)
