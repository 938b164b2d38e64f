import { vi } from 'vitest'
import type { HardwareSdk, HwAllNetworkAddressPayload } from '@chains/base/types'
import { createHardwareSdk } from '@chains/testing/testDevices'
import { createWalletTestSet } from './createWalletTestSet'
import type { TestAccount } from './createWalletTestSet'

/** An app with an account whose key is on a device, which answers as the test says. */
export async function createDeviceTestSet({
  networkId,
  told,
  answers,
}: {
  networkId: string
  /** Of the account. */
  told: HwAllNetworkAddressPayload
  answers: Partial<HardwareSdk>
}): Promise<TestAccount> {
  const { backgroundApi } = await createWalletTestSet({ networkId })
  const { localDb, serviceAccount, serviceHardware } = backgroundApi
  const sdk = createHardwareSdk({
    allNetworkGetAddress: async (_connectId, _deviceId, { bundle }) => ({
      success: true,
      payload: bundle.map((question) => ({ ...question, payload: told })),
    }),
    ...answers,
  })
  vi.spyOn(serviceHardware, 'getSDKInstance').mockResolvedValue(sdk)
  const { wallet } = await localDb.createHwWallet({
    device: { connectId: 'usb', name: 'Safe', deviceType: 'tarnel', deviceId: 'raw' },
    features: { device_id: 'raw', label: 'Safe' },
    passphraseState: '',
    getFirstEvmAddressFn: async () => null,
  })
  const where = { walletId: wallet.id, networkId, deriveType: 'default', indexes: [0] }
  const { accounts } = await serviceAccount.addHDOrHWAccountsFn(where)
  return { backgroundApi, account: { accountId: accounts[0]?.id ?? '', networkId } }
}
