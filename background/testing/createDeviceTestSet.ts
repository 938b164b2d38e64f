import type { HardwareSdk } from '@chains/base/types'
import { createDeviceSdk } from '@simulated-device/testing/createDeviceSdk'
import { answerForDevices } from './answerForDevices'
import { createWalletTestSet } from './createWalletTestSet'
import type { TestAccount } from './createWalletTestSet'

type Options = { networkId: string; deriveType?: string; answers?: Partial<HardwareSdk> }

/** An app with an account whose key is on a device: a simulated one, or one that answers as the test says. */
export async function createDeviceTestSet(options: Options): Promise<TestAccount> {
  const { backgroundApi, account } = await createDeviceApp(options)
  return { backgroundApi, account }
}

/** With a wallet of a phrase beside it. */
export async function createDeviceApp({
  networkId,
  deriveType = 'default',
  answers = createDeviceSdk(),
}: Options) {
  const { backgroundApi, addAccount } = await createWalletTestSet({ networkId })
  const { localDb, serviceAccount } = backgroundApi
  answerForDevices({ backgroundApi, answers })
  const { wallet } = await localDb.createHwWallet({
    device: { connectId: 'connect', name: 'Safe', deviceType: 'tarnel', deviceId: 'device' },
    features: { device_id: 'device', label: 'Safe' },
    passphraseState: '',
    getFirstEvmAddressFn: async () => null,
  })
  const where = { walletId: wallet.id, networkId, deriveType, indexes: [0] }
  const { accounts } = await serviceAccount.addHDOrHWAccountsFn(where)
  return { backgroundApi, account: { accountId: accounts[0]?.id ?? '', networkId }, addAccount }
}
