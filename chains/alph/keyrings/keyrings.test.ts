/*
 * Runs the hardware keyring in a vault over a simulated device, whose handlers answer with set
 * addresses or with signatures of known private keys. The first test changes where the device says
 * the key stands and which address it tells. The second changes the key and the hasher behind a
 * signature. Good answers come first in both, so the refusals are due to the one thing changed.
 */
import { addressFromPublicKey, hashMessage, publicKeyFromPrivateKey, sign } from '@alephium/web3'
import { expect, it } from 'vitest'
import { createDeviceSdk } from '@simulated-device/testing/createDeviceSdk'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createDeviceVault, testDeviceParams as deviceParams } from '../../testing/createDeviceVault'
import { settings } from '../settings'
import { Vault } from '../Vault'

const path = "m/44'/1234'/0'"
/**
 * Address and public key come from one private key, so they fit together unless a case swaps one
 * of them.
 */
const publicKey = publicKeyFromPrivateKey('01'.repeat(32))
const address = addressFromPublicKey(publicKey)

it('has the accounts of the device, and notes where their keys stand', async () => {
  const prepare = (derived_path: number[], told = address) => {
    const message = { address: told, public_key: publicKey, derived_path }
    const AlephiumGetAddress = async () => ({ type: 'AlephiumAddress', message }) as const
    return createDeviceVault({
      Vault,
      network: presetNetworksMap.alph,
      account: { path, address },
      answers: createDeviceSdk({ handlers: { AlephiumGetAddress } }),
    }).keyring.prepareAccounts({ deviceParams, deriveInfo: settings.accountDeriveInfo.default, indexes: [0] })
  }
  // Adding 2 ** 31 marks a hardened step: 44 becomes 2147483692, which is written 44'. The two
  // paths differ in their account, 0 and 1.
  const [ownPath, otherPath] = [0, 1].map((account) => [44, 1234, account].map((index) => index + 2 ** 31))
  // The last two steps aren't hardened and lie below the account, so they come back as `relPath`.
  expect(await prepare([...ownPath, 0, 3])).toMatchObject([{ path, relPath: '0/3', address, pub: publicKey }])
  await expect(prepare(otherPath)).rejects.toThrow('another account')
  // The path is right here, but the address was made from other bytes than the `public_key` beside
  // it.
  await expect(prepare(ownPath, addressFromPublicKey(`03${'02'.repeat(32)}`))).rejects.toThrow('another key')
})

it('takes a signed text only from the account’s own key', async () => {
  const message = 'Grüezi'
  const signWith = (privateKey: string, type: 'alephium' | 'sha256' = 'alephium') => {
    // `type` is what the device hashes with. The request below asks for `alephium` in all cases,
    // so `sha256` stands for a device that hashed in another way.
    const signature = sign(hashMessage(message, type), privateKey)
    const AlephiumSignMessage = async () =>
      ({ type: 'AlephiumMessageSignature', message: { signature, address } }) as const
    const { keyring } = createDeviceVault({
      Vault,
      network: presetNetworksMap.alph,
      account: { path, address, pub: publicKey },
      answers: createDeviceSdk({ handlers: { AlephiumSignMessage } }),
    })
    return keyring.signMessage({ messages: [{ type: 'alephium', message }], password: '', deviceParams })
  }
  // 128 hex digits are 64 bytes: the two numbers of the signature, with no recovery byte.
  expect(await signWith('01'.repeat(32))).toEqual([expect.stringMatching(/^[0-9a-f]{128}$/)])
  await expect(signWith('02'.repeat(32))).rejects.toThrow('isn’t that of')
  await expect(signWith('01'.repeat(32), 'sha256')).rejects.toThrow('isn’t that of')
})
