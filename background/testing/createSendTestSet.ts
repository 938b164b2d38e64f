import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { JsonRpcProvider, parseEther, toQuantity, Wallet } from 'ethers'
import { vi } from 'vitest'
import { BackgroundApi } from '@background/api/BackgroundApi'
import { createLocalDb } from '@background/dbs/local/createLocalDb'
import { createSimpleDb } from '@background/dbs/simple/createSimpleDb'
import { encodeSensitiveTextAsync } from '@secret/index'
import { calculateFeeForSend } from '@chains/display'
import { createMemoryKeyValueStorage } from '@platform/memory/keyValueStorage'
import { createMemoryObjectDatabase } from '@platform/memory/objectDatabase'
import type { TransferInfo } from '@shared/types/transferInfo'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { startAnvil } from '../../device-host/chains/evm/anvil/startAnvil'
import { evmChain } from '../../device-host/chains/evm/evmChain'
import { startServices } from '../../device-host/services/startServices'
import { carryServerRequests } from './carryServerRequests'

export const networkId = 'evm--31337'
const password = await encodeSensitiveTextAsync({ text: 'a first password' })

/** The real test chain, where blocks come when the test wants one, and the real wallet server before it. */
export async function startSendTestChain() {
  const stateDir = await mkdtemp(join(tmpdir(), 'send-'))
  const chain = await startAnvil({ stateDir, blockTime: 3600 })
  const server = startServices({ chains: [evmChain({ nodeUrl: chain.url })], stateDir })
  const node = new JsonRpcProvider(chain.url, 31_337, { staticNetwork: true, cacheTimeout: -1 })
  const carry = carryServerRequests(server)

  const stop = async () => {
    vi.restoreAllMocks()
    node.destroy()
    await server.stop()
    await chain.stop()
    await rm(stateDir, { recursive: true })
  }
  const mine = async () => void (await node.send('evm_mine', []))
  return { url: chain.url, node, carry, mine, stop }
}

/** A new account with coins, in an app of its own that can be stopped and started again. */
export async function createSendTestSet({ node }: { node: JsonRpcProvider }) {
  const simpleDb = createSimpleDb({
    appStorage: createMemoryKeyValueStorage(),
    secureStorage: createMemoryKeyValueStorage(),
  })
  const localDb = createLocalDb({ objectDatabase: createMemoryObjectDatabase() })
  const startApp = async () => {
    const backgroundApi = new BackgroundApi({ simpleDb, localDb })
    vi.spyOn(backgroundApi.servicePassword, 'promptPasswordVerify').mockResolvedValue({ password })
    await backgroundApi.serviceCustomRpc.fetchNetworkFromServer()
    return backgroundApi
  }
  const backgroundApi = await startApp()
  await localDb.setPassword({ password })
  const { serviceAccount } = backgroundApi
  const key = Wallet.createRandom()
  const input = await encodeSensitiveTextAsync({ text: key.privateKey })
  const { accounts } = await serviceAccount.addImportedAccount({ input, networkId })
  const account = { accountId: accounts[0].id, networkId }
  await node.send('anvil_setBalance', [key.address, toQuantity(parseEther('100'))])
  return { backgroundApi, account, address: key.address, startApp }
}

type SendTestSet = Awaited<ReturnType<typeof createSendTestSet>>

/** As the send page and the confirmation do it, up to the press of "confirm". */
export async function preparePayment({
  backgroundApi: { serviceGas, serviceSend, serviceToken },
  account,
  address: from,
  to,
  amount,
}: Pick<SendTestSet, 'backgroundApi' | 'account' | 'address'> & Pick<TransferInfo, 'to' | 'amount'>) {
  const tokenInfo = await serviceToken.getToken({ ...account, tokenIdOnNetwork: '' })
  const transfersInfo = [{ from, to, amount, tokenInfo: tokenInfo ?? undefined }]
  const unsignedTx = await serviceSend.prepareSendConfirmUnsignedTx({
    ...account,
    transfersInfo,
    isInternalTransfer: true,
    withUuid: true,
  })
  const feeInfos = [await chooseFee({ serviceGas, account, from, unsignedTx })]
  const unsignedTxs = await serviceSend.updateUnSignedTxBeforeSending({
    ...account,
    unsignedTxs: [unsignedTx],
    feeInfos,
  })
  return { ...account, unsignedTxs, feeInfos }
}

async function chooseFee({
  serviceGas,
  account,
  from: accountAddress,
  unsignedTx: { encodedTx },
}: Pick<BackgroundApi, 'serviceGas'> & {
  account: SendTestSet['account']
  from: string
  unsignedTx: UnsignedTx
}) {
  const request = await serviceGas.buildEstimateFeeParams({ ...account, encodedTx })
  const { common, gasEIP1559 } = await serviceGas.estimateFee({ ...account, ...request, accountAddress })
  const feeInfo = { common, gasEIP1559: gasEIP1559?.[1] }
  return { feeInfo, ...calculateFeeForSend({ feeInfo, nativeTokenPrice: 1 }) }
}
