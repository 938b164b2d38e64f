import { generateMnemonic } from '@scure/bip39'
import { wordlist } from '@scure/bip39/wordlists/english.js'
import { vi } from 'vitest'
import { BackgroundApi } from '@background/api/BackgroundApi'
import { createLocalDb } from '@background/dbs/local/createLocalDb'
import { createSimpleDb } from '@background/dbs/simple/createSimpleDb'
import { calculateFeeForSend, getSpendableAmount, isCoinTx } from '@chains/display'
import { createMemoryKeyValueStorage } from '@platform/memory/keyValueStorage'
import { createMemoryObjectDatabase } from '@platform/memory/objectDatabase'
import { encodeSensitiveTextAsync } from '@secret/index'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import type { SendSelectedFeeInfo } from '@shared/types/sendSelectedFeeInfo'
import type { TransferInfo } from '@shared/types/transferInfo'
import { startBitcoin } from '../../tests/support/startBitcoin'
import { carryServerRequests } from './carryServerRequests'

const password = await encodeSensitiveTextAsync({ text: 'a first password' })

/** The local Bitcoin chain, where blocks come when the test wants one, behind the real wallet server. */
export async function startBitcoinTestChain() {
  const bitcoin = await startBitcoin()
  const carry = carryServerRequests(bitcoin.server)
  const stop = async () => {
    vi.restoreAllMocks()
    await bitcoin.stop()
  }
  return { ...bitcoin, carry, stop }
}

type Chain = Awaited<ReturnType<typeof startBitcoinTestChain>>

/** A new wallet in an app of its own. Each of its accounts begins with one coin. */
export async function createBitcoinTestSet({ networkId }: Pick<Chain, 'networkId'>) {
  const simpleDb = createSimpleDb({
    appStorage: createMemoryKeyValueStorage(),
    secureStorage: createMemoryKeyValueStorage(),
  })
  const localDb = createLocalDb({ objectDatabase: createMemoryObjectDatabase() })
  const backgroundApi = new BackgroundApi({ simpleDb, localDb })
  vi.spyOn(backgroundApi.servicePassword, 'promptPasswordVerify').mockResolvedValue({ password })
  await backgroundApi.serviceCustomRpc.fetchNetworkFromServer()
  await localDb.setPassword({ password })
  const { serviceAccount, serviceAccountProfile, servicePassword } = backgroundApi
  await servicePassword.setCachedPassword({ password })
  const mnemonic = await encodeSensitiveTextAsync({ text: generateMnemonic(wordlist) })
  const { wallet, indexedAccount } = await serviceAccount.createHDWallet({ mnemonic })

  const addAccount = async (deriveType: string): Promise<BitcoinAccount> => {
    const { accounts } = await serviceAccount.addHDOrHWAccountsFn({
      walletId: wallet.id,
      indexedAccountId: indexedAccount?.id,
      networkId,
      deriveType,
    })
    const account = { accountId: accounts[0]?.id ?? '', networkId }
    await serviceAccountProfile.fetchAccountDetails(account)
    return { backgroundApi, account }
  }
  return { backgroundApi, addAccount }
}

export type BitcoinAccount = {
  backgroundApi: BackgroundApi
  account: { accountId: string; networkId: string }
}

/** As the send page and the confirmation do it, up to the press of "confirm". `shown` is what the user agrees to. */
export async function prepareBitcoinPayment({
  backgroundApi: { serviceAccount, serviceGas, serviceSend },
  account,
  feeRate,
  uuid,
  ...transfer
}: BitcoinAccount &
  Pick<TransferInfo, 'to' | 'amount' | 'isMaxSend' | 'opReturn'> & { feeRate: string; uuid?: string }) {
  const { address: from } = await serviceAccount.getAccount(account)
  const prepared = await serviceSend.prepareSendConfirmUnsignedTx({
    ...account,
    transfersInfo: [{ from, ...transfer }],
    isInternalTransfer: true,
    withUuid: true,
  })
  const unsignedTx = { ...prepared, ...(uuid && { uuid }) }
  const request = await serviceGas.buildEstimateFeeParams({ ...account, encodedTx: unsignedTx.encodedTx })
  const { common } = await serviceGas.estimateFee({ ...account, ...request, accountAddress: from })
  const feeInfo: FeeInfoUnit = { common, feeUTXO: { feeRate } }
  const coinTx = isCoinTx(unsignedTx.encodedTx) ? unsignedTx.encodedTx : undefined
  const fee: SendSelectedFeeInfo = {
    feeInfo,
    ...calculateFeeForSend({ feeInfo, coinTx, nativeTokenPrice: 0 }),
  }
  const spendable = getSpendableAmount({ feeInfo, coinTx }) ?? '0'
  const amount = transfer.isMaxSend ? toDecimal(spendable).minus(fee.totalNative).toFixed() : transfer.amount
  const unsignedTxs = await serviceSend.updateUnSignedTxBeforeSending({
    ...account,
    // The update writes into what it gets.
    unsignedTxs: [structuredClone(unsignedTx)],
    feeInfos: [fee],
  })
  return { send: { ...account, unsignedTxs, feeInfos: [fee] }, shown: { amount, fee: fee.totalNative } }
}
