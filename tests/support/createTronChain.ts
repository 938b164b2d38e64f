/*
 * Plays a Tron network in memory for tests. A transaction is built through answerNode by a real
 * TronWeb whose node is replaced by a class that knows a single block, and what comes back signed
 * goes to accept, which judges it by id, signer, repetition and time. The script object is shared
 * by all of this and read at each call, so a test's change to it shows in the next answer.
 */
import { providers, Trx, TronWeb, utils } from 'tronweb'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createScriptedChain } from './createScriptedChain'

export const usdt = { address: 'TR7NHqjeKQxGTCi8q8ZY4pL8otSzgjLj6t', symbol: 'USDT', decimals: 6 }

/** In sun. */
const energyPrice = 100
const bandwidthFee = 345_000
/**
 * In TRX: 65,000 energy gives (345,000 + 6,500,000) / 1e6 = "6.845", and none gives "0.345".
 */
const feeOf = (requiredEnergy: number) => String((bandwidthFee + requiredEnergy * energyPrice) / 1e6)

const readList = (value: unknown): unknown[] => (Array.isArray(value) ? value : [])

/**
 * A scripted Tron. Its client library builds the transactions, as on the wallet server, and checks what is signed. Time
 * stands still until a test moves it.
 */
export function createTronChain() {
  const script = {
    timeMs: 1_800_000_000_000,
    /** Changes what the server's builder has built. */
    forge: (builtTx: unknown): unknown => builtTx,
    /** What the account has already. */
    ownEnergy: 0,
    requiredEnergy: 65_000,
    /** Of whatever address somebody asks about. */
    code: '0x60',
  }
  const height = 0x123_4567
  // Sixteen digits of height and 48 more make the 64 hex digits of a block id, which on Tron
  // starts with the height.
  const blockId = height.toString(16).padStart(16, '0') + '47c9dc89341b300d'.repeat(3)

  class ScriptedNode extends providers.HttpProvider {
    override async request<Reply>(path: string): Promise<Reply> {
      if (path !== 'wallet/getblock') throw new Error(`The test has no answer to ${path}`)
      const raw_data = { number: height, timestamp: script.timeMs }
      return JSON.parse(JSON.stringify({ blockID: blockId, block_header: { raw_data } }))
    }
  }
  const tronWeb = new TronWeb({ fullHost: new ScriptedNode('http://node.example') })

  const build = async (method: string, params: unknown[]): Promise<unknown> => {
    const { transactionBuilder: builder } = tronWeb
    if (method === 'transactionBuilder.sendTrx') {
      const [to, amount, from] = params
      return builder.sendTrx(String(to), Number(amount), String(from))
    }
    const [contract, signature, options, args, from] = params
    // txLocal comes last so that no caller's option can undo it. Without it TronWeb would ask the
    // node to build the call, and ScriptedNode throws for that path.
    const local = { ...(isPlainObject(options) && options), txLocal: true }
    const values = readList(args).flatMap((arg) =>
      isPlainObject(arg) ? [{ type: String(arg.type), value: arg.value }] : [],
    )
    return builder.triggerSmartContract(String(contract), String(signature), local, values, String(from))
  }

  const answerNode = async ({ method, params }: { method: string; params: unknown }): Promise<unknown> => {
    if (method === 'eth_getBlockByNumber') {
      // Keep timeMs a multiple of 1000, or the hex gets a fraction. The starting time gives
      // 0x6b49d200.
      const timestamp = `0x${(script.timeMs / 1000).toString(16)}`
      return { number: `0x${height.toString(16)}`, hash: `0x${blockId}`, timestamp }
    }
    if (method === 'eth_getCode') return script.code
    if (method === 'trx.getAccountResources') {
      // Leaves 600 - 345 = 255 free bandwidth, less than the 345 that estimateFee asks for.
      return { freeNetLimit: 600, freeNetUsed: 345, EnergyLimit: script.ownEnergy }
    }
    if (!/^eth_getTransaction(ByHash|Receipt)$/.test(method)) {
      return script.forge(await build(method, readList(params)))
    }
    // Ids are kept without 0x, so the prefix goes before the lookup. An unknown id gives null, as
    // for a transaction that is in no block.
    return chain.sent.has(String(readList(params)[0]).slice(2)) ? { status: '0x1' } : null
  }

  const chain = createScriptedChain({
    networkId: presetNetworksMap.trx.id,
    readAddress: (text) => (TronWeb.isAddress(text) ? TronWeb.address.fromHex(text) : undefined),
    tokens: [usdt],
    estimateFee: (encodedTx) => {
      // The fallback is needed because JSON.stringify gives undefined for undefined, which has no
      // includes.
      const isCall = JSON.stringify(encodedTx ?? '').includes('TriggerSmartContract')
      const requiredEnergy = isCall ? script.requiredEnergy : 0
      // Own energy lowers only baseFee: with 60,000 of 65,000 there, 5,000 are paid for and the
      // fee is "0.845".
      const accountInfo = { energyTotal: script.ownEnergy, energyUsed: 0 }
      return {
        baseFee: feeOf(Math.max(0, requiredEnergy - script.ownEnergy)),
        feeTron: [{ requiredBandwidth: 345, requiredEnergy, accountInfo }],
      }
    },
    callNode: answerNode,
    // As the chain does it: bytes that it has, or whose time is over, are refused.
    accept: (text) => {
      const tx = JSON.parse(text)
      // Comes first because the signature covers only the id, so the id has to belong to the
      // contents that are read below.
      if (!utils.transaction.txCheck(tx)) throw new Error('The id is that of another transaction')
      const [contract] = tx.raw_data.contract
      const signer = TronWeb.address.toHex(String(Trx.ecRecover(tx)))
      if (signer !== contract.parameter.value.owner_address) throw new Error('SIGERROR')
      if (chain.sent.has(tx.txID)) throw new Error('DUP_TRANSACTION_ERROR')
      if (tx.raw_data.expiration <= script.timeMs) throw new Error('TRANSACTION_EXPIRATION_ERROR')
      return tx.txID
    },
  })
  // Extends the same object that answerNode and accept refer to, rather than a copy.
  return Object.assign(chain, { script, tronWeb, answerNode })
}
