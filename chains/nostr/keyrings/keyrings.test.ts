import { finalizeEvent, getPublicKey, nip19, verifyEvent } from 'nostr-tools'
import type { EventTemplate } from 'nostr-tools'
import { expect, it } from 'vitest'
import { ENostrSignType } from '@shared/enums/nostrSignType'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createDeviceVault, testDeviceParams as deviceParams } from '../../testing/createDeviceVault'
import { settings } from '../settings'
import { Vault } from '../Vault'

const path = "m/44'/1237'/0'/0/0"
const ownKey = new Uint8Array(32).fill(1)
const pub = getPublicKey(ownKey)
const address = nip19.npubEncode(pub)

/** A device that signs with this key, and perhaps something else than it was asked. */
const createVault = ({ key = ownKey, trick = {} }) =>
  createDeviceVault({
    Vault,
    network: presetNetworksMap.nostr,
    account: { path, address, pub },
    answers: {
      nostrGetPublicKey: async (_connectId, _deviceId, { bundle }) => ({
        success: true,
        payload: bundle.map((item) => ({ ...item, npub: address, pub })),
      }),
      nostrSignEvent: async (_connectId, _deviceId, { event }) => {
        const signed = finalizeEvent({ ...(event as EventTemplate), ...trick }, key)
        return { success: true, payload: { event: signed } }
      },
    },
  })

it('has the accounts of the device, and takes its signature under the very event only', async () => {
  const deriveInfo = settings.accountDeriveInfo.default
  const accounts = await createVault({}).keyring.prepareAccounts({ deviceParams, deriveInfo, indexes: [0] })
  expect(accounts).toMatchObject([{ path, address, pub }])

  const event = { kind: 1, created_at: 1, tags: [], content: 'Hi' }
  const messages = [{ type: ENostrSignType.signEvent, message: JSON.stringify({ event }) }]
  const sign = (device: Parameters<typeof createVault>[0]) =>
    createVault(device).keyring.signMessage({ messages, password: '', deviceParams })
  const [signed = ''] = await sign({})
  expect(verifyEvent(JSON.parse(signed))).toBe(true)
  await expect(sign({ trick: { content: 'No' } })).rejects.toThrow('isn’t that of')
  await expect(sign({ key: new Uint8Array(32).fill(2) })).rejects.toThrow('isn’t that of')
})
