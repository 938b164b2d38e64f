import { expect, it, vi } from 'vitest'
import { createHardwareTestSet } from '@background/testing/createHardwareTestSet'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createDeviceState } from '@simulated-device/firmware/DeviceState'
import { createSimulatedDevice } from '@simulated-device/testing/createSimulatedDevice'
import { ServiceCustomRpc } from '../../network/ServiceCustomRpc'

it('adds no accounts of a hidden wallet whose passphrase was typed on the device', async () => {
  vi.spyOn(ServiceCustomRpc.prototype, 'fetchNetworkFromServer').mockResolvedValue([])
  const state = createDeviceState({ pin: undefined, hasPassphrases: true, arePassphrasesTypedHere: true })
  const answers = { passphrase: '' }
  const { backgroundApi } = await createHardwareTestSet([createSimulatedDevice({ state, answers })])
  const { localDb, serviceAccount } = backgroundApi
  const { bluetoothId: connectId, deviceId } = state
  const { wallet } = await localDb.createHwWallet({
    device: { connectId, name: 'Safe', deviceType: 'ulvo', deviceId },
    features: { device_id: deviceId, label: 'Safe' },
    passphraseState: '',
    xfp: '73c5da0a--xpub',
  })
  const add = (index: number, networkId: string) =>
    serviceAccount.addHDOrHWAccountsFn({
      walletId: wallet.id,
      networkId,
      deriveType: 'default',
      indexes: [index],
    })

  for (const { id: networkId } of [presetNetworksMap.eth, presetNetworksMap.btc]) {
    answers.passphrase = 'a slip'
    await expect(add(0, networkId)).rejects.toMatchObject({ message: 'InvalidPassphrase' })
    answers.passphrase = ''
    await add(0, networkId)
  }
  const { accounts } = await localDb.getAllAccounts()
  expect(accounts.map(({ address }) => address)).toEqual([
    '0x9858effd232b4033e47d90003d41ec34ecaeda94',
    '37VucYSaXLCAsxYyAPfbSi9eh4iEcbShgf',
  ])
})

it('tells a device that works with another phrase, and lets its addresses be compared', async () => {
  vi.spyOn(ServiceCustomRpc.prototype, 'fetchNetworkFromServer').mockResolvedValue([])
  const device = createSimulatedDevice({ state: createDeviceState({ pin: undefined }) })
  const { backgroundApi } = await createHardwareTestSet([device])
  const { localDb, serviceAccount } = backgroundApi
  const { bluetoothId: connectId, deviceId } = device.state
  const { wallet } = await localDb.createHwWallet({
    device: { connectId, name: 'Safe', deviceType: 'ulvo', deviceId },
    features: { device_id: deviceId, passphrase_protection: false },
    passphraseState: '',
    xfp: '73c5da0a--xpub',
  })
  const place = { walletId: wallet.id, networkId: presetNetworksMap.eth.id, deriveType: 'default' }
  const { accounts } = await serviceAccount.addHDOrHWAccountsFn({ ...place, indexes: [0] })
  device.change({ phrase: 'test … junk' })
  const shown = await serviceAccount.verifyHWAccountAddresses({ ...place, indexes: [0] })
  expect(shown).toEqual(['0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266'])
  expect(shown).not.toContain(accounts[0]?.address)
  await expect(serviceAccount.addHDOrHWAccountsFn({ ...place, indexes: [1] })).rejects.toMatchObject({
    message: 'DeviceNotSame',
  })
})
