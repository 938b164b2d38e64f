/*
 * Simulates the wallet server and a Tron node in memory, and gives a real background an account
 * whose server calls end there. Preparing a payment makes the server build the transaction;
 * sending passes through the replaceable carry function and, if accepted, puts it into the map of
 * transactions. History details and the node's answers read that same map, so they agree on what
 * has arrived. Expiry depends on the server's own clock, which tests move by hand.
 */
import { AbiCoder, id } from 'ethers'
import { vi } from 'vitest'
import { BackgroundApi } from '@background/api/BackgroundApi'
import { createLocalDb } from '@background/dbs/local/createLocalDb'
import { createSimpleDb } from '@background/dbs/simple/createSimpleDb'
import { calculateFeeForSend } from '@chains/display'
import { toHexAddress } from '@chains/tron/core/addresses'
import { readEncodedTx, writeEncodedTx } from '@chains/tron/core/encodedTx'
import type { TronEncodedTx } from '@chains/tron/core/encodedTx'
import { buildContract } from '@chains/tron/core/rawData'
import type { TronContract } from '@chains/tron/core/rawData'
import { createMemoryKeyValueStorage } from '@platform/memory/keyValueStorage'
import { createMemoryObjectDatabase } from '@platform/memory/objectDatabase'
import { encodeSensitiveTextAsync } from '@secret/index'
import { EOnChainHistoryTxStatus } from '@shared/endpoints/serverEnums'
import { KelvraServerApiError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { ApproveInfo } from '@shared/types/approveInfo'
import type { NodeProxyRequest } from '@shared/types/nodeProxy'
import type { SendSelectedFeeInfo } from '@shared/types/sendSelectedFeeInfo'
import type { TokenRecord } from '@shared/types/serverToken'
import type { TransferInfo } from '@shared/types/transferInfo'
import type { NativeAmountInfo, TokenApproveInfo } from '@shared/types/unsignedTxUpdates'
import { answerServerCalls } from './answerServerCalls'

const { id: networkId } = presetNetworksMap.trx
/**
 * Encoded once when the module loads; the mocked prompt and the local database must get the same
 * password.
 */
const password = await encodeSensitiveTextAsync({ text: 'a first password' })

const coin: TokenRecord = {
  address: '',
  networkId,
  name: 'Tron',
  symbol: 'TRX',
  decimals: 6,
  logoURI: '',
  isNative: true,
  riskLevel: 0,
}
/**
 * Network, decimals, logo and risk level come from the coin, so 1 USDT is 1000000 units too.
 */
export const usdt: TokenRecord = {
  ...coin,
  address: 'TR7NHqjeKQxGTCi8q8ZY4pL8otSzgjLj6t',
  name: 'Tether',
  symbol: 'USDT',
  isNative: false,
}

/**
 * Anything that isn't an object gives an undefined method and no arguments instead of throwing.
 */
const readCall = (call: unknown): { method: unknown; args: unknown[] } => {
  const { method, params } = isPlainObject(call) ? call : {}
  return { method, args: Array.isArray(params) ? params : [] }
}

/** Stands for the wallet server and a node. Time stands still until a test moves it. */
class SimulatedTronServer {
  /**
   * In milliseconds. Move it by whole seconds, as the node reports it in seconds as a hexadecimal
   * integer.
   */
  timeMs = 1_800_000_000_000
  /** What got into blocks, in their order. */
  readonly txs = new Map<string, TronEncodedTx>()
  /** What the builder puts in place of what it was asked for. */
  forge = (contract: TronContract): TronContract => contract
  /** Decides what becomes of a payment on its way. */
  carry = (send: () => string): string => send()

  /** As the chain does it: bytes that it has, or whose time is over, are refused. */
  send(text: string): string {
    // Known ids are looked for before the time is checked, so a payment that arrived and is sent
    // again late is refused as a duplicate, not as expired. A transaction is already over at the
    // very millisecond of its expiration, and one without an expiration counts as over. A refusal
    // leaves the map as it was.
    const tx = readEncodedTx(JSON.parse(text))
    const refuse = (message: string) => new KelvraServerApiError({ message })
    if (this.txs.has(tx.txID)) throw refuse('DUP_TRANSACTION_ERROR')
    if ((tx.raw_data.expiration ?? 0) <= this.timeMs) throw refuse('TRANSACTION_EXPIRATION_ERROR')
    this.txs.set(tx.txID, tx)
    return tx.txID
  }

  /**
   * Requests on the tronweb route are for building a transaction; the rest go to the node.
   */
  answer({ route, params }: NodeProxyRequest): unknown {
    return route === 'tronweb' ? this.build(params) : this.ask(params)
  }

  /** As a node does. */
  ask(call: unknown): unknown {
    const { method, args } = readCall(call)
    // The starting time of 1800000000000 ms becomes 1800000000 s, which is 0x6b49d200.
    if (method === 'eth_getBlockByNumber') return { timestamp: `0x${(this.timeMs / 1000).toString(16)}` }
    // Every other method is taken as a question about one transaction. Its hash comes with 0x,
    // which the ids in the map lack; an empty object says that it is there, null that it isn't.
    return this.txs.has(String(args[0]).slice(2)) ? {} : null
  }

  private build(request: unknown): unknown {
    const { method, args } = readCall(request)
    // Both times come from the simulated clock and the block reference is fixed. Two equal
    // requests without a move of the clock therefore give the same raw data and, on Tron, the same
    // id, so the second is refused once the first is in. A transaction built at time T is still
    // accepted at T + 59999 ms, but not at T + 60000.
    const write = (contract: TronContract, fee_limit?: number) =>
      writeEncodedTx({
        ref_block_bytes: '5e4b',
        ref_block_hash: '47c9dc89341b300d',
        expiration: this.timeMs + 60_000,
        timestamp: this.timeMs,
        fee_limit,
        contract: [this.forge(contract)],
      })
    if (method === 'transactionBuilder.sendTrx') {
      const [to, amount, from] = args
      const value = { to_address: toHexAddress(String(to)), owner_address: toHexAddress(String(from)) }
      return write(buildContract('TransferContract', { ...value, amount: Number(amount) }))
    }
    // The third argument is skipped. The values are objects of which just the value is read: first
    // an address, then the units.
    const [contract, signature, , values, from] = args
    const [to, units] = Array.isArray(values) ? values.map((item) => String(item.value)) : []
    // A Tron address in hexadecimal starts with the byte 41, which the ABI's 20-byte address
    // doesn't have, so those two digits make way for 0x.
    const words = AbiCoder.defaultAbiCoder().encode(
      ['address', 'uint256'],
      [`0x${toHexAddress(to ?? '').slice(2)}`, units],
    )
    // The data is the first four bytes of the signature's hash, then the two encoded words: for
    // transfer(address,uint256) a9059cbb and 128 more digits. Both parts lose their 0x.
    const call = buildContract('TriggerSmartContract', {
      owner_address: toHexAddress(String(from)),
      contract_address: toHexAddress(String(contract)),
      data: id(String(signature)).slice(2, 10) + words.slice(2),
    })
    // The fee limit is in the coin's smallest unit, so with 6 decimals this is 150 TRX. Unlike a
    // plain payment, a contract call comes wrapped with a result beside it.
    return { result: { result: true }, transaction: write(call, 150_000_000) }
  }
}

/** The Tron account of a well-known phrase, with 100 TRX. */
export async function createTronTestSet() {
  const server = new SimulatedTronServer()
  const simpleDb = createSimpleDb({
    appStorage: createMemoryKeyValueStorage(),
    secureStorage: createMemoryKeyValueStorage(),
  })
  const localDb = createLocalDb({ objectDatabase: createMemoryObjectDatabase() })
  const backgroundApi = new BackgroundApi({ simpleDb, localDb })
  vi.spyOn(backgroundApi.servicePassword, 'promptPasswordVerify').mockResolvedValue({ password })
  answerServerCalls(backgroundApi, {
    // One answer for each item of the body, in the same order.
    proxyWallet: ({ body }) => ({ data: body.map((item) => ({ success: true, data: server.answer(item) })) }),
    // The carry function is looked up at each sending, so a test can replace it at any time. One
    // that calls send and then throws plays a lost answer: the payment is on the chain, yet the
    // wallet sees a failure.
    sendTransaction: ({ tx }) => ({ result: server.carry(() => server.send(tx)) }),
    fetchTokenDetails: ({ contractList = [] }) =>
      [coin, usdt]
        .filter(({ address }) => contractList.includes(address))
        .map((info) => ({ info, price: '0', price24h: 0 })),
    fetchHistory: () => ({ data: [], tokens: {}, nfts: {}, addressMap: {}, hasMore: false }),
    // A payment is a success as soon as it is in the map, and pending until then; a failed one is
    // never reported.
    fetchHistoryDetail: ({ txid: tx }) => {
      const { Success, Pending } = EOnChainHistoryTxStatus
      return { data: { tx, status: server.txs.has(tx) ? Success : Pending } }
    },
    estimateFee: () => ({
      nativeSymbol: 'TRX',
      nativeDecimals: 6,
      nativeTokenPrice: { price: 0, price24h: 0 },
      feeSymbol: 'TRX',
      feeDecimals: 6,
      baseFee: '1.1',
      isEIP1559: false,
      feeTron: [{ requiredBandwidth: 268, requiredEnergy: 0 }],
    }),
  })
  await localDb.setPassword({ password })
  const mnemonic = await encodeSensitiveTextAsync({ text: `${'abandon '.repeat(11)}about` })
  const { wallet, indexedAccount } = await backgroundApi.serviceAccount.createHDWallet({ mnemonic })
  const { accounts } = await backgroundApi.serviceAccount.addHDOrHWAccountsFn({
    walletId: wallet.id,
    indexedAccountId: indexedAccount?.id,
    networkId,
    deriveType: 'default',
  })
  const account = { accountId: accounts[0]?.id ?? '', networkId }
  const { address } = await backgroundApi.serviceAccount.getAccount(account)
  return { server, backgroundApi, account, address }
}

export type TronTestSet = Awaited<ReturnType<typeof createTronTestSet>>

/** As the send page and the confirmation do it, up to the press of "confirm". */
export async function prepareTronPayment({
  app: { backgroundApi, account, address: from },
  transfer,
  approveInfo,
  uuid,
  ...updates
}: {
  app: TronTestSet
  transfer?: Pick<TransferInfo, 'to' | 'amount' | 'tokenInfo'>
  approveInfo?: ApproveInfo
  uuid?: string
  nativeAmountInfo?: NativeAmountInfo
  tokenApproveInfo?: TokenApproveInfo
}) {
  const { serviceGas, serviceSend } = backgroundApi
  const prepared = await serviceSend.prepareSendConfirmUnsignedTx({
    ...account,
    transfersInfo: transfer && [{ from, tokenInfo: coin, ...transfer }],
    approveInfo,
    isInternalTransfer: true,
    withUuid: true,
  })
  const request = await serviceGas.buildEstimateFeeParams({ ...account, encodedTx: prepared.encodedTx })
  const { common, feeTron } = await serviceGas.estimateFee({ ...account, ...request, accountAddress: from })
  const feeInfo = { common, feeTron: feeTron?.[0] }
  const feeInfos: SendSelectedFeeInfo[] = [
    { feeInfo, ...calculateFeeForSend({ feeInfo, nativeTokenPrice: 0 }) },
  ]
  // The remaining updates, such as a maximum amount or a changed approval, reach this step alone:
  // the fee was estimated without them. The transactions and fees come after them in the object
  // and can't be overwritten.
  const unsignedTxs = await serviceSend.updateUnSignedTxBeforeSending({
    ...account,
    ...updates,
    unsignedTxs: [{ ...prepared, ...(uuid && { uuid }) }],
    feeInfos,
  })
  return { ...account, unsignedTxs, feeInfos }
}
