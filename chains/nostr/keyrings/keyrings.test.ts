/*
 * Sends requests through the device keyring to a simulated device and checks what comes back. The
 * helper ask builds a new device and vault for each call, so a test can change the phrase or the
 * device's event signing without touching other calls.
 */
import { verifyEvent } from 'nostr-tools'
import { expect, it } from 'vitest'
import type { PhraseName } from '@simulated-device/firmware/publishedPhrases'
import { createDeviceSdk } from '@simulated-device/testing/createDeviceSdk'
import { ENostrSignType } from '@shared/enums/nostrSignType'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { HardwareSdk } from '../../base/types'
import { createDeviceVault, testDeviceParams as deviceParams } from '../../testing/createDeviceVault'
import { Vault } from '../Vault'

const path = "m/44'/1237'/0'/0/0"
/**
 * The x of the public key alone; address holds the same 32 bytes as npub text.
 */
const pub = 'e8bcf3823669444d0b49ad45d65088635d9fd8500a75b5f20b59abefa56a144f'
const address = 'npub1az708q3kd9zy6z6f44zav5ygvdwelkzspf6mtusttx47lft2z38sghk0w7'

const ask = async (
  requests: { type: ENostrSignType; message: object }[],
  phrase: PhraseName = 'abandon … about',
  change: (sdk: HardwareSdk['nostrSignEvent']) => HardwareSdk['nostrSignEvent'] = (sign) => sign,
) => {
  const sdk = createDeviceSdk({ phrase })
  const { keyring } = createDeviceVault({
    Vault,
    network: presetNetworksMap.nostr,
    account: { path, address, pub },
    answers: { ...sdk, nostrSignEvent: change(sdk.nostrSignEvent) },
  })
  const messages = requests.map(({ type, message }) => ({ type, message: JSON.stringify(message) }))
  return keyring.signMessage({ messages, password: '', deviceParams })
}

it('takes the device’s own signature under the very event only', async () => {
  const event = { kind: 1, created_at: 1, tags: [], content: 'Hi' }
  const requests = [{ type: ENostrSignType.signEvent, message: { event } }]
  const [signed = ''] = await ask(requests)
  // verifyEvent works out the id from the event's fields again, so this covers the id as well as
  // the signature.
  expect(verifyEvent(JSON.parse(signed))).toBe(true)
  await expect(ask(requests, 'test … junk')).rejects.toThrow('isn’t that of')
  // The device has the right key here but gets changed content, so its signature fits the event
  // with 'No' and not the one asked for.
  const other = ask(
    requests,
    undefined,
    (sign) => (connectId, deviceId, params) =>
      sign(connectId, deviceId, { ...params, event: { ...event, content: 'No' } }),
  )
  await expect(other).rejects.toThrow('isn’t that of')
})

it('has the device sign hashes, encrypt messages and read them', async () => {
  const hash = { type: ENostrSignType.signSchnorr, message: { sigHash: 'ab'.repeat(32) } }
  // The peer is the account itself, so the same key can read the message again. The ü takes two
  // bytes in UTF-8, so a wrong text encoding would show.
  const text = { type: ENostrSignType.encrypt, message: { pubkey: pub, plaintext: 'Grüezi' } }
  const [signature, ciphertext] = await ask([hash, text])
  // A Schnorr signature has 64 bytes, thus 128 hex digits.
  expect(signature).toHaveLength(128)
  expect(await ask([{ type: ENostrSignType.decrypt, message: { pubkey: pub, ciphertext } }])).toEqual([
    'Grüezi',
  ])
})
