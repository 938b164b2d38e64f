import { afterEach, expect, it, vi } from 'vitest'
import { answerForDevices } from '@background/testing/answerForDevices'
import { createDeviceTestSet } from '@background/testing/createDeviceTestSet'
import { createTestBackground } from '@background/testing/createTestBackground'
import { KeyringHardwareBase } from '@chains/base/keyrings/KeyringHardwareBase'
import { createVaultBackground, TestVault } from '@chains/testing/testVault'
import type { HardwareSdk, PrepareHardwareAccountsParams } from '@chains/base/types'
import { vaultFactory } from '@chains/vaultFactory'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { buildPathFromTemplate } from '@shared/accounts/derivationPaths'
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { ServiceCustomRpc } from '../../network/ServiceCustomRpc'
import { evmAddress } from '../../../testing/createAccountTestSet'

afterEach(() => vi.restoreAllMocks())

/** Knows only what the device told for all networks at once. */
class DeviceKeyring extends KeyringHardwareBase {
  override readonly hwSdkNetwork = 'evm'

  override prepareAccounts(params: PrepareHardwareAccountsParams) {
    return this.basePrepareHdNormalAccounts(params, {
      buildAddressesInfo: async ({ usedIndexes }) => {
        const answer = await this.getAllNetworkPrepareAccounts({
          params,
          usedIndexes,
          hwSdkNetwork: this.hwSdkNetwork,
          buildPath: ({ index }) => buildPathFromTemplate({ template: params.deriveInfo.template, index }),
          buildResultAccount: ({ account: { path } }) => ({ path, address: evmAddress, publicKey: '' }),
        })
        if (!answer?.success) throw new Error('The device was not asked')
        return answer.payload
      },
    })
  }
}

class DeviceVault extends TestVault {
  override readonly keyringMap = {
    hw: DeviceKeyring,
    hd: undefined,
    qr: undefined,
    imported: undefined,
    watching: undefined,
    external: undefined,
  }
}

/** A wallet on a device that gives addresses under these fingerprints, one after the other. */
async function setUp(fingerprints: number[]) {
  const { backgroundApi } = createTestBackground()
  const { localDb, serviceAccount, serviceBatchCreateAccount } = backgroundApi
  const services = createVaultBackground({ serviceAccount })
  vi.spyOn(vaultFactory, 'getVaultWithoutCache').mockImplementation(async (options) => {
    const vault = new DeviceVault({ ...options, backgroundApi: services })
    vault.addKeyring()
    return vault
  })
  vaultFactory.setBackgroundApi(services)
  const ask: HardwareSdk['allNetworkGetAddress'] = async (_connectId, _deviceId, { bundle }) => ({
    success: true,
    payload: bundle.map((request, at) => ({
      ...request,
      success: true,
      payload: { address: evmAddress, root_fingerprint: fingerprints[at] },
    })),
  })
  const allNetworkGetAddress = vi.fn(ask)
  answerForDevices({ backgroundApi, answers: { allNetworkGetAddress } })
  const device = { connectId: 'usb', name: 'Safe', deviceType: 'tarnel', deviceId: 'raw' }
  const features = { device_id: 'raw', label: 'Safe' }
  const { wallet } = await localDb.createHwWallet({
    device,
    features,
    passphraseState: '',
    getFirstEvmAddressFn: async () => null,
  })
  const onEth = { walletId: wallet.id, networkId: presetNetworksMap.eth.id, deriveType: 'default' }
  return { localDb, serviceAccount, serviceBatchCreateAccount, allNetworkGetAddress, onEth }
}

it('asks the device once for all accounts, and shows them where they are compared', async () => {
  const { localDb, serviceAccount, allNetworkGetAddress, onEth } = await setUp([1, 1])
  await serviceAccount.addHDOrHWAccountsFn({ ...onEth, indexes: [0, 1] })
  expect((await localDb.getAllAccounts()).accounts).toHaveLength(2)
  expect(allNetworkGetAddress).toHaveBeenCalledOnce()

  expect(await serviceAccount.verifyHWAccountAddresses({ ...onEth, indexes: [0] })).toEqual([evmAddress])
  const bundle = [{ network: 'evm', path: "m/44'/60'/0'/0/0", showOnKelvra: true }]
  expect(allNetworkGetAddress).toHaveBeenLastCalledWith('usb', 'raw', expect.objectContaining({ bundle }))
})

it('stops when another device answers, or none', async () => {
  const { localDb, serviceAccount, serviceBatchCreateAccount, allNetworkGetAddress, onEth } = await setUp([
    1, 2,
  ])
  await expect(serviceAccount.addHDOrHWAccountsFn({ ...onEth, indexes: [0, 1] })).rejects.toThrow('988251')
  expect((await localDb.getAllAccounts()).accounts).toHaveLength(1)

  const payload = { code: HardwareErrorCode.DeviceNotFound, error: 'Gone' }
  allNetworkGetAddress.mockResolvedValueOnce({ success: false, payload })
  const { walletId } = onEth
  await expect(
    serviceBatchCreateAccount.addDefaultNetworkAccounts({ walletId, indexedAccountId: `${walletId}--0` }),
  ).rejects.toMatchObject({ code: HardwareErrorCode.DeviceNotFound })
})

it('stops when the passphrase is changed after the preview, and keeps what is of the first one', async () => {
  vi.spyOn(ServiceCustomRpc.prototype, 'fetchNetworkFromServer').mockResolvedValue([])
  const eth = presetNetworksMap.eth.id
  const told = { address: evmAddress, publicKey: '', root_fingerprint: 1 }
  const { backgroundApi, account } = await createDeviceTestSet({
    networkId: eth,
    answers: {
      allNetworkGetAddress: async (_connectId, _deviceId, { bundle }) => ({
        success: true,
        payload: bundle.map((question) => ({ ...question, success: true, payload: { ...told } })),
      }),
    },
  })
  const { localDb, serviceBatchCreateAccount } = backgroundApi
  const walletId = accountHelpers.getWalletIdFromAccountId(account)
  const onEth = { walletId, networkId: eth, deriveType: 'default' }
  await serviceBatchCreateAccount.previewBatchBuildAccounts({ ...onEth, indexes: [1, 2], saveToCache: true })
  told.root_fingerprint = 2
  const params = { ...onEth, fromIndex: 1, toIndex: 4, saveToDb: true }
  await expect(
    serviceBatchCreateAccount.startBatchCreateAccountsFlow({ mode: 'advanced', saveToCache: true, params }),
  ).rejects.toThrow('988251')
  const { accounts } = await localDb.getAllAccounts()
  expect(accounts.map(({ pathIndex }) => pathIndex)).toEqual([0, 1, 2])
})
